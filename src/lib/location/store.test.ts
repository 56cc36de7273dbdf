import { deviceLocation } from '@/lib/device/location';
import { keyValueStore } from '@/lib/device/storage';
import { forgetMemberBelongings } from '@/lib/session/signOut';

import { tencentReverseGeocode } from './api';
import { DEFAULT_LOCATION } from './rules';
import { useLocationStore } from './store';
import type { Fix } from './types';

jest.mock('./api');
jest.mock('@/lib/device/location', () => ({
  deviceLocation: { isPermitted: jest.fn(), askPermission: jest.fn(), currentPosition: jest.fn() },
}));

const KEY = 'location_state_v2';
const device = jest.mocked(deviceLocation);
const store = useLocationStore.getState;

const SHANGHAI: Fix = {
  city: '上海市',
  cityCode: '310000',
  district: '徐汇区',
  districtCode: '310104',
  street: '天钥桥路666号',
  lat: 31.18,
  lon: 121.44,
};
const IN_BEIJING = { lat: 39.9, lon: 116.4 };

beforeEach(async () => {
  jest.clearAllMocks();
  await keyValueStore.remove(KEY);
  useLocationStore.setState(useLocationStore.getInitialState());
  device.isPermitted.mockResolvedValue(true);
  device.currentPosition.mockResolvedValue({ lat: 31.18, lon: 121.44 });
  jest.mocked(tencentReverseGeocode).mockResolvedValue(SHANGHAI);
});

test.each([
  ['nothing known', {}, { ...SHANGHAI, pending: null }],
  ['found in the same city', { ...IN_BEIJING, cityCode: '310000' }, { ...SHANGHAI, pending: null }],
  ['found in another city', IN_BEIJING, { cityCode: '110000', pending: SHANGHAI }],
  [
    'that city declined',
    { ...IN_BEIJING, dismissedCityCode: '310000' },
    { cityCode: '110000', pending: null },
  ],
  ['the same city picked', { manual: true, cityCode: '310000' }, { lat: 0, manual: true, pending: null }],
  ['another city picked', { manual: true }, { cityCode: '110000', pending: SHANGHAI }],
])('a fix in Shanghai with %s', async (_, before, after) => {
  useLocationStore.setState(before);
  await store().refresh();
  expect(store()).toMatchObject({ ...after, locating: false });
});

test('a city picked by hand survives the next start, until the member agrees to switch', async () => {
  store().setCity('深圳市', '440300');
  expect(await keyValueStore.get(KEY)).toBe(
    '{"city":"深圳市","cityCode":"440300","district":"","districtCode":"","street":"","lat":0,"lon":0,"manual":true}',
  );

  useLocationStore.setState(useLocationStore.getInitialState());
  await store().hydrate();
  await store().locateAtStart();
  expect(store()).toMatchObject({ city: '深圳市', pending: SHANGHAI });

  store().applyPending();
  expect(store()).toMatchObject({ ...SHANGHAI, manual: false, pending: null });
});

test('a sign-out keeps the city that was picked, but not the home in it', async () => {
  store().setPlace('望京花园东区', '北京市', '110105', 39.99, 116.47);
  await forgetMemberBelongings();
  expect(store()).toMatchObject({ ...DEFAULT_LOCATION, manual: true });
  expect(await keyValueStore.get(KEY)).not.toContain('望京花园');
});

test('a city picked while the first fix is being taken stays', async () => {
  const firstFix = store().locateAtStart();
  store().setCity('深圳市', '440300');
  await firstFix;
  expect(store()).toMatchObject({ city: '深圳市', manual: true, locating: false });
});

test.each([
  ['without permission', () => device.isPermitted.mockResolvedValue(false)],
  ['without a fix', () => device.currentPosition.mockRejectedValue(new Error('timeout'))],
  ['abroad', () => device.currentPosition.mockResolvedValue({ lat: 48.85, lon: 2.35 })],
])('%s nothing changes and no dialog comes up', async (_, arrange) => {
  arrange();
  await store().locate();
  await store().refresh();
  expect(store()).toMatchObject({ ...DEFAULT_LOCATION, locating: false });
  expect(device.askPermission).not.toHaveBeenCalled();
});

test('a fix that cannot be named keeps the city and takes the converted position', async () => {
  store().setDistrict('北京市', '110000', '海淀区', '110108', 39.96, 116.3);
  device.currentPosition.mockResolvedValue(IN_BEIJING);
  jest.mocked(tencentReverseGeocode).mockResolvedValue(null);
  await store().locate();
  expect(store()).toMatchObject({
    ...DEFAULT_LOCATION,
    lat: expect.closeTo(39.901404, 6),
    lon: expect.closeTo(116.406243, 6),
  });
});

test('fixes that are asked for together are one', async () => {
  await Promise.all([store().refresh(), store().refresh()]);
  expect(device.currentPosition).toHaveBeenCalledTimes(1);
});

test.each([
  ['{broken', DEFAULT_LOCATION],
  ['{"city":"","lat":0.5,"lon":100,"manual":true}', { ...DEFAULT_LOCATION, city: '', manual: true }],
])('restores %s', async (stored, location) => {
  await keyValueStore.set(KEY, stored);
  await store().hydrate();
  expect(store()).toMatchObject({ ...location, hydrated: true });
});

test.each([
  ['110105', '北京市', '110000'],
  ['440106', '', '440100'],
  ['', '深圳市', '440300'],
  ['', '拉萨市', ''],
])('a place with the code "%s" in "%s" lies in the city "%s"', (adcode, city, cityCode) => {
  store().setPlace('体育中心', city, adcode, 30, 110);
  expect(store()).toMatchObject({ cityCode, district: '体育中心', districtCode: '', manual: true });
});
