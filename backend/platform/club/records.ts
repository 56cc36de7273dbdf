import { storesOf } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';

/** What a business says about itself; `id` is the business's. */
interface ClubProfile {
  id: number;
  intro: string;
}

/** The club through which a member came to the platform; `id` is the member's. It is named once. */
interface Origin {
  id: number;
  businessId: number;
}

export const clubProfiles = new Table<ClubProfile>('俱乐部不存在');
export const origins = new Table<Origin>('尚未绑定俱乐部');

export const openStoresOf = (businessId: number) => storesOf(businessId).filter((store) => !store.closed);
