// The words by which a business sorts its customers and its sales.

import { SPORT_NAMES, storesOf, type Store } from './stores.ts';
import { Table } from './table.ts';

/** Where a customer came from. */
interface Channel {
  id: number;
  businessId: number;
  name: string;
  /** Staff cannot simply move a customer out of it. */
  locked: boolean;
}

export const channels = new Table<Channel>('渠道不存在');

export const channelsOf = channels.index((channel) => channel.businessId);

/** A business's project types are the sports that it offers, and a store's is its main one. */
export const projectTypesOf = (businessId: number) =>
  [...new Set(storesOf(businessId).flatMap((store) => store.sportIds))].map((id) => ({
    id,
    name: SPORT_NAMES[id],
  }));

export const projectTypeIdOf = (store: Store) => store.sportIds[0];
