import type { DeviceNotifications } from './notifications.types';

const denied = async () => ({ granted: false, canAskAgain: false });

/** Where nothing can be pushed to. */
export const notificationsOff: DeviceNotifications = {
  isPhysicalDevice: false,
  deviceName: '',
  permission: denied,
  askPermission: denied,
  openSettings: async () => {},
  pushToken: async () => '',
  onTap: () => () => {},
  dismiss: async () => {},
};
