/*
 * Counts open venues for a place picker, one level at a time. The parameters choose the level: the
 * flag for all provinces wins over a province code, and without either the city code is used.
 */
import { stores, type Store } from '../../core/stores.ts';
import type { Call } from '../../http/subject.ts';

/**
 * Keeps the first two digits of the city code: 330100 becomes 330000.
 */
const provinceCodeOf = (store: Store) => `${store.cityCode.slice(0, 2)}0000`;

/**
 * Codes come in the order they first appear among the venues, and a place with none has no row.
 */
function tally(venues: Store[], field: string, codeOf: (store: Store) => string) {
  return [...Map.groupBy(venues, codeOf)].map(([code, group]) => ({ [field]: code, count: group.length }));
}

/** How many open venues there are by province, by city of one province, or by district of one city. */
export function locationCounts(call: Call) {
  const open = stores.where((store) => !store.closed);
  if (call.flag('all_provinces')) return { provinces: tally(open, 'province_code', provinceCodeOf) };

  if (call.has('province_code')) {
    const inProvince = open.filter((store) => provinceCodeOf(store) === call.text('province_code'));
    return { cities: tally(inProvince, 'city_code', (store) => store.cityCode) };
  }

  const inCity = open.filter((store) => store.cityCode === call.text('city_code'));
  return {
    city_count: inCity.length,
    districts: tally(inCity, 'district_code', (store) => store.districtCode),
  };
}
