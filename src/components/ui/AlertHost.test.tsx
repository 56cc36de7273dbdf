/*
 * Tests how queued alerts are shown and answered, through the real queue and `AlertHost`. The
 * alerts are raised before the host is rendered, so it starts with a filled queue. That queue is
 * shared by all tests here and is emptied before each.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { confirmAction, showAlert, useAlertQueue } from '@/lib/dialog/alerts';

import { AlertHost } from './AlertHost';
import { Layer } from './Layer';

/**
 * `getByRole` throws unless exactly one button matches, so a press also proves that the button is
 * on screen.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

/**
 * React Native reports Android's back key to a modal as `requestClose`, so the event is fired at
 * the modal nodes themselves.
 */
async function pressBackKey() {
  for (const modal of screen.container.queryAll((node) => node.type === 'Modal')) {
    await fireEvent(modal, 'requestClose');
  }
}

// `true` replaces the state instead of merging into it, so no alert is left over from the test
// before.
beforeEach(() => useAlertQueue.setState([], true));

test('alerts take turns, and one raised by a button waits behind those before it', async () => {
  // Not awaited, since the alert is answered only further down. The third alert is raised while
  // the second already waits, and so must come after it.
  void showAlert('第一', '', [{ text: '继续', onPress: () => void showAlert('第三') }]);
  void showAlert('第二');
  await render(<AlertHost />);
  expect(screen.queryByText('第二')).toBeNull();

  await press('继续');
  expect(screen.getByText('第二')).toBeTruthy();
  await press('确定');
  expect(screen.getByText('第三')).toBeTruthy();
});

test('the back key declines, presses the only button, and never chooses among several', async () => {
  const [onCancel, onDelete, onRead] = [jest.fn(), jest.fn(), jest.fn()];
  const confirmed = confirmAction({ title: '退款' });
  void showAlert('导航', '', [{ text: '地图' }, { text: '取消', style: 'cancel', onPress: onCancel }]);
  void showAlert('帖子', '', [{ text: '删除', onPress: onDelete }, { text: '编辑' }]);
  void showAlert('待付款订单', '', [{ text: '删除', onPress: onDelete }], { closesOnBackdrop: true });
  void showAlert('提交成功', '', [{ text: '好的', onPress: onRead }]);
  await render(<AlertHost />);

  // One press for each of the five alerts. The last can only be reached if every earlier press has
  // dismissed its alert, even where no button was chosen.
  for (let presses = 0; presses < 5; presses++) await pressBackKey();

  expect(await confirmed).toBe(false);
  // `onDelete` belongs to two alerts, so its 0 covers both: one with two buttons and no cancel,
  // and one whose only button is passed over because it closes on the backdrop.
  expect([onCancel, onDelete, onRead].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
});

test('two taps before the next render act once, and leave the next alert standing', async () => {
  const onPress = jest.fn();
  const pay = { text: '支付', onPress };
  void showAlert('确认支付', '', [pay]);
  void showAlert('下一条');
  await render(<AlertHost />);

  // Both answers go to the same snapshot, as a second tap would before the screen has changed. The
  // second must neither pay again nor use up the next alert.
  const [shown] = useAlertQueue.getState();
  await act(() => {
    shown?.answer(pay);
    shown?.answer(pay);
  });
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(screen.getByText('下一条')).toBeTruthy();
});

test('an alert is mounted anew, and so on top, when a layer comes up after it', async () => {
  void showAlert('提示');
  await render(
    <>
      <Layer label="选择门店" onClose={jest.fn()}>
        {null}
      </Layer>
      <AlertHost />
    </>,
  );
  // Kept to compare identity: the text is the same afterwards, so only a different node shows that
  // the alert was mounted again.
  const before = screen.getByText('提示');
  await fireEvent(screen.getByLabelText('选择门店'), 'show');
  expect(screen.getByText('提示') === before).toBe(false);
});
