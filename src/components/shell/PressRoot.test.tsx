import { render, screen } from '@testing-library/react-native';
import { usePathname } from 'expo-router';
import { Text } from 'react-native';

import { showAlert, useAlertQueue } from '@/lib/dialog/alerts';

import { PressRoot } from './PressRoot';

jest.mock('expo-router', () => ({ usePathname: jest.fn(() => '/cards') }));

const app = () => (
  <PressRoot>
    <Text>会员卡</Text>
  </PressRoot>
);
const control = { isConnected: true };

/** Whether a touch is kept from what lies under it. */
const touchAt = (timestamp: number) =>
  screen.root?.props.onStartShouldSetResponderCapture({ target: control, nativeEvent: { timestamp } });

test.each<[string, () => unknown]>([
  ['an alert', () => void showAlert('删除')],
  ['another screen', () => jest.mocked(usePathname).mockReturnValue('/orders')],
  ['the page beneath a sheet', () => (control.isConnected = false)],
])('the second half of a double tap does not reach %s that the first has brought up', async (_, follow) => {
  useAlertQueue.setState([], true);
  control.isConnected = true;
  jest.mocked(usePathname).mockReturnValue('/cards');
  await render(app());
  expect([touchAt(1000), touchAt(1200)]).toEqual([false, false]);

  expect(touchAt(2000)).toBe(false);
  follow();
  await screen.rerender(app());
  expect([touchAt(2200), touchAt(2500)]).toEqual([true, false]);
});
