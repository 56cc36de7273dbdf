import { Location, LocationProfile, LocationProvider } from 'expo-location/next';

import { confirmAction } from '@/lib/dialog/alerts';

import { askWithReason } from './askWithReason';
import type { DeviceLocation } from './location.types';

/** Nearby networks are tried first: they find the phone indoors too, where satellites are out of sight. */
const WAYS = [LocationProfile.LOW_POWER, LocationProfile.DEFAULT];

/** When there is no fix to be had, the phone answers with its last one, however old. */
const OLDEST_FIX_MS = 3_600_000;

/** Asks the member and opens the phone's settings. A dialog that switches location on needs Google's services. */
const switchOn = async () =>
  (await confirmAction({
    title: '手机定位未开启',
    message: '需要在系统设置里打开定位，才能查找你附近的场馆。',
    confirmText: '去打开',
  })) && Location.enableLocationServices();

export const deviceLocation: DeviceLocation = {
  isPermitted: async () => (await Location.getForegroundPermissions()).granted,
  async askPermission() {
    const { granted } = await askWithReason('位置', '用于查找你附近的场馆并计算距离。', {
      read: () => Location.getForegroundPermissions(),
      ask: () => Location.requestForegroundPermissions(),
    });
    return granted;
  },
  async currentPosition(prompt) {
    // Many phones sold in China lack Google's services, which the package would turn to first.
    Location.setLocationProvider(LocationProvider.Android());
    if (Location.hasLocationServicesEnabled() || (prompt && (await switchOn()))) {
      for (const profile of WAYS) {
        const fix = await Location.getPosition({ profile, timeout: 10, maxCachedAge: 60 });
        if (fix && Date.now() - fix.timestamp < OLDEST_FIX_MS) {
          return { lat: fix.coordinates.latitude, lon: fix.coordinates.longitude };
        }
      }
    }
    throw new Error('The phone does not know where it is');
  },
};
