import { useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';

import * as salesApi from '@/lib/work/facades/salesApi';
import { regionStadiumIds, splitRegions } from '@/lib/workSession/regionSplit';
import type { HqScope } from '@/lib/workSession/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useScopedStadiums } from '@/lib/workSession/useWorkScope';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

import { hqScopeText, scopeView, type ScopeCatalog, type ScopeView } from './hqScope';

export const useSessionScope = (): HqScope =>
  useWorkStore(
    useShallow((s) => ({ ids: s.hqStadiumIds, projects: s.hqProjectTypeIds, regions: s.hqRegions })),
  );

export function useScopeCatalog(withProjects: boolean): ScopeCatalog {
  const stores = useScopedStadiums();
  const regions = useWorkStore((s) => s.regions);
  const mainId = useWorkStore((s) => selectActiveAccount(s)?.defaultStadiumId);
  const { data } = useWorkQuery(salesApi.projectTypes, [], { enabled: withProjects, cached: true });
  return { stores, split: splitRegions(regions, stores, mainId), projectTypes: data ?? [] };
}

/** Of the given scope, or else of the session's. */
export function useScopeView(own?: HqScope): ScopeView {
  const session = useSessionScope();
  const scope = own ?? session;
  return scopeView(scope, useScopeCatalog(!!scope.projects?.length));
}

export function useHqScopeLabel(): string {
  const stores = useWorkStore((s) => s.stadiums);
  return hqScopeText(useScopeView(), stores);
}

/** Null stands for every store. The same list while the stores are the same, so it can key a load. */
export function useScopeStadiumIds({ ids, regions }: HqScope): number[] | null {
  const { stores, split } = useScopeCatalog(false);
  const joined = (ids?.length ? ids : split && regionStadiumIds(split, regions, stores))?.join(',');
  return useMemo(() => joined?.split(',').filter(Boolean).map(Number) ?? null, [joined]);
}
