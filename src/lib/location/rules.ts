import { num, record, strictFlag, text } from '@/lib/read/fields';

import { shortCityName } from './cities';
import { isChinaCoord } from './coordinates';
import type { Fix, LocationState, Position } from './types';

export const DEFAULT_LOCATION: LocationState = {
  city: '北京市',
  cityCode: '110000',
  district: '',
  districtCode: '',
  street: '',
  lat: 0,
  lon: 0,
  manual: false,
};

export const hasPosition = ({ lat, lon }: Position) => lat !== 0 || lon !== 0;

export function parseLocation(stored: unknown): LocationState {
  const raw = record(stored);
  const position = { lat: num(raw.lat), lon: num(raw.lon) };
  return {
    city: text(raw.city, DEFAULT_LOCATION.city),
    cityCode: text(raw.cityCode, DEFAULT_LOCATION.cityCode),
    district: text(raw.district),
    districtCode: text(raw.districtCode),
    street: text(raw.street),
    ...(isChinaCoord(position) ? position : { lat: 0, lon: 0 }),
    manual: strictFlag(raw.manual),
  };
}

/** What to do with a position that nobody asked for. The city never changes without the member's consent. */
export function judgeFix(
  current: LocationState & { dismissedCityCode: string },
  fix: Fix,
): 'adopt' | 'offer' | 'ignore' {
  const sameCity = fix.cityCode === current.cityCode;
  if (!current.manual && (sameCity || !hasPosition(current))) return 'adopt';
  return sameCity || fix.cityCode === current.dismissedCityCode ? 'ignore' : 'offer';
}

/** `live` when the text is the street on which the device was found. */
export const locationLabel = ({ street, district, city }: LocationState) => ({
  text: street || district || shortCityName(city),
  live: street !== '',
});
