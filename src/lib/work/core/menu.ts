import type { WorkAccess } from '@/lib/workSession/types';
import { isWorkspaceKey, WORKSPACE_PORTAL, type WorkspaceKey } from '@/lib/workSession/workspaces';

import { WORK_MENU, WORK_MENU_GROUPS, type WorkMenuItem } from './menuCatalogue';
import type { WorkMenuKey } from './menuEntries';
import { ALWAYS_KEPT_KEYS, HIDDEN_WITHOUT_RIGHT, OPERATIONS_MENU_CODES } from './menuRights';
import { holdsAnyCode, isConfigured, type MaybeAccess } from './permissions';
import { mayOpen } from './screenRights';

export type { WorkMenuItem, WorkMenuKey };

interface WorkMenuSection {
  title: string;
  items: WorkMenuItem[];
}

/** A page of the web console, whichever of its tabs the path names. */
export const pathKey = (path: string) => path.replace(/\?.*/, '');

const opensTargets = (path: string) =>
  path === '/report-business' ||
  (pathKey(path) === '/report-business' && /[?&]tab=([^&]*)/.exec(path)?.[1] === 't');

function isPageGranted({ key, webPath }: WorkMenuItem, access: WorkAccess, workspace: WorkspaceKey): boolean {
  const granted = access.menus.map(({ path }) => path);
  if (ALWAYS_KEPT_KEYS.includes(key)) return true;
  if (key === 'tournaments' && access.tournamentPublishStadiumIds.length > 0) return true;
  if (key === 'performance-targets' && !granted.some(opensTargets)) return false;
  // One tab of a page grants its other tabs too, except in the operations workspace.
  const pages = workspace === 'operations' ? granted : granted.map(pathKey);
  return granted.includes(webPath) || pages.includes(pathKey(webPath));
}

function isOnMenu(item: WorkMenuItem, access: MaybeAccess, workspace: WorkspaceKey): boolean {
  if (!access || access.menuFull) return true;
  if (isConfigured(access)) return isPageGranted(item, access, workspace);
  const codes = workspace === 'operations' && OPERATIONS_MENU_CODES[item.key];
  return !codes || holdsAnyCode(access, codes);
}

/** The functions that the staff member may use in a workspace. */
export function visibleMenu(workspace: string | null | undefined, access: MaybeAccess): WorkMenuItem[] {
  if (!isWorkspaceKey(workspace)) return [];
  const post = { workspace, portal: WORKSPACE_PORTAL[workspace] };
  return WORK_MENU[workspace].filter(
    (item) =>
      (!HIDDEN_WITHOUT_RIGHT.includes(item.key) || mayOpen(item.route, access, post)) &&
      isOnMenu(item, access, workspace),
  );
}

export function groupedMenu(workspace: string | null | undefined, access: MaybeAccess): WorkMenuSection[] {
  if (!isWorkspaceKey(workspace)) return [];
  const visible = visibleMenu(workspace, access);
  const sections = WORK_MENU_GROUPS[workspace].map(({ title, keys }) => ({
    title,
    items: keys.flatMap((key) => visible.find((item) => item.key === key) ?? []),
  }));
  const others = visible.filter((item) => !sections.some(({ items }) => items.includes(item)));
  return [...sections, { title: '其他', items: others }].filter(({ items }) => items.length > 0);
}
