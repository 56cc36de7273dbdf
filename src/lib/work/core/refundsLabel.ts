import { useWorkStore } from '@/lib/workSession/workStore';

import { MENU_ENTRIES } from './menuEntries';

/** The list in which staff follow up a refund, by the name that it has in their menu. */
export const refundsLabel = () =>
  MENU_ENTRIES[useWorkStore.getState().portal === 'hq' ? 'refunds' : 'store-refunds'][0];
