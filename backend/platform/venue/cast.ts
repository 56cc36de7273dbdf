import { STORE } from '../../core/cast.ts';

// The seeded venues by name, for walks.

/** Venues that are only listed are numbered from here; this one is 奥森北园网球场. */
export const FIRST_LISTED = 101;

/** Three pages of reviews. */
export const MOST_REVIEWED = { storeId: STORE.chaoyang, count: 45 } as const;

/** What `PEOPLE.regular` follows. */
export const FOLLOWED = [FIRST_LISTED + 1, STORE.wangjing, STORE.chaoyang] as const;
