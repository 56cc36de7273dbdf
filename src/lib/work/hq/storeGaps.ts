import { WORKSPACE_LABEL, WORKSPACE_PORTAL, type WorkspaceKey } from '@/lib/workSession/workspaces';

/** What to tell someone who was granted a store workspace, but no store to work in. */
export function workspaceNoStoreNotice(
  workspace: WorkspaceKey | null,
  gaps: readonly WorkspaceKey[] = [],
): string | null {
  if (!workspace || WORKSPACE_PORTAL[workspace] === 'hq' || !gaps.includes(workspace)) return null;
  return `你在${WORKSPACE_LABEL[workspace]}还没有分配门店，请联系管理员在员工管理里分配`;
}
