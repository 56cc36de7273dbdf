import { storage } from '@/lib/device/storage';
import { isRefusal } from '@/lib/http/refusal';
import { loadSession } from '@/lib/http/tokens';
import { errorText } from '@/lib/load/errorText';
import { singleFlight } from '@/lib/load/singleFlight';
import { record, strictFlag, text } from '@/lib/read/fields';

import { claimInvite } from './api';
import {
  decodeInvite,
  inviteExpired,
  inviteMatches,
  onIncomingInvite,
  type InviteTarget,
  type SalesInvite,
} from './inviteToken';

interface PendingInvite extends SalesInvite {
  claimed: boolean;
}

const INVITE_KEY = 'sales_invite';

let pending: PendingInvite | null = null;
let firstRead: Promise<void> | undefined;

async function readStoredInvite() {
  const stored = record(await storage.getJson(INVITE_KEY));
  const invite = decodeInvite(text(stored.token));
  if (invite && inviteExpired(invite)) await storage.remove(INVITE_KEY);
  else pending = invite && { ...invite, claimed: strictFlag(stored.claimed) };
}

export async function pendingInvite(): Promise<PendingInvite | null> {
  await (firstRead ??= readStoredInvite());
  return pending;
}

function save(invite: PendingInvite | null): Promise<void> {
  pending = invite;
  return invite ? storage.setJson(INVITE_KEY, invite) : storage.remove(INVITE_KEY);
}

/** What the backend said about one invite must not touch a newer one that arrived meanwhile. */
async function replace(invite: SalesInvite, next: PendingInvite | null) {
  if (pending?.token === invite.token) await save(next);
}

export async function clearInvite(): Promise<void> {
  await pendingInvite();
  await save(null);
}

/** A lapsed login, a lost connection or a server in trouble says nothing about the invite. */
const isVerdict = (error: unknown) => isRefusal(error) && error.status !== 401;

async function claim(invite: PendingInvite) {
  try {
    await claimInvite(invite.token);
    await replace(invite, { ...invite, claimed: true });
  } catch (error) {
    if (isVerdict(error)) await replace(invite, null);
  }
}

/** At a start, the link and the sign-in each claim an invite, mostly the same one. */
const claims = singleFlight<void>();

/** Tells the backend, once, that the signed-in member followed the invite. Never fails. */
export async function claimPendingInvite(): Promise<void> {
  const invite = await pendingInvite();
  const session = await loadSession();
  if (!invite || invite.claimed || !session?.token) return;
  await claims(`${session.token} ${invite.token}`, () => claim(invite));
}

export async function rememberInvite(token: string): Promise<SalesInvite | null> {
  const invite = decodeInvite(token);
  if (!invite || inviteExpired(invite)) return null;
  if ((await pendingInvite())?.token !== token) await save({ ...invite, claimed: false });
  await claimPendingInvite();
  return invite;
}

/** Books with the pending invite's token when it is for this very item, and without it when that is refused. */
export async function withSalesInvite<T>(
  target: InviteTarget,
  enabled: boolean,
  book: (inviteToken?: string) => Promise<T>,
): Promise<T> {
  const invite = enabled ? await pendingInvite() : null;
  if (!invite || !inviteMatches(invite, target)) return book();
  try {
    return await book(invite.token);
  } catch (error) {
    if (!errorText(error, '').includes('邀约')) throw error;
    await replace(invite, null);
    return book();
  }
}

onIncomingInvite((token) => void rememberInvite(token));
