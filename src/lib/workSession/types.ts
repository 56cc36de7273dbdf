import {
  list,
  num,
  numberOrNull,
  numbers,
  optionalFlag,
  parseNamed,
  record,
  records,
  strictFlag,
  text,
  texts,
} from '@/lib/read/fields';

import { isPortal, isWorkspaceKey, type Portal, type WorkspaceKey } from './workspaces';

interface WorkTokens {
  accessToken: string;
  refreshToken: string;
}

/** One staff identity of the member at one business. */
export interface MerchantAccount extends WorkTokens {
  businessId: number;
  staffId: number;
  businessName: string;
  role: string;
  defaultPortal: Portal | null;
  allowedPortals: Portal[];
  allowedWorkspaces?: string[];
  defaultStadiumId: number | null;
}

/** Where the staff member is working now. */
export interface WorkActive {
  businessId: number | null;
  workspace: WorkspaceKey | null;
  portal: Portal | null;
  stadiumId: number | null;
}

export const NO_CHOICE: WorkActive = { businessId: null, workspace: null, portal: null, stadiumId: null };

/** What the staff member may see and do in the chosen portal. */
export interface WorkAccess {
  allowedPortals: Portal[];
  defaultPortal: Portal | null;
  /** Absent: every store of the business. */
  stadiumIds?: number[];
  staffId: number;
  /** The post that they were hired for. */
  baseRole: string;
  /** The post in force here: a manager is an advisor in the sales portal. */
  effectiveRole: string;
  roleName?: string;
  /** "configured" when permission keys grant actions; otherwise API codes do. */
  permissionMode: string;
  permissionKeys: string[];
  apiCodes: string[];
  full: boolean;
  menuFull: boolean;
  menus: { path: string }[];
  /** Undefined when the backend does not say, which is not the same as false. */
  isLead?: boolean;
  isManager: boolean;
  workspaceProfile: string;
  defaultStadiumId: number | null;
  tournamentPublishStadiumIds: number[];
  /** Workspaces that were granted without a store to work in. */
  workspaceStoreGaps: WorkspaceKey[];
}

export interface WorkStadium {
  id: number;
  name: string;
  status: number;
  regionId: number | null;
  projectTypeId: number | null;
  /** The categories of cards that it sells; absent for all. */
  cardCategories?: number[];
}

export const isStadiumClosed = (stadium: Pick<WorkStadium, 'status'>) => stadium.status === 2;

export interface WorkRegion {
  id: number;
  name: string;
}

/** What the head-office scope picker hands over. */
export interface HqScope {
  ids: number[] | null;
  projects: number[] | null;
  regions: number[] | null;
}

const portalOrNull = (value: unknown) => (isPortal(value) ? value : null);

export function parseTokens(reply: unknown): WorkTokens | null {
  const accessToken = text(record(reply).accessToken);
  const refreshToken = text(record(reply).refreshToken);
  return accessToken && refreshToken ? { accessToken, refreshToken } : null;
}

/** Leaves out accounts without a token, which could not sign a request. */
export const parseAccounts = (reply: unknown): MerchantAccount[] =>
  records(reply).flatMap((raw) => {
    const tokens = parseTokens(raw);
    const businessId = num(raw.businessId);
    if (!tokens || businessId <= 0) return [];
    return {
      ...tokens,
      businessId,
      staffId: num(raw.staffId),
      businessName: text(raw.businessName),
      role: text(raw.role),
      defaultPortal: portalOrNull(raw.defaultPortal),
      allowedPortals: list(raw.allowedPortals).filter(isPortal),
      allowedWorkspaces: texts(raw.allowedWorkspaces),
      defaultStadiumId: numberOrNull(raw.defaultStadiumId),
    };
  });

export function parseActive(saved: unknown): WorkActive {
  const raw = record(saved);
  return {
    businessId: numberOrNull(raw.businessId),
    workspace: isWorkspaceKey(raw.workspace) ? raw.workspace : null,
    portal: portalOrNull(raw.portal),
    stadiumId: numberOrNull(raw.stadiumId),
  };
}

export function parseAccess(reply: unknown): WorkAccess {
  const raw = record(reply);
  return {
    allowedPortals: list(raw.allowedPortals).filter(isPortal),
    defaultPortal: portalOrNull(raw.defaultPortal),
    stadiumIds: Array.isArray(raw.stadiumIds) ? numbers(raw.stadiumIds) : undefined,
    staffId: num(raw.staffId),
    baseRole: text(raw.baseRole),
    effectiveRole: text(raw.effectiveRole),
    roleName: text(raw.roleName) || undefined,
    permissionMode: text(raw.permissionMode),
    permissionKeys: texts(raw.permissionKeys),
    apiCodes: texts(raw.apiCodes),
    full: strictFlag(raw.full),
    menuFull: strictFlag(raw.menuFull),
    menus: records(raw.menus).map((menu) => ({ path: text(menu.path) })),
    isLead: optionalFlag(raw.isLead),
    isManager: strictFlag(raw.isManager),
    workspaceProfile: text(raw.workspaceProfile),
    defaultStadiumId: numberOrNull(raw.defaultStadiumId),
    tournamentPublishStadiumIds: numbers(raw.tournamentPublishStadiumIds),
    workspaceStoreGaps: list(raw.workspaceStoreGaps).filter(isWorkspaceKey),
  };
}

export const parseStadiums = (reply: unknown): WorkStadium[] =>
  records(reply).map((raw) => ({
    id: num(raw.id),
    name: text(raw.name),
    status: num(raw.status),
    regionId: numberOrNull(raw.regionId),
    projectTypeId: numberOrNull(raw.projectTypeId),
    ...(Array.isArray(raw.cardCategories) && { cardCategories: numbers(raw.cardCategories) }),
  }));

export const parseRegions = (reply: unknown): WorkRegion[] => records(reply).map(parseNamed);
