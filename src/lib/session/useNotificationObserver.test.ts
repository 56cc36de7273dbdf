import { renderHook } from '@testing-library/react-native';
import { router } from 'expo-router';

import { useNotificationObserver } from './useNotificationObserver';

const mockTaps: ((data: unknown) => void)[] = [];
jest.mock('@/lib/device/notifications', () => ({
  notifications: { onTap: (listener: (data: unknown) => void) => (mockTaps.push(listener), () => {}) },
}));

test('a tapped notification opens screens of the app and nothing else', async () => {
  await renderHook(useNotificationObserver);
  for (const url of ['/orders/7?from=push', 'https://evil.example', 'tel:10086', '/nowhere', '', 12]) {
    mockTaps[0]?.({ url });
  }
  mockTaps[0]?.(null);
  expect(jest.mocked(router.push).mock.calls).toEqual([['/orders/7?from=push']]);
});
