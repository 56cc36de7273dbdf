import { formatCount } from '@/lib/format/display';
import type { VenueCounts } from '@/lib/venue/counts';

import { shortCityName } from './cities';
import type {
  CityEntry,
  DistrictEntry,
  PlaceSuggestion,
  PostLocation,
  RegionCity,
  RegionProvince,
} from './types';

const MAX_CITY_MATCHES = 60;
const FIRST_PROVINCES = ['110000', '310000', '440000'];
const LAST_PROVINCES = ['810000', '820000', '710000'];

/** What the columns of the city picker stand on. */
export interface RegionSelection {
  province: RegionProvince;
  city: RegionCity | null;
}

export function findRegionByCityCode(
  tree: readonly RegionProvince[],
  cityCode: string,
): RegionSelection | null {
  for (const province of tree) {
    const city = province.cities.find(({ code }) => code === cityCode);
    if (city) return { province, city };
  }
  return null;
}

/** A province's only city is selected with it. */
export function selectProvince(province: RegionProvince): RegionSelection {
  const [first = null, second] = province.cities;
  return { province, city: second ? null : first };
}

export const openingSelection = (tree: readonly RegionProvince[], cityCode: string) =>
  findRegionByCityCode(tree, cityCode) ?? (tree[0] ? selectProvince(tree[0]) : null);

export const isSingleCityRegion = ({ code, cities }: RegionProvince) =>
  cities.length === 1 && cities[0]?.code === code;

export function searchCities(cities: readonly CityEntry[], query: string): CityEntry[] {
  const wanted = query.trim();
  if (!wanted) return [];
  return cities
    .filter(({ name, pinyin }) => name.includes(wanted) || pinyin.includes(wanted.toLowerCase()))
    .slice(0, MAX_CITY_MATCHES);
}

/** Most venues first; areas with as many keep their order. */
export const byCount = <T>(areas: readonly T[], countOf: (area: T) => number): T[] =>
  [...areas].sort((a, b) => countOf(b) - countOf(a));

export function orderProvinces(tree: readonly RegionProvince[], counts: VenueCounts): RegionProvince[] {
  const fixed = (codes: string[]) =>
    codes.flatMap((code) => tree.filter((province) => province.code === code));
  const others = tree.filter(({ code }) => !FIRST_PROVINCES.includes(code) && !LAST_PROVINCES.includes(code));
  return [
    ...fixed(FIRST_PROVINCES),
    ...byCount(others, ({ code }) => counts[code] ?? 0),
    ...fixed(LAST_PROVINCES),
  ];
}

/** "广东省" is "广东", "北京市" is "北京". */
export const areaName = (name: string) => name.replace(/[省市]$/, '');

/** Short enough for a narrow column; empty when there is nothing to count. */
export function venueCountText(count = 0): string {
  if (count <= 0) return '';
  return count >= 100_000 ? `${Math.round(count / 10_000)}万` : formatCount(count);
}

export const withVenueCount = (name: string, count: number) =>
  count > 0 ? `${name} (${venueCountText(count)})` : name;

/** A district of the city as the place of a post, or without one the whole city. */
export const postLocationIn = (city: RegionCity, district: DistrictEntry | null): PostLocation => ({
  name: district?.name ?? shortCityName(city.name),
  cityCode: city.code,
  cityName: city.name,
  ...(district && { lat: district.lat, lon: district.lon }),
});

/** What the map service does not say of a place is taken from the city in which it was searched. */
export const postLocationAt = (place: PlaceSuggestion, city: RegionCity): PostLocation => ({
  name: place.title,
  cityCode: place.cityCode || city.code,
  cityName: place.cityName || city.name,
  ...(place.lat !== 0 && { lat: place.lat }),
  ...(place.lon !== 0 && { lon: place.lon }),
});
