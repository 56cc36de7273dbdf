import { useState } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { useReplacements } from '@/lib/load/useReplacements';

import {
  effectiveHqStadiumIds,
  hqStadiumParam,
  scopedStadiums,
  useWorkStore,
  type WorkState,
} from './workStore';

const hqParam = (state: WorkState) => hqStadiumParam(effectiveHqStadiumIds(state));

export const useScopedStadiums = () => useWorkStore(useShallow(scopedStadiums));

/** The stores that head-office figures cover, as a query value; undefined for the whole business. */
export const useHqStadiumParam = () => useWorkStore(hqParam);

/** A list's `stadiumId`: head office names its stores, the other portals send theirs in a header. */
export const useStadiumParam = () => useWorkStore((s) => (s.portal === 'hq' ? hqParam(s) : undefined));

/** The one store that a request names: the active one, at head office the only one that it looks at, if any. */
export const useStoreInUse = () => useWorkStore((s) => (s.portal === 'hq' ? s.hqStadiumId : s.stadiumId));

/** Head office works in the stores that its home shows: its active store is that of its last store workspace. */
function storeInView(s: WorkState) {
  const shown = s.portal === 'hq' ? effectiveHqStadiumIds(s) : null;
  return shown?.find((id) => id === s.stadiumId) ?? shown?.[0] ?? s.stadiumId;
}

/**
 * The store that a list shows: the one in view until another is named or chosen; null is all stores. On a screen that is
 * opened by its address, the active store is known only after the first render.
 */
export function useListStore(initialId?: number | null) {
  const inView = useWorkStore(storeInView);
  const [chosenId, choose] = useState(initialId);
  return [chosenId === undefined ? inView : chosenId, choose] as const;
}

export const useHqStadiumIds = () => useWorkStore(useShallow(effectiveHqStadiumIds));

/** The stores that a request is limited to by the portal: the one in use, or those that head office looks at. */
function storesAsked(s: WorkState) {
  if (s.portal === 'hq') return hqParam(s);
  return s.portal === 'store' ? s.stadiumId : null;
}

/** Changes with everything that limits a request. Head office may know its stores only once they have loaded. */
export const useWorkScopeKey = () =>
  useWorkStore((s) => [s.businessId, s.portal, s.workspace, storesAsked(s)].join(':'));

/** Changes when the user switches the store. Outside the store portal, the first store does not count as a switch. */
export function useStoreKey(): string {
  const stadiumId = useWorkStore((s) => s.stadiumId);
  const atStore = useWorkStore((s) => s.portal === 'store');
  const switches = useReplacements(stadiumId);
  return atStore ? `store ${stadiumId}` : `switch ${switches}`;
}
