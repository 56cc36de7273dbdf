import type { DeviceNotifications } from './notifications.types';

const denied = async () => ({ granted: false, canAskAgain: false });

export const notifications: DeviceNotifications = {
  isPhysicalDevice: false,
  deviceName: '',
  appVersion: '',
  permission: denied,
  askPermission: denied,
  openSettings: async () => {},
  pushToken: async () => '',
  onTap: () => () => {},
};
