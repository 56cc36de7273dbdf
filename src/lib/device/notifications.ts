import Constants from 'expo-constants';
import * as Device from 'expo-device';
import type { NotificationResponse } from 'expo-notifications';
import { Linking } from 'react-native';

import { ifLinked } from './ifLinked';
import { notificationsOff } from './notifications.off';
import type { DeviceNotifications } from './notifications.types';

function connect(Notifications: typeof import('expo-notifications')): DeviceNotifications {
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: true,
    }),
  });

  return {
    isPhysicalDevice: Device.isDevice,
    deviceName: Device.deviceName ?? '',
    appVersion: Constants.expoConfig?.version ?? '',
    permission: () => Notifications.getPermissionsAsync(),

    async askPermission() {
      // From Android 13 on, the system asks only on behalf of an app that has a channel.
      await Notifications.setNotificationChannelAsync('default', {
        name: '消息通知',
        importance: Notifications.AndroidImportance.HIGH,
      });
      return Notifications.requestPermissionsAsync();
    },

    openSettings: () => Linking.openSettings(),

    async pushToken() {
      const projectId = Constants.expoConfig?.extra?.eas?.projectId ?? Constants.easConfig?.projectId;
      return projectId ? (await Notifications.getExpoPushTokenAsync({ projectId })).data : '';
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
  };
}

export const notifications = ifLinked(() => connect(require('expo-notifications'))) ?? notificationsOff;
