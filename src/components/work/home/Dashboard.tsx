import { Suspense, type ComponentType } from 'react';

import { Loading } from '@/components/ui';
import { NoFunctions } from '@/components/work/core/NoFunctions';
import { lazyPart } from '@/lib/load/lazyPart';
import { visibleMenu } from '@/lib/work/core/menu';
import { canWorkAction } from '@/lib/work/core/permissions';
import type { DashboardProps } from '@/lib/work/home/types';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

import { CommonMenuCard } from './CommonMenuCard';
import { GroupedQuickMenu } from './GroupedQuickMenu';
import { HomeMemberSearch } from './HomeMemberSearch';

/** The home puts the common functions above these workspaces' dashboards. The others place them themselves. */
const COMMON_MENU_ABOVE: readonly WorkspaceKey[] = ['finance', 'hr', 'operations'];

const HqHome = lazyPart(async () => (await import('./hq/HqHome')).HqHome);
const StoreHome = lazyPart(async () => (await import('./store/StoreHome')).StoreHome);
const OperationsHome = lazyPart(async () => (await import('./operations/OperationsHome')).OperationsHome);

const DASHBOARDS: Record<WorkspaceKey, ComponentType<DashboardProps>> = {
  owner: HqHome,
  manager: StoreHome,
  finance: HqHome,
  operations: OperationsHome,
  hr: FunctionsHome,
  academic: StoreHome,
  advisor: FunctionsHome,
  coach: FunctionsHome,
};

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

/** The dashboard of a workspace that has no figures to show. */
function FunctionsHome(props: DashboardProps) {
  const { workspace, access, view } = props;
  if (view === 'data') return null;
  if (!hasFunctions(props)) return access && <NoFunctions />;
  return (
    <>
      {!COMMON_MENU_ABOVE.includes(workspace) && <CommonMenuCard workspace={workspace} access={access} />}
      <GroupedQuickMenu workspace={workspace} access={access} />
    </>
  );
}
