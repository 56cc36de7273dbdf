import { SPORT_NAMES } from './sports.ts';
import { Table } from './table.ts';

export interface Business {
  id: number;
  name: string;
  logo: string;
}

interface Region {
  id: number;
  businessId: number;
  name: string;
}

/** One site of a business: a "venue" to members, a "stadium" on the wire. */
export interface Store {
  id: number;
  /** 0 for a listed venue that no business has claimed. */
  businessId: number;
  regionId: number | null;
  name: string;
  /** The main sport first. */
  sportIds: [number, ...number[]];
  closed: boolean;
  city: string;
  cityCode: string;
  district: string;
  districtCode: string;
  address: string;
  tel: string;
  /** GCJ-02 */
  lat: number;
  lon: number;
  cover: string;
}

export const businesses = new Table<Business>('商户不存在');
export const regions = new Table<Region>('区域不存在');
export const stores = new Table<Store>('场馆不存在');

export const storesOf = (businessId: number) => stores.where((store) => store.businessId === businessId);

/** "晨光望京店" is 晨光羽毛球馆（望京店）: people leave out what lies between the brand and the shop. */
export function isShop({ name }: Store, words: string): boolean {
  const shop = /（(.+)）/.exec(name)?.[1] ?? '';
  const at = words.indexOf(shop.slice(0, 2));
  return shop !== '' && at > 0 && name.startsWith(words.slice(0, at)) && shop.startsWith(words.slice(at));
}

/** A business's project types are the sports that it offers, and a store's is its main one. */
export const projectTypesOf = (businessId: number) =>
  [...new Set(storesOf(businessId).flatMap((store) => store.sportIds))].map((id) => ({
    id,
    name: SPORT_NAMES[id],
  }));

export const projectTypeIdOf = (store: Store) => store.sportIds[0];
