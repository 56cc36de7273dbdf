export type Portal = 'hq' | 'store' | 'sales' | 'coach';

export type WorkspaceKey =
  'owner' | 'manager' | 'finance' | 'operations' | 'hr' | 'academic' | 'advisor' | 'coach';

export interface Workspace {
  key: WorkspaceKey;
  label: string;
  portal: Portal;
  hint: string;
}

/** In the order in which workspaces are listed everywhere. */
export const WORKSPACES: readonly Workspace[] = [
  { key: 'owner', label: '企业后台', portal: 'hq', hint: '经营、财务、审批、成员' },
  { key: 'manager', label: '店长工作台', portal: 'store', hint: '按门店处理课程、体验、会员与审批' },
  { key: 'finance', label: '财务工作台', portal: 'hq', hint: '收退款核对、日报、退款与付款审批' },
  { key: 'operations', label: '运营工作台', portal: 'hq', hint: '发布投放、每日填报、月度目标与获客跟进' },
  { key: 'hr', label: '人事工作台', portal: 'hq', hint: '成员、请假审批' },
  { key: 'academic', label: '教务工作台', portal: 'store', hint: '排课、候补、体验、客资与会员办理' },
  { key: 'advisor', label: '销售工作台', portal: 'sales', hint: '客资跟进、预约体验、办卡' },
  { key: 'coach', label: '教练工作台', portal: 'coach', hint: '课表点名、教学反馈、体验记录' },
];

const byKey = <T>(read: (workspace: Workspace) => T) =>
  Object.fromEntries(WORKSPACES.map((one) => [one.key, read(one)])) as Record<WorkspaceKey, T>;

export const WORKSPACE_LABEL = byKey((workspace) => workspace.label);
export const WORKSPACE_PORTAL = byKey((workspace) => workspace.portal);

export const PORTAL_LABEL: Record<Portal, string> = {
  hq: '企业管理',
  store: '门店工作台',
  sales: '销售工作台',
  coach: '教练工作台',
};

interface Role {
  label: string;
  workspace: WorkspaceKey;
  /** Accounts cannot be opened with this role: HR transfers people to it. */
  onlyByTransfer?: true;
}

/** The posts that staff are hired for. What each may do stands in `backend/core/roles.ts`. */
export const ROLES: Record<string, Role> = {
  owner: { label: '超级管理员', workspace: 'owner' },
  manager: { label: '店长', workspace: 'manager' },
  finance: { label: '财务', workspace: 'finance' },
  hr: { label: '人事', workspace: 'hr' },
  operations: { label: '运营', workspace: 'operations', onlyByTransfer: true },
  front_desk: { label: '前台', workspace: 'academic', onlyByTransfer: true },
  academic: { label: '教务', workspace: 'academic' },
  advisor: { label: '销售', workspace: 'advisor' },
  coach: { label: '教练', workspace: 'coach' },
};

export const ROLE_LABEL: Record<string, string> = Object.fromEntries(
  Object.entries(ROLES).map(([key, { label }]) => [key, label]),
);

export const roleLabel = (role: string) => ROLE_LABEL[role] ?? role;

export const isPortal = (value: unknown): value is Portal =>
  WORKSPACES.some(({ portal }) => portal === value);

export const isWorkspaceKey = (value: unknown): value is WorkspaceKey =>
  WORKSPACES.some(({ key }) => key === value);

const portalOfRole = (role: string) => ROLES[role] && WORKSPACE_PORTAL[ROLES[role].workspace];

export const isHeadOfficeRole = (role: string) => portalOfRole(role) === 'hq';

export const isStoreRole = (role: string) => role in ROLES && !isHeadOfficeRole(role);

/** The role's own workspace, if it belongs to that portal. */
const workspaceOfRole = (portal: Portal, role: string) =>
  portalOfRole(role) === portal
    ? ROLES[role]?.workspace
    : WORKSPACES.find((workspace) => workspace.portal === portal)?.key;

/** The workspaces granted to an account; without any, one for each of its portals by its role. */
export function accountWorkspaces(account: {
  role: string;
  allowedPortals: readonly Portal[];
  allowedWorkspaces?: readonly string[];
}): WorkspaceKey[] {
  const reachable = WORKSPACES.filter(({ portal }) => account.allowedPortals.includes(portal));
  const granted = reachable.filter(({ key }) => account.allowedWorkspaces?.includes(key));
  const derived = reachable.filter(({ key, portal }) => key === workspaceOfRole(portal, account.role));
  return (granted.length > 0 ? granted : derived).map(({ key }) => key);
}
