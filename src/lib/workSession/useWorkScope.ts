import { useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';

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

/** The same list for as long as the stores are the same, so that it can be part of a load's key. */
export function useHqStadiumIds(): number[] | null {
  const param = useHqStadiumParam();
  return useMemo(() => param?.split(',').map(Number) ?? null, [param]);
}

export const useWorkScopeKey = () =>
  useWorkStore((s) => [s.businessId, s.portal, s.workspace, s.stadiumId, hqParam(s)].join(':'));
