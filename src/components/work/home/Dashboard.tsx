import { Suspense } from 'react';

import { Loading } from '@/components/ui';
import { lazyPart, type LazyPart } from '@/lib/load/lazyPart';
import { visibleMenu } from '@/lib/work/core/menu';
import { canWorkAction } from '@/lib/work/core/permissions';
import type { DashboardProps } from '@/lib/work/home/types';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';
import { useWorkStore, type WorkState } from '@/lib/workSession/workStore';

import { CommonMenuCard } from './CommonMenuCard';
import { HomeMemberSearch } from './HomeMemberSearch';

/** The home puts the common functions above these workspaces' dashboards. The others place them themselves. */
const COMMON_MENU_ABOVE: readonly WorkspaceKey[] = ['finance', 'hr', 'operations'];

const CoachHome = lazyPart(async () => (await import('./coach/CoachHome')).CoachHome);
const HrHome = lazyPart(async () => (await import('./hr/HrHome')).HrHome);
const SalesHome = lazyPart(async () => (await import('./advisor/SalesHome')).SalesHome);
const HqHome = lazyPart(async () => (await import('./hq/HqHome')).HqHome);
const StoreHome = lazyPart(async () => (await import('./store/StoreHome')).StoreHome);
const OperationsHome = lazyPart(async () => (await import('./operations/OperationsHome')).OperationsHome);

const DASHBOARDS: Record<WorkspaceKey, LazyPart<DashboardProps>> = {
  owner: HqHome,
  manager: StoreHome,
  finance: HqHome,
  operations: OperationsHome,
  hr: HrHome,
  academic: StoreHome,
  advisor: SalesHome,
  coach: CoachHome,
};

// Loads the dashboard's code early, while the home is still being fetched or waits for the rights.
function fetchDashboard({ workspace }: WorkState, before?: WorkState) {
  if (workspace && workspace !== before?.workspace) DASHBOARDS[workspace].preload().catch(() => {});
}
fetchDashboard(useWorkStore.getState());
useWorkStore.subscribe(fetchDashboard);

const hasFunctions = ({ workspace, access }: DashboardProps) => visibleMenu(workspace, access).length > 0;

/** A workspace's dashboard, with the cards that stand above it. */
export function Dashboard(props: DashboardProps) {
  const { workspace, access, view } = props;
  const Board = DASHBOARDS[workspace];
  const functions = view !== 'data';
  const findsMembers =
    workspace === 'operations' && canWorkAction(access, 'members.view', ['member:profile:view']);

  return (
    <>
      {functions && findsMembers && <HomeMemberSearch />}
      {functions && COMMON_MENU_ABOVE.includes(workspace) && hasFunctions(props) && (
        <CommonMenuCard workspace={workspace} access={access} />
      )}
      <Suspense fallback={<Loading />}>
        <Board {...props} />
      </Suspense>
    </>
  );
}
