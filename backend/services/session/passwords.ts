import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

import { onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { memberSessions, staffSessions } from '../../core/tokens.ts';

const KINDS = [/[A-Z]/, /[a-z]/, /\d/, /[!-/:-@[-`{-~]/];

const passwords = new Map<number, { salt: Buffer; hash: Buffer }>();

// A low cost: every walk starts a backend of its own and signs in.
const hashOf = (password: string, salt: Buffer) => scryptSync(password, salt, 32, { cost: 512 });

function hashed(password: string) {
  const salt = randomBytes(16);
  return { salt, hash: hashOf(password, salt) };
}

/** The seeded people all have the same password, so it is hashed once. */
export function seedPasswords(memberIds: readonly number[], password: string): void {
  const kept = hashed(password);
  for (const memberId of memberIds) passwords.set(memberId, kept);
}

export const hasPassword = (memberId: number) => passwords.has(memberId);

export function isPasswordOf(memberId: number, password: string): boolean {
  const kept = passwords.get(memberId);
  return kept !== undefined && timingSafeEqual(kept.hash, hashOf(password, kept.salt));
}

export function strongPassword(password: string): string {
  const isStrong =
    password.length >= 8 && password.length <= 72 && KINDS.every((kind) => kind.test(password));
  return isStrong ? password : refuse('密码需为 8–72 位，且同时包含大写字母、小写字母、数字和特殊字符');
}

/** Ends all of the member's sessions, as staff too, but the one that `keptRefreshToken` belongs to. */
export function setPassword(memberId: number, password: string, keptRefreshToken = ''): void {
  passwords.set(memberId, hashed(password));
  memberSessions.revoke((pair) => pair.owner === memberId && pair.refreshToken !== keptRefreshToken);
  staffSessions.revoke((pair) => pair.owner.memberId === memberId);
}

onAccountClosed((memberId) => {
  passwords.delete(memberId);
  memberSessions.revoke(({ owner }) => owner === memberId);
  staffSessions.revoke(({ owner }) => owner.memberId === memberId);
});
