import { useStadiumNames } from '@/lib/work/kit/reportOptions';
import { useWorkStore } from '@/lib/workSession/workStore';
import { PORTAL_LABEL } from '@/lib/workSession/workspaces';

import { useHqScopeLabel } from './useHqScope';

/** What a list covers: the stores that head office looks at, the store in use, or what is in this workspace. */
export function useScopeText(): string {
  const portal = useWorkStore((s) => s.portal);
  const storeId = useWorkStore((s) => s.stadiumId);
  const scopeLabel = useHqScopeLabel();
  const names = useStadiumNames();
  if (portal === 'sales' || portal === 'coach') return PORTAL_LABEL[portal];
  return portal === 'hq' ? scopeLabel : (names.get(storeId ?? 0) ?? '当前门店');
}
