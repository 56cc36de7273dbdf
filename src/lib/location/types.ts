export type { Position } from '@/lib/device/location.types';

// Codes are the six-digit administrative codes. Positions are GCJ-02, and 0 stands for a missing coordinate.

export interface LocationState {
  /** After the pick of a whole province, that province. */
  city: string;
  cityCode: string;
  /** A district, or the title of a place picked by search. */
  district: string;
  districtCode: string;
  street: string;
  lat: number;
  lon: number;
  /** Picked by hand, not found by the device. */
  manual: boolean;
}

/** A position of the device with its names. */
export type Fix = Omit<LocationState, 'manual'>;

export interface RegionCity {
  name: string;
  code: string;
}

export interface RegionProvince {
  name: string;
  code: string;
  /** Never empty. */
  cities: RegionCity[];
}

export interface CityEntry extends RegionCity {
  pinyin: string;
}

export interface DistrictEntry {
  name: string;
  code: string;
  lat: number;
  lon: number;
}

export interface PlaceSuggestion {
  id: string;
  title: string;
  address: string;
  /** As the map service gives it: it may be a district's code. */
  cityCode: string;
  cityName: string;
  lat: number;
  lon: number;
}

/** A place attached to something that is being written. */
export interface PostLocation {
  name: string;
  cityCode: string;
  cityName: string;
  lat?: number;
  lon?: number;
}
