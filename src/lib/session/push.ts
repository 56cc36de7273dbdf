import { onForeground } from '@/lib/device/appState';
import { appVersion } from '@/lib/device/appVersion';
import { notifications } from '@/lib/device/notifications';
import { storage } from '@/lib/device/storage';
import { getSessionNumber } from '@/lib/http/tokens';

import { registerDevice, unregisterDevice } from './api';

const PUSH_TOKEN_KEY = 'push_expo_token';

async function register(prompt: boolean) {
  const session = getSessionNumber();
  let { granted } = await notifications.permission();
  if (!granted && !prompt) return;
  // A phone without Google's services has no token, and need not be asked for a permission that is of no use to it.
  const pushToken = await notifications.pushToken();
  if (!pushToken) return;
  if (!granted) ({ granted } = await notifications.askPermission());
  if (!granted || session !== getSessionNumber()) return;
  await registerDevice(pushToken, notifications.deviceName, appVersion);
  await storage.setText(PUSH_TOKEN_KEY, pushToken);
}

/** Lets the backend push to this phone for the signed-in member, where that is allowed. Never fails. */
export async function registerPushToken({ prompt = false } = {}): Promise<void> {
  if (notifications.isPhysicalDevice) await register(prompt).catch(() => {});
}

export async function unregisterPushToken(): Promise<void> {
  const pushToken = await storage.getText(PUSH_TOKEN_KEY);
  await storage.remove(PUSH_TOKEN_KEY);
  if (pushToken) await unregisterDevice(pushToken).catch(() => {});
}

/** Obtains the permission, or sends the member to the system's settings. True when it is granted. */
export async function enableNotifications(): Promise<boolean> {
  try {
    const { granted, canAskAgain } = await notifications.permission();
    if (granted) return true;
    if (canAskAgain && (await notifications.askPermission()).granted) {
      void registerPushToken();
      return true;
    }
    await notifications.openSettings();
    const stop = onForeground(() => {
      stop();
      void registerPushToken();
    });
    return false;
  } catch {
    return false;
  }
}

/** Whether notifications are allowed. True also where none can arrive or nothing is known: nothing to turn on. */
export async function notificationsEnabled(): Promise<boolean> {
  if (!notifications.isPhysicalDevice) return true;
  try {
    return (await notifications.permission()).granted || !(await notifications.pushToken());
  } catch {
    return true;
  }
}
