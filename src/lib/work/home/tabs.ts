import { badgeText } from '@/lib/format/display';
import type { Numeric } from '@/lib/format/number';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

export const WORK_TAB_HOME = 'work';
export const WORK_TAB_ME = 'me';

/** Without the safe area under it. */
export const WORK_TAB_BAR_HEIGHT = 56;

export type WorkTabKey = typeof WORK_TAB_HOME | typeof WORK_TAB_ME;

export interface WorkTab {
  key: WorkTabKey;
  label: string;
}

const ME: WorkTab = { key: WORK_TAB_ME, label: '我的' };
export const WORK_TABS: readonly WorkTab[] = [{ key: WORK_TAB_HOME, label: '工作台' }, ME];
const ADVISOR_TABS: readonly WorkTab[] = [{ key: WORK_TAB_HOME, label: '日常功能' }, ME];

export const workTabsFor = (workspace: WorkspaceKey | null) =>
  workspace === 'advisor' ? ADVISOR_TABS : WORK_TABS;

export const resolveWorkTab = (key: string, workspace: WorkspaceKey | null): WorkTabKey =>
  workTabsFor(workspace).find((tab) => tab.key === key)?.key ?? WORK_TAB_HOME;

/** Whether the workspace's figures stand on the Me tab, rather than beside its functions. */
export const workMeShowsStats = (workspace: WorkspaceKey | null) =>
  workspace !== null && workspace !== 'owner' && workspace !== 'manager';

/** Empty when there is nothing to count. */
export function workTabBadge(count: Numeric): string {
  const whole = Math.floor(Number(count));
  return Number.isFinite(whole) ? (badgeText(whole) ?? '') : '';
}
