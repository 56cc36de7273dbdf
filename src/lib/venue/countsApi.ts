import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records, text, type Raw } from '@/lib/read/fields';

import type { LocationCounts, VenueCounts } from './counts';

const getCounts = async (query: object) =>
  record(await http.get(`/v1/platform/stadium/location-counts${qs(query)}`));

const getCountsQuietly = (query: object) => getCounts(query).catch((): Raw => ({}));

function parseCounts(entries: unknown, codeField: string): VenueCounts {
  const pairs = records(entries).map((raw) => [text(raw[codeField]), num(raw.count)] as const);
  return Object.fromEntries(pairs.filter(([code]) => code !== ''));
}

/** Empty on any failure. */
export async function getProvinceCounts(): Promise<VenueCounts> {
  return parseCounts((await getCountsQuietly({ all_provinces: 1 })).provinces, 'province_code');
}

/** Empty on any failure. */
export async function getStadiumCityCounts(provinceCode: string): Promise<VenueCounts> {
  return parseCounts((await getCountsQuietly({ province_code: provinceCode })).cities, 'city_code');
}

export async function getStadiumLocationCounts(cityCode: string): Promise<LocationCounts> {
  const reply = await getCounts({ city_code: cityCode });
  return { cityCount: num(reply.city_count), districts: parseCounts(reply.districts, 'district_code') };
}
