import { Linking } from 'react-native';

import { useAlertQueue } from '@/lib/dialog/alerts';
import { cityCountFromMap } from '@/lib/venue/counts';
import { jsonReply } from '@/testing/fakeServer';

import { getAllCities, getDistricts, getRegionTree } from './api';
import { haversineKm } from './coordinates';
import { openNavigation } from './openNavigation';
import { orderProvinces, searchCities, venueCountText } from './regions';

function mapAnswers(...results: unknown[]) {
  const fetch = jest.fn();
  for (const result of results) fetch.mockResolvedValueOnce(jsonReply({ status: 0, result }));
  globalThis.fetch = fetch;
  return fetch;
}

test('regions are read level by level, asked for again after nonsense, and kept after a success', async () => {
  const provinces = [
    { id: 110000, name: '北京', fullname: '北京市', pinyin: ['bei', 'jing'], cidx: [0, 0] },
    { id: '440000', name: '广东', cidx: [1, 2] },
    { id: '710000', name: '台湾' },
  ];
  const cities = [{ id: '110101', name: '东城' }, { id: '440100', fullname: '广州市' }, { name: '无编码' }];
  const fetch = mapAnswers([provinces], [provinces, cities]);

  expect(await getRegionTree()).toEqual([]);
  expect(await getRegionTree()).toMatchObject([
    { name: '北京', code: '110000', cities: [{ name: '北京市', code: '110000' }] },
    { name: '广东', code: '440000', cities: [{ name: '广州市', code: '440100' }] },
  ]);
  expect(searchCities(await getAllCities(), ' IJ ')).toMatchObject([{ name: '北京市' }]);
  expect(fetch).toHaveBeenCalledTimes(2);
});

test('a city without districts is an answer, a failure is not', async () => {
  const fetch = mapAnswers();
  fetch.mockRejectedValueOnce(new Error('offline'));
  await getDistricts('441900');
  fetch.mockResolvedValueOnce(jsonReply({ status: 0, result: [[]] }));
  await getDistricts('441900');
  expect(await getDistricts('441900')).toEqual([]);
  expect(fetch).toHaveBeenCalledTimes(2);
});

test('provinces stand by their venues between the fixed first and last ones', () => {
  const tree = ['110000', '130000', '140000', '330000', '440000', '710000', '810000'].map((code) => ({
    code,
    name: code,
    cities: [],
  }));
  const ordered = orderProvinces(tree, { 330000: 5, 810000: 99 }).map(({ code }) => code.slice(0, 2));
  expect(ordered).toEqual(['11', '44', '33', '13', '14', '81', '71']);
});

test('venue counts', () => {
  expect([0, 9999, 12345, 99999, 105000].map(venueCountText)).toEqual(['', '9999', '1.2万', '10万', '11万']);
  const counts = { 110105: 12, 110108: 1, 440100: 9, 440106: 2, 440300: 0 };
  expect(['110000', '440100', '440300', ''].map((code) => cityCountFromMap(code, counts))).toEqual([
    13, 9, 0, 0,
  ]);
});

test('distances need all four coordinates', () => {
  expect(haversineKm(39.9, 116.4, 31.23, 121.47)).toBeCloseTo(1067.08, 1);
  expect(haversineKm(0, 116.4, 31.23, 121.47)).toBe(0);
});

test.each([
  [
    { name: 'a&b', lat: 39.9, lon: 116.4 },
    0,
    '/marker?position=116.4,39.9&name=a%26b&coordinate=gaode&src=ralvo',
  ],
  [{ name: 'a&b', lat: 39.9, lon: 116.4 }, 1, 'geo:39.9,116.4?q=39.9,116.4(a%26b)'],
  [{ address: 'No 8', lat: 39.9, lon: 0 }, 0, '/search?keyword=No%208'],
  [{ address: 'No 8' }, 1, 'geo:0,0?q=No%208'],
])('navigation to %j by choice %i opens %s', (destination, choice, link) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  openNavigation(destination);
  const [chooser] = useAlertQueue.getState();
  chooser?.answer(chooser.buttons[choice]);
  expect(openURL).toHaveBeenLastCalledWith(expect.stringContaining(link));
});
