import { sumOf } from '@/lib/format/number';

import type { StadiumDistrict } from './types';

export const venueTotal = (districts: readonly StadiumDistrict[]) =>
  sumOf(districts, (district) => district.stadiumCount);

export function districtSummary(districts: readonly StadiumDistrict[]): string {
  const [busiest] = districts;
  if (!busiest) return '看看各区都有哪些场馆';
  return `${districts.length} 个区 · ${venueTotal(districts)} 家场馆，${busiest.name}最多`;
}

/** The width of a bar in per cent. The largest count fills it, and even the smallest is wide enough to see. */
export const barPercent = (count: number, counts: readonly number[]) =>
  Math.max(6, Math.round((count * 100) / Math.max(1, ...counts)));
