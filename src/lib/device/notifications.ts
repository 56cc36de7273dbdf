import type { NotificationResponse } from 'expo-notifications';
import { Linking } from 'react-native';

import { askWithReason } from './askWithReason';
import { expoProjectId } from './expoProject';
import { ifLinked } from './ifLinked';
import { notificationsOff } from './notifications.off';
import type { DeviceNotifications } from './notifications.types';

// Android's channel for pushes that name none. The app uses it too, so that the phone's settings show one entry.
const CHANNEL = 'expo_notifications_fallback_notification_channel';

// Loaded only when needed: as it loads, this package reads the name that the owner gave the phone.
const device = (): typeof import('expo-device') => require('expo-device');

function connect(Notifications: typeof import('expo-notifications')): DeviceNotifications {
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      // A number on the app's icon cannot be taken back: on Android, 0 only empties the tray.
      shouldSetBadge: false,
    }),
  });

  const openChannel = () =>
    Notifications.setNotificationChannelAsync(CHANNEL, {
      name: '消息通知',
      importance: Notifications.AndroidImportance.HIGH,
    });

  return {
    get isPhysicalDevice() {
      return device().isDevice;
    },
    get deviceName() {
      return device().deviceName ?? '';
    },
    permission: () => Notifications.getPermissionsAsync(),

    async askPermission() {
      // From Android 13 on, the system asks only on behalf of an app that has a channel.
      await openChannel();
      return askWithReason('通知', '用于提醒你订单、活动和聊天消息。', {
        read: () => Notifications.getPermissionsAsync(),
        ask: () => Notifications.requestPermissionsAsync(),
      });
    },

    openSettings: () => Linking.openSettings(),

    async pushToken() {
      // Up to Android 12 no permission is asked for, so the channel may not be open yet.
      await openChannel();
      return (await Notifications.getExpoPushTokenAsync({ projectId: expoProjectId })).data;
    },

    onTap(listener) {
      function report(response: NotificationResponse | null) {
        if (!response) return;
        Notifications.clearLastNotificationResponse();
        listener(response.notification.request.content.data);
      }
      report(Notifications.getLastNotificationResponse());
      const subscription = Notifications.addNotificationResponseReceivedListener(report);
      return () => subscription.remove();
    },

    async dismiss(picks) {
      for (const { request } of await Notifications.getPresentedNotificationsAsync()) {
        if (picks(request.content.data)) await Notifications.dismissNotificationAsync(request.identifier);
      }
    },
  };
}

/** Off in a build that cannot be pushed to: it would ask for a permission that it has no use for. */
export const notifications =
  (expoProjectId && ifLinked(() => connect(require('expo-notifications')))) || notificationsOff;
