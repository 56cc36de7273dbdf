import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { cityPrefix } from '@/lib/location/cities';
import { num, record, records, text, type Raw } from '@/lib/read/fields';

/** Venues by administrative code. */
export type VenueCounts = Record<string, number>;

export interface LocationCounts {
  cityCount: number;
  districts: VenueCounts;
}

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

/** The sum over all codes that begin with `prefix`. */
export const countWithin = (counts: VenueCounts, prefix = '') =>
  Object.entries(counts).reduce((sum, [code, count]) => (code.startsWith(prefix) ? sum + count : sum), 0);

/** The city's own count, else the sum of its districts'. */
export function cityCountFromMap(cityCode: string, counts: VenueCounts): number {
  return cityCode ? counts[cityCode] || countWithin(counts, cityPrefix(cityCode)) : 0;
}
