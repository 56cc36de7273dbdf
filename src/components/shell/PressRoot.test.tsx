import { render, screen } from '@testing-library/react-native';
import { usePathname } from 'expo-router';
import { Text } from 'react-native';

import { showAlert, useAlertQueue } from '@/lib/dialog/alerts';
import { changeEnded } from '@/lib/load/useAction';

import { PressRoot } from './PressRoot';

jest.mock('expo-router', () => ({ usePathname: jest.fn(() => '/cards') }));

const app = () => (
  <PressRoot>
    <Text>会员卡</Text>
  </PressRoot>
);
const control = { isConnected: true };

/** Whether a touch is kept from what lies under it. */
const touch = (timestamp: number, pageX = 100) =>
  screen.root?.props.onStartShouldSetResponderCapture({
    target: control,
    nativeEvent: { timestamp, pageX, pageY: 0 },
  });

const openAlert = () => void showAlert('删除');
const openScreen = () => jest.mocked(usePathname).mockReturnValue('/orders');
const remove = () => (control.isConnected = false);

test.each<[string, boolean, () => unknown, number]>([
  ['the second of a double tap, on the same button', false, () => {}, 200],
  ['the second of a double tap, on an alert', true, openAlert, 200],
  ['the second of a double tap, on the next screen', true, openScreen, 200],
  ['the second of a double tap, on the page beneath a sheet', true, remove, 200],
  ['a tap on an alert that was read', false, openAlert, 1000],
  ['a tap where a change has just replaced the button', true, () => [remove(), changeEnded.announce()], 1000],
])('%s is held back: %s', async (_, expected, follow, after) => {
  useAlertQueue.setState([], true);
  control.isConnected = true;
  jest.mocked(usePathname).mockReturnValue('/cards');
  await render(app());

  expect(touch(1000)).toBe(false);
  follow();
  await screen.rerender(app());
  expect(touch(1000 + after)).toBe(expected);
  expect(touch(1000 + after, 200)).toBe(false);
});
