import { create } from 'zustand';

import { showAlert } from '@/lib/dialog/alerts';
import { MINUTE_MS } from '@/lib/format/time';
import { getSessionNumber, getToken, loadSession } from '@/lib/http/tokens';
import { setOperationsScopeProvider, setRefusalHandler, setSessionLostHandler } from '@/lib/http/workClient';
import { singleFlight } from '@/lib/load/singleFlight';
import { onSignOut } from '@/lib/session/signOut';

import {
  getMerchantAccounts,
  getMyAccess,
  getRegions,
  getStadiums,
  isRefusedWith,
  revokeAccount,
} from './api';
import { defaultWorkspace, pickActive, pickStadium, stadiumsInScope } from './choice';
import { forgetBusinessBelongings } from './leaveBusiness';
import { regionStadiumIds, splitRegions, type RegionSplit } from './regionSplit';
import { clearWorkSession, getAccounts, loadWorkSession, saveAccounts, saveActive } from './savedWorkSession';
import {
  NO_CHOICE,
  type MerchantAccount,
  type WorkAccess,
  type WorkActive,
  type WorkRegion,
  type WorkStadium,
} from './types';
import { accountWorkspaces, WORKSPACE_PORTAL, type Portal, type WorkspaceKey } from './workspaces';

interface BusinessScope {
  stadiums: WorkStadium[];
  regions: WorkRegion[];
  scopeLoaded: boolean;
  hqStadiumIds: number[] | null;
  hqRegions: number[] | null;
  hqProjectTypeIds: number[] | null;
  /** Set when the head-office scope is exactly one store. */
  hqStadiumId: number | null;
}

export interface WorkState extends WorkActive, BusinessScope {
  hydrated: boolean;
  /** As the last exchange gave them. Requests take their renewed tokens from the saved session. */
  accounts: MerchantAccount[];
  access: WorkAccess | null;
  checking: boolean;
  /** When the backend last answered an exchange, be it with a refusal. */
  checkedAt: number;

  activeAccount(): MerchantAccount | null;
  hydrate(): Promise<void>;
  /** Exchanges the member's token for their staff accounts. Never fails; true when there are accounts afterwards. */
  exchange(options?: { force?: boolean }): Promise<boolean>;
  clear(options?: { revoke?: boolean }): Promise<void>;

  selectBusiness(businessId: number): Promise<void>;
  selectWorkspace(workspace: WorkspaceKey): Promise<void>;
  selectPortal(portal: Portal): Promise<void>;
  selectStadium(stadiumId: number): Promise<void>;

  /** Null without an account, or when the `accessContext` changed while it loaded. */
  loadAccess(): Promise<WorkAccess | null>;
  loadStadiums(): Promise<WorkStadium[]>;
  ensureStadium(stadiums?: WorkStadium[]): Promise<void>;
  /** Without `regionIds` the chosen regions stay. */
  setHqScope(ids: number[] | null, projectTypeIds?: number[] | null, regionIds?: number[] | null): void;
  setHqStadium(id: number | null): void;
}

const EXCHANGE_EVERY_MS = 300_000;

const NO_SCOPE: BusinessScope = {
  stadiums: [],
  regions: [],
  scopeLoaded: false,
  hqStadiumIds: null,
  hqRegions: null,
  hqProjectTypeIds: null,
  hqStadiumId: null,
};

const NO_ACCOUNTS = { accounts: [], ...NO_CHOICE, access: null };

const sayWhereNow = (name: string) => void showAlert('工作身份有变动', `已切换到「${name}」。`);

const nonEmpty = (ids?: number[] | null) => (ids?.length ? ids : null);

export const selectActiveAccount = (state: WorkState): MerchantAccount | null =>
  state.accounts.find(({ businessId }) => businessId === state.businessId) ?? null;

/** Everything that the access record depends on: load it again whenever this changes. */
export const accessContext = (s: WorkState) =>
  JSON.stringify([s.businessId, selectActiveAccount(s)?.accessToken, s.portal, s.workspace, s.stadiumId]);

/** A new list at every call: components read it with `useScopedStadiums`. */
export const scopedStadiums = (state: WorkState) => stadiumsInScope(state.stadiums, state.access);

export const hqRegionSplit = (state: WorkState): RegionSplit | null =>
  splitRegions(state.regions, scopedStadiums(state), selectActiveAccount(state)?.defaultStadiumId);

/** The stores that head-office figures cover; null for the whole business. */
export function effectiveHqStadiumIds(state: WorkState): number[] | null {
  if (state.hqStadiumIds?.length) return state.hqStadiumIds;
  const split = hqRegionSplit(state);
  return split && regionStadiumIds(split, state.hqRegions, scopedStadiums(state));
}

export const hqStadiumParam = (ids: readonly number[] | null | undefined) => ids?.join(',') || undefined;

export const useWorkStore = create<WorkState>((set, get) => {
  const exchanges = singleFlight<void>();
  const accessLoads = singleFlight<WorkAccess | null>();
  const stadiumLoads = singleFlight<WorkStadium[]>();
  let clearCount = 0;
  let heldFor = getSessionNumber();

  /** Changes when a member signs in or out and when this store is cleared. Work that began before is then dropped. */
  const session = () => `${getSessionNumber()}:${clearCount}`;

  /** Requests and screens switch in the same tick, so that no reply is shown under another choice. */
  function choose(change: Partial<WorkActive>, alongside?: Partial<WorkState>): Promise<void> {
    const { businessId, workspace, portal, stadiumId } = { ...get(), ...change };
    const choice = { businessId, workspace, portal, stadiumId };
    const saved = saveActive(choice);
    if (get().businessId !== null && get().businessId !== businessId) void forgetBusinessBelongings();
    set({ ...choice, ...alongside });
    return saved;
  }

  const enter = (account: MerchantAccount, workspace: WorkspaceKey | null, portal: Portal) =>
    choose({ workspace, portal, stadiumId: get().stadiumId ?? account.defaultStadiumId }, { access: null });

  async function adopt(accounts: MerchantAccount[]) {
    const { businessId, portal } = get();
    const choice = pickActive(accounts, get());
    const hasPostEnded = businessId !== null && choice.businessId !== businessId;
    const moved = choice.businessId !== businessId || choice.portal !== portal;
    await Promise.all([
      saveAccounts(accounts),
      choose(choice, { accounts, checkedAt: Date.now(), ...(moved && { access: null, ...NO_SCOPE }) }),
    ]);
    const account = get().activeAccount();
    if (hasPostEnded && account) sayWhereNow(account.businessName);
  }

  async function runExchange(): Promise<void> {
    const began = session();
    set({ checking: true });
    try {
      const accounts = await getMerchantAccounts();
      if (session() === began) await adopt(accounts);
    } catch (error) {
      if (session() !== began || !isRefusedWith(error, 401)) return;
      void forgetBusinessBelongings();
      set({ ...NO_ACCOUNTS, ...NO_SCOPE, checkedAt: Date.now() });
      await saveAccounts([]);
    } finally {
      if (session() === began) set({ checking: false });
    }
  }

  async function fetchAccess(account: MerchantAccount, context: string): Promise<WorkAccess | null> {
    const isCurrent = () => accessContext(get()) === context;
    const { portal, selectPortal, ensureStadium, loadAccess } = get();
    try {
      const access = await getMyAccess();
      if (!isCurrent()) return null;
      const fallback = portal && !access.allowedPortals.includes(portal) ? access.defaultPortal : null;
      if (fallback) void selectPortal(fallback);
      // The record is loaded with every renewed token, but is mostly unchanged: storing an equal one would redraw all
      // menus.
      if (JSON.stringify(access) !== JSON.stringify(get().access)) set({ access });
      await ensureStadium();
      return access;
    } catch (error) {
      if (!isCurrent()) return null;
      const fallback = account.defaultPortal;
      if (isRefusedWith(error, 403) && fallback && fallback !== portal) await selectPortal(fallback);
      if (isCurrent()) throw error;
      return loadAccess();
    }
  }

  async function fetchStadiums(): Promise<WorkStadium[]> {
    const { businessId } = get();
    const began = session();
    const [stadiums, regions] = await Promise.all([getStadiums(), getRegions().catch(() => [])]);
    // If the business was left meanwhile, its stores must not become those of the next one.
    if (get().businessId !== businessId || session() !== began) return get().stadiums;
    set({ stadiums, regions, scopeLoaded: true });
    await get().ensureStadium();
    return stadiums;
  }

  return {
    ...NO_ACCOUNTS,
    ...NO_SCOPE,
    hydrated: false,
    checking: false,
    checkedAt: 0,

    activeAccount: () => selectActiveAccount(get()),

    async hydrate() {
      const saved = (await loadSession()) && (await loadWorkSession());
      // What could not be read now may be readable at the next start, so nothing must be saved over it.
      if (!saved) return set({ hydrated: true });
      const { accounts, active } = saved;
      await choose(pickActive(accounts, active), { accounts, hydrated: true });
    },

    async exchange({ force = false } = {}) {
      await loadSession();
      // After another member has signed in, the accounts of the one before are dropped.
      if (heldFor !== getSessionNumber() || (!getToken() && get().accounts.length > 0)) await get().clear();
      if (!getToken()) return false;
      if (force || Date.now() - get().checkedAt >= EXCHANGE_EVERY_MS) await exchanges(session(), runExchange);
      return get().accounts.length > 0;
    },

    async clear({ revoke = false } = {}) {
      const revoked = revoke ? getAccounts() : [];
      clearCount += 1;
      heldFor = getSessionNumber();
      const removed = clearWorkSession();
      const forgotten = forgetBusinessBelongings();
      set({ ...NO_ACCOUNTS, ...NO_SCOPE, checking: false, checkedAt: 0 });
      await Promise.all([removed, forgotten]);
      await Promise.allSettled(revoked.map(({ refreshToken }) => revokeAccount(refreshToken)));
    },

    async selectBusiness(businessId) {
      const account = get().accounts.find((one) => one.businessId === businessId);
      if (account) await choose(pickActive([account], NO_CHOICE), { access: null, ...NO_SCOPE });
    },

    async selectWorkspace(workspace) {
      const account = get().activeAccount();
      if (account && accountWorkspaces(account).includes(workspace)) {
        await enter(account, workspace, WORKSPACE_PORTAL[workspace]);
      }
    },

    async selectPortal(portal) {
      const account = get().activeAccount();
      if (account?.allowedPortals.includes(portal)) {
        await enter(account, defaultWorkspace(account, portal), portal);
      }
    },

    selectStadium: (stadiumId) => choose({ stadiumId }),

    async loadAccess() {
      const account = get().activeAccount();
      const context = accessContext(get());
      return account && accessLoads(context, () => fetchAccess(account, context));
    },

    async loadStadiums() {
      const { stadiums: held, businessId } = get();
      return held.length > 0 ? held : stadiumLoads(`${session()}:${businessId}`, fetchStadiums);
    },

    async ensureStadium(stadiums = get().stadiums) {
      const { access, stadiumId, activeAccount } = get();
      const stadium = pickStadium(stadiums, access, stadiumId, activeAccount()?.defaultStadiumId);
      if (stadium && stadium.id !== stadiumId) await choose({ stadiumId: stadium.id });
    },

    setHqScope(ids, projectTypeIds, regionIds) {
      const unique = [...new Set(ids)];
      set({
        hqStadiumIds: nonEmpty(unique),
        hqProjectTypeIds: unique.length > 0 ? nonEmpty(projectTypeIds) : null,
        hqStadiumId: unique.length === 1 ? unique[0] : null,
        ...(regionIds !== undefined && { hqRegions: nonEmpty(regionIds) }),
      });
    },

    setHqStadium: (id) => get().setHqScope(id === null ? null : [id]),
  };
});

onSignOut(() => useWorkStore.getState().clear());

setOperationsScopeProvider(() => effectiveHqStadiumIds(useWorkStore.getState()));

setSessionLostHandler(async (businessId) => {
  await useWorkStore.getState().exchange({ force: true });
  return useWorkStore.getState().accounts.some((account) => account.businessId === businessId);
});

let rightsReadAgainAt = 0;

// Rights or a store may have been taken away since they were read.
setRefusalHandler(async () => {
  const { access, stadiumId, loadAccess } = useWorkStore.getState();
  if (!access || Date.now() - rightsReadAgainAt < MINUTE_MS) return;
  rightsReadAgainAt = Date.now();
  const rights = await loadAccess().catch(() => null);
  if (!rights) return;
  const own = rights.stadiumIds;
  const now = useWorkStore.getState();
  if (own && now.hqStadiumIds?.some((id) => !own.includes(id))) now.setHqScope(null);
  const isGone = stadiumId !== null && !!own && !own.includes(stadiumId);
  if (!isGone || now.stadiumId === stadiumId) return;
  // An open form belongs to the other store from now on, and may have been emptied.
  const store = now.stadiums.find(({ id }) => id === now.stadiumId);
  if (store) sayWhereNow(store.name);
});
