import { Location } from 'expo-location/next';

import { confirmAction } from '@/lib/dialog/alerts';

import { deviceLocation } from './location';

jest.mock('expo-location/next', () => ({
  Location: {
    setLocationProvider: jest.fn(),
    hasLocationServicesEnabled: jest.fn(() => true),
    enableLocationServices: jest.fn(),
    getPosition: jest.fn(),
  },
  LocationProfile: { LOW_POWER: 'networks', DEFAULT: 'satellites' },
  LocationProvider: { Android: jest.fn() },
}));
jest.mock('@/lib/dialog/alerts', () => ({ confirmAction: jest.fn() }));
const device = jest.mocked(Location);

const MINUTE = 60_000;
const fix = (latitude: number, minutesAgo = 0) =>
  ({ coordinates: { latitude, longitude: 116 }, timestamp: Date.now() - minutesAgo * MINUTE }) as Awaited<
    ReturnType<typeof Location.getPosition>
  >;

test.each([
  ['by the networks around', [fix(39)], 39],
  ['outdoors, away from any network', [null, fix(40)], 40],
  ['only since a journey ago', [fix(31, 90), fix(31, 90)], undefined],
])('a phone that is found %s', async (_, fixes, lat) => {
  for (const found of fixes) device.getPosition.mockResolvedValueOnce(found);
  const position = await deviceLocation.currentPosition().catch(() => null);
  expect(position?.lat).toBe(lat);
});

test('the settings open only for a member who asks to be found and agrees', async () => {
  device.hasLocationServicesEnabled.mockReturnValue(false);
  await expect(deviceLocation.currentPosition()).rejects.toThrow();
  expect(confirmAction).not.toHaveBeenCalled();
  jest.mocked(confirmAction).mockResolvedValueOnce(false);
  await expect(deviceLocation.currentPosition(true)).rejects.toThrow();
  expect(device.enableLocationServices).not.toHaveBeenCalled();

  jest.mocked(confirmAction).mockResolvedValueOnce(true);
  device.enableLocationServices.mockResolvedValueOnce(true);
  device.getPosition.mockResolvedValueOnce(fix(39));
  expect(await deviceLocation.currentPosition(true)).toEqual({ lat: 39, lon: 116 });
});
