import { deleteItemAsync } from 'expo-secure-store';

import { secureStorage } from '@/lib/device/secureStorage';
import { storage } from '@/lib/device/storage';
import { useLocationStore } from '@/lib/location/store';
import { useAuthStore } from '@/lib/session/authStore';

import { startUp } from './startUp';

jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));
jest.mock('@/lib/device/videoCache', () => require('@/lib/device/videoCache.web'));

test("another backend's session is dropped, and the start goes on when it cannot be erased", async () => {
  await storage.setText('dev:api_base', 'https://other.test');
  await storage.setJson('auth_user', { userId: 1 });
  await secureStorage.set('auth_token', 'foreign');
  jest.mocked(deleteItemAsync).mockRejectedValue(new Error('keystore'));

  await startUp();
  expect(useAuthStore.getState()).toMatchObject({ hydrated: true, user: null });
  expect(useLocationStore.getState().hydrated).toBe(true);
});
