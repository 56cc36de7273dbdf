import { cityPrefix } from '@/lib/location/cities';

/** Venues by administrative code. */
export type VenueCounts = Record<string, number>;

export interface LocationCounts {
  cityCount: number;
  districts: VenueCounts;
}

/** The sum over all codes that begin with `prefix`. */
export const countWithin = (counts: VenueCounts, prefix = '') =>
  Object.entries(counts).reduce((sum, [code, count]) => (code.startsWith(prefix) ? sum + count : sum), 0);

/** The city's own count, else the sum of its districts'. */
export function cityCountFromMap(cityCode: string, counts: VenueCounts): number {
  return cityCode ? counts[cityCode] || countWithin(counts, cityPrefix(cityCode)) : 0;
}
