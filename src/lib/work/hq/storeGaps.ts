// Workspaces that were granted without a store to work in.

const STORE_WORKSPACE_LABEL = {
  manager: '店长工作台',
  academic: '教务工作台',
  advisor: '销售工作台',
  coach: '教练工作台',
};

const isStoreWorkspace = (key?: string | null): key is keyof typeof STORE_WORKSPACE_LABEL =>
  Object.keys(STORE_WORKSPACE_LABEL).includes(key ?? '');

export function workspaceNoStoreNotice(
  workspace: string | null,
  gaps: readonly string[] = [],
): string | null {
  if (!isStoreWorkspace(workspace) || !gaps.includes(workspace)) return null;
  return `你在${STORE_WORKSPACE_LABEL[workspace]}还没有分配门店，请联系管理员在员工管理里分配`;
}

export const workspaceStoreGapLabels = (gaps: readonly string[] = []) =>
  gaps.filter(isStoreWorkspace).map((key) => `${STORE_WORKSPACE_LABEL[key]}未分配门店`);
