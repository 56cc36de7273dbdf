import { notifications } from '@/lib/device/notifications';
import { fakeServer, settle } from '@/testing/fakeServer';

import { enableNotifications, notificationsEnabled, registerPushToken } from './push';

jest.mock('@/lib/device/notifications', () => ({
  notifications: {
    isPhysicalDevice: true,
    permission: jest.fn(),
    askPermission: jest.fn(),
    openSettings: jest.fn(),
    pushToken: jest.fn(async () => 'push-token'),
  },
}));

const mockReturns: (() => void)[] = [];
jest.mock('@/lib/device/appState', () => ({
  onForeground: (listener: () => void) => (mockReturns.push(listener), () => mockReturns.pop()),
}));

const phone = jest.mocked(notifications);
const atLogin = () => registerPushToken({ prompt: true });

test.each([
  ['a start never asks', registerPushToken, 'undecided', []],
  ['a start registers what is allowed', registerPushToken, 'granted', ['register']],
  ['a login asks', atLogin, 'undecided', ['ask', 'register']],
  ['the switch asks while it may', enableNotifications, 'undecided', ['ask', 'register']],
  [
    'the settings, when it may not, and who allows them there',
    enableNotifications,
    'blocked',
    ['settings', 'register'],
  ],
])('%s', async (_, act, permission, expected) => {
  const seen: string[] = [];
  const log = fakeServer({});
  let state = { granted: permission === 'granted', canAskAgain: permission !== 'blocked' };
  phone.permission.mockImplementation(async () => state);
  phone.openSettings.mockImplementation(async () => void seen.push('settings'));
  phone.askPermission.mockImplementation(async () => {
    seen.push('ask');
    return (state = { ...state, granted: true });
  });
  await act();
  state = { ...state, granted: true };
  mockReturns[0]?.();
  await settle();
  expect([...seen, ...log.map(({ path }) => path.split('/').pop())]).toEqual(expected);
});

test('a phone that nothing can be pushed to is asked for nothing and offered nothing', async () => {
  phone.permission.mockResolvedValue({ granted: false, canAskAgain: true });
  expect(await notificationsEnabled()).toBe(false);

  phone.askPermission.mockClear();
  phone.pushToken.mockRejectedValue(new Error('SERVICE_NOT_AVAILABLE'));
  await atLogin();
  expect(phone.askPermission).not.toHaveBeenCalled();
  expect(await notificationsEnabled()).toBe(true);
});
