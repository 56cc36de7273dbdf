import { withMetrics } from './metrics';
import { notifications } from './notifications';
import { standInBase } from './standInBase';
import { updates } from './updates';

jest.unmock('./metrics');
function mockMissingModule() {
  throw new Error('Cannot find native module');
}
jest.mock('./expoProject', () => ({ expoProjectId: 'ralvo' }));
jest.mock('expo-notifications', () => mockMissingModule());
jest.mock('expo-observe', () => mockMissingModule());
jest.mock('expo-updates', () => mockMissingModule());
jest.mock('expo/internal/bundle-origin', () => ({ getBundleOrigin: () => 'http://192.168.1.20:8081' }));

test('what the start needs is off, not fatal, where its native module is missing', async () => {
  const Root = () => null;
  expect(withMetrics(Root)).toBe(Root);
  expect(updates.running).toMatchObject({ isEnabled: false, isEmbedded: true });
  expect(await notifications.pushToken()).toBe('');
  notifications.onTap(() => {})();
});

test('a debug build, which has no manifest from the development server, finds the stand-in beside it', () => {
  expect(standInBase('4100')).toBe('http://192.168.1.20:4100');
});
