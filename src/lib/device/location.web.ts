import type { DeviceLocation, Position } from './location.types';

const currentPosition = () =>
  new Promise<Position>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lat: coords.latitude, lon: coords.longitude }),
      reject,
      { timeout: 15_000 },
    ),
  );

export const deviceLocation: DeviceLocation = {
  isPermitted: async () => (await navigator.permissions.query({ name: 'geolocation' })).state === 'granted',
  // A browser asks only when a position is wanted.
  askPermission: () => currentPosition().then(Boolean, () => false),
  currentPosition,
};
