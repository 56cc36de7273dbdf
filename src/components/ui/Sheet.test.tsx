import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { SearchBox } from './SearchBox';
import { Sheet } from './Sheet';
import { TextField } from './TextField';

jest.mock('./Icon', () => ({ Icon: () => null }));

const onClose = jest.fn();

function Form({ visible = true }) {
  const [payee, setPayee] = useState('林');
  const [query, setQuery] = useState('');
  return (
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <Sheet visible={visible} title="退款" onClose={onClose}>
        <TextField label="收款人" value={payee} onChangeText={setPayee} />
        <SearchBox placeholder="搜索" query={query} onChange={setQuery} />
      </Sheet>
    </SafeAreaInsetsContext>
  );
}

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

async function closesByTapBeside() {
  onClose.mockClear();
  const [backdrop] = screen.container.queryAll(({ props }) => props['aria-hidden'] === true);
  await fireEvent.press(backdrop!);
  return onClose.mock.calls.length > 0;
}

test('a tap beside a sheet never throws away what was typed in it', async () => {
  await render(<Form />);
  await type('搜索', '林');
  expect(await closesByTapBeside()).toBe(true);
  await type('收款人', '林晓');
  expect(await closesByTapBeside()).toBe(false);
  await type('收款人', '林');
  expect(await closesByTapBeside()).toBe(true);

  await type('收款人', '林晓');
  await fireEvent.press(screen.getByLabelText('关闭弹窗'));
  expect(onClose).toHaveBeenCalled();
  await screen.rerender(<Form visible={false} />);
  await screen.rerender(<Form />);
  expect(await closesByTapBeside()).toBe(true);
});
