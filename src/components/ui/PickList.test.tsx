import { fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { PickList } from './PickList';

jest.mock('./Icon', () => ({ Icon: () => null }));

const COACHES = [
  { value: 1, label: '王 磊' },
  { value: 2, label: '李娜' },
  { value: 3, label: '赵敏' },
];

test('choices stay pending through a search, and are forgotten unless confirmed', async () => {
  const onConfirm = jest.fn();
  const sheet = (visible: boolean) => (
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <PickList
        multiple
        searchable
        visible={visible}
        title="教练"
        options={COACHES}
        values={[2]}
        onConfirm={onConfirm}
        onClose={jest.fn()}
      />
    </SafeAreaInsetsContext>
  );
  const search = (keyword: string) => fireEvent.changeText(screen.getByLabelText('输入名称搜索'), keyword);

  await render(sheet(true));
  await fireEvent.press(screen.getByText('赵敏'));
  await search('赵');
  await screen.rerender(sheet(false));
  await screen.rerender(sheet(true));
  expect(screen.getAllByRole('checkbox')).toHaveLength(3);

  await search('王磊');
  await fireEvent.press(screen.getByRole('checkbox'));
  await fireEvent.press(screen.getByText('确定（已选 2 项）'));
  expect(onConfirm.mock.calls).toEqual([[[2, 1]]]);
});
