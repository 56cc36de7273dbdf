import { secrets } from '@/lib/device/secrets';
import { keyValueStore } from '@/lib/device/storage';
import { tabStorage } from '@/lib/device/tabStorage';
import { inTurn } from '@/lib/load/inTurn';
import { record } from '@/lib/read/fields';

import { NO_CHOICE, parseAccounts, parseActive, type MerchantAccount, type WorkActive } from './types';

const ACCOUNTS_KEY = 'work_accounts';
const ACTIVE_KEY = 'work_active';

// Requests use this copy. It changes at once, even when the device cannot store it.
const UNREAD: MerchantAccount[] = [];
let accounts = UNREAD;
let active = NO_CHOICE;

const inStorage = inTurn();
const write = (work: () => Promise<void>) => inStorage(work).catch(() => {});

export const getAccounts = () => accounts;
export const getActive = () => active;
export const getActiveAccount = () => accounts.find((one) => one.businessId === active.businessId) ?? null;

async function readStored(): Promise<void> {
  const stored = await Promise.all([
    secrets.get(ACCOUNTS_KEY),
    keyValueStore.get(ACTIVE_KEY),
    tabStorage.get(ACTIVE_KEY),
  ]);
  const [savedAccounts, latest, ofThisTab] = stored.map((text) => JSON.parse(text ?? 'null') as unknown);
  // Somebody signed in or out while this was read, so the stored value is out of date.
  if (accounts !== UNREAD) return;
  accounts = parseAccounts(savedAccounts);
  // The browser can bring back a tab in which a colleague has worked.
  const { businessId, staffId } = record(ofThisTab);
  const isOwn = accounts.some((one) => one.businessId === businessId && one.staffId === staffId);
  active = parseActive(isOwn ? ofThisTab : latest);
}

let firstRead: Promise<boolean> | undefined;

/** What the last run left, once it has been read. Null when it cannot be read. */
export async function loadWorkSession(): Promise<{ accounts: MerchantAccount[]; active: WorkActive } | null> {
  firstRead ??= inStorage(readStored).then(
    () => true,
    () => false,
  );
  return (await firstRead) ? { accounts, active } : null;
}

export function saveAccounts(next: MerchantAccount[]): Promise<void> {
  accounts = next;
  return write(() => secrets.set(ACCOUNTS_KEY, JSON.stringify(next)));
}

/** Each tab of a browser keeps its own choice. A new tab starts with the latest. */
export async function saveActive(next: WorkActive): Promise<void> {
  active = next;
  const ofThisTab = { ...next, staffId: getActiveAccount()?.staffId };
  await Promise.all([
    write(() => tabStorage.set(ACTIVE_KEY, JSON.stringify(ofThisTab))),
    write(() => keyValueStore.set(ACTIVE_KEY, JSON.stringify(next))),
  ]);
}

export const updateAccountTokens = (businessId: number, accessToken: string, refreshToken: string) =>
  saveAccounts(
    accounts.map((one) => (one.businessId === businessId ? { ...one, accessToken, refreshToken } : one)),
  );

export async function clearWorkSession(): Promise<void> {
  accounts = [];
  active = NO_CHOICE;
  await Promise.all([
    write(() => secrets.remove(ACCOUNTS_KEY)),
    write(() => tabStorage.remove(ACTIVE_KEY)),
    write(() => keyValueStore.remove(ACTIVE_KEY)),
  ]);
}
