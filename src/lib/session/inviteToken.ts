/*
 * Finds an invite token in a link, decodes it and tells whether it fits an item that is about to
 * be booked. `inviteTokenFromUrl` gives the token, `decodeInvite` its checked content, and
 * `inviteMatches` compares that with a target. Apart from this, tokens of incoming links are
 * passed to the listener set by `onIncomingInvite`, and held in `waiting` until there is one.
 */
import { serverNow } from '@/lib/http/serverClock';
import { num, record, text } from '@/lib/read/fields';

const INVITE_TYPES = ['course', 'venue', 'group-play'] as const;
const MAX_TOKEN_LENGTH = 1024;
const NESTED_LINKS = ['path', 'fallback', '__direct_page'];

type InviteType = (typeof INVITE_TYPES)[number];

/** What a sales advisor's link says. Only the backend can tell whether its signature is good. */
export interface SalesInvite {
  token: string;
  type: InviteType;
  businessId: number;
  advisorId: number;
  stadiumId: number;
  /** The course session, the group play, or for a venue the store itself. */
  id: number;
  channel?: string;
  expires: number;
}

export interface InviteTarget {
  type: InviteType;
  stadiumId: number | string;
  id: number | string;
}

/** Read as a form would have written it: "+" is a space. */
function queryValue(url: string, name: string): string {
  // The `?` or `&` in front keeps a longer name that ends in `name` from matching, and `#` ends
  // the value.
  const raw = new RegExp(`[?&]${name}=([^&#]*)`).exec(url)?.[1] ?? '';
  try {
    return decodeURIComponent(raw.replace(/\+/g, ' '));
  } catch {
    return raw;
  }
}

export function inviteTokenFromUrl(url: unknown): string | null {
  if (typeof url !== 'string' || !url.includes('invite_token')) return null;
  // The link itself goes first. A nested link is itself an encoded value, so it is decoded once
  // before its own query is searched.
  const links = [url, ...NESTED_LINKS.map((name) => queryValue(url, name))];
  return links.map((link) => queryValue(link, 'invite_token')).find(Boolean) ?? null;
}

function readPayload(base64url: string) {
  const base64 = base64url.replace(/-/g, '+').replace(/_/g, '/');
  try {
    // Padding fills up to a multiple of four: ten characters become twelve, eight stay eight.
    return record(JSON.parse(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='))));
  } catch {
    return {};
  }
}

export function decodeInvite(token: string): SalesInvite | null {
  const [encoded, signature] = token.split('.');
  if (!encoded || !signature || token.length > MAX_TOKEN_LENGTH) return null;
  const payload = readPayload(encoded);
  const type = INVITE_TYPES.find((known) => known === payload.type);
  const figures = {
    businessId: num(payload.businessId),
    advisorId: num(payload.advisorId),
    stadiumId: num(payload.stadiumId),
    id: num(payload.id),
    expires: num(payload.expires),
  };
  // `num` reads a missing or unreadable figure as 0, so the test for above 0 rejects it too.
  if (!type || !Object.values(figures).every((n) => Number.isSafeInteger(n) && n > 0)) return null;
  return { token, type, ...figures, ...(payload.channel ? { channel: text(payload.channel) } : {}) };
}

/**
 * At the very moment of `expires` an invite is already over.
 */
export const inviteExpired = (invite: SalesInvite, now = serverNow()) => invite.expires <= now;

/**
 * Target ids may be text from an address, so "7" has to match 7.
 */
export const inviteMatches = (invite: SalesInvite | null, target: InviteTarget, now = serverNow()) =>
  invite !== null &&
  !inviteExpired(invite, now) &&
  invite.type === target.type &&
  invite.stadiumId === Number(target.stadiumId) &&
  invite.id === Number(target.id);

// The link that opens the app is seen before the module that keeps invites has loaded.
const waiting: string[] = [];
let receive = (token: string): void => void waiting.push(token);

export const pushIncomingInvite = (token: string) => receive(token);

export function onIncomingInvite(listener: (token: string) => void): void {
  // Replaced before the waiting tokens are handed over, so later ones go straight to the listener.
  // `splice(0)` empties the list, so none is delivered twice; another listener would replace this
  // one.
  receive = listener;
  for (const token of waiting.splice(0)) listener(token);
}
