import {
  isStadiumClosed,
  NO_CHOICE,
  type MerchantAccount,
  type WorkAccess,
  type WorkActive,
  type WorkStadium,
} from './types';
import { accountWorkspaces, WORKSPACE_PORTAL, type Portal, type WorkspaceKey } from './workspaces';

export function defaultWorkspace(account: MerchantAccount, portal?: Portal | null): WorkspaceKey | null {
  const workspaces = accountWorkspaces(account);
  const wanted = portal ?? account.defaultPortal;
  return workspaces.find((key) => WORKSPACE_PORTAL[key] === wanted) ?? workspaces[0] ?? null;
}

/** Keeps as much of the earlier choice as the accounts still allow. */
export function pickActive(accounts: readonly MerchantAccount[], saved: WorkActive): WorkActive {
  const account = accounts.find(({ businessId }) => businessId === saved.businessId) ?? accounts[0];
  if (!account) return NO_CHOICE;

  const kept = account.businessId === saved.businessId ? saved : NO_CHOICE;
  const workspace =
    accountWorkspaces(account).find((key) => key === kept.workspace) ??
    defaultWorkspace(account, kept.portal);
  return {
    businessId: account.businessId,
    workspace,
    portal: workspace ? WORKSPACE_PORTAL[workspace] : account.defaultPortal,
    stadiumId: kept.stadiumId ?? account.defaultStadiumId,
  };
}

export function stadiumsInScope<Store extends { id: number }>(
  stadiums: Store[],
  access: WorkAccess | null,
): Store[] {
  const ids = access?.stadiumIds;
  return ids ? stadiums.filter(({ id }) => ids.includes(id)) : stadiums;
}

/** The store to work in: the chosen one while it is in scope, else the home store, else an open one. */
export function pickStadium(
  stadiums: WorkStadium[],
  access: WorkAccess | null,
  chosenId: number | null,
  homeId: number | null | undefined,
): WorkStadium | undefined {
  const scoped = stadiumsInScope(stadiums, access);
  const candidates = scoped.length > 0 ? scoped : stadiums;
  const open = candidates.filter((stadium) => !isStadiumClosed(stadium));
  return (
    candidates.find(({ id }) => id === chosenId) ??
    open.find(({ id }) => id === homeId) ??
    open[0] ??
    candidates[0]
  );
}
