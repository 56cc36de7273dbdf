import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';

import type { DeviceLocation } from './location.types';

export const deviceLocation: DeviceLocation = {
  isPermitted: async () => (await getForegroundPermissionsAsync()).granted,
  askPermission: async () => (await requestForegroundPermissionsAsync()).granted,
  async currentPosition() {
    const { coords } = await getCurrentPositionAsync({ accuracy: Accuracy.Balanced });
    return { lat: coords.latitude, lon: coords.longitude };
  },
};
