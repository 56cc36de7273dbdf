import { Table } from '../../core/table.ts';
import type { StorePlay } from './storePlays.ts';

type Handed = 'name' | 'sportId' | 'description' | 'tags' | 'price' | 'listPrice' | 'places' | 'minPlaces';

/** What a store's play is made from. Types are kept in the web console. */
export interface PlayType extends Pick<
  StorePlay,
  Handed | 'confirmMinutes' | 'takesWaitlist' | 'holdsCourts'
> {
  id: number;
  businessId: number;
  /** Null for every store of the business. */
  storeId: number | null;
  enabled: boolean;
}

export const playTypes = new Table<PlayType>('约球类型不存在');

export const playTypesOf = playTypes.index((type) => type.businessId);
