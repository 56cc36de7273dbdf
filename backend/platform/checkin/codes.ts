/*
 * Issues short-lived check-in codes and accepts them once. A code holds the member, the store and,
 * for a lesson, the order, so that accepting it can also mark the member as present. It is either
 * accepted within a minute or expires.
 */
import { randomBytes } from 'node:crypto';

import { MINUTE, now } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { lessonOrders } from '../course/records.ts';
import { callRoll } from '../signup/signups.ts';

const CODE_LIFE = MINUTE;

interface CheckinCode {
  id: number;
  text: string;
  memberId: number;
  storeId: number;
  /** The lesson's order; null for a plain visit. */
  orderId: number | null;
  expiresAt: number;
  acceptedAt: number | null;
}

export const checkinCodes = new Table<CheckinCode>('签到码无效');

export function issueCode(visit: Pick<CheckinCode, 'memberId' | 'storeId' | 'orderId'>): CheckinCode {
  // 18 random bytes make exactly 24 base64url characters, without padding.
  const text = `vexra::${randomBytes(18).toString('base64url')}`;
  return checkinCodes.add({ ...visit, text, expiresAt: now() + CODE_LIFE, acceptedAt: null });
}

export const codeByText = (text: string) => checkinCodes.find((code) => code.text === text);

/**
 * An accepted code does not expire any more, so a code is never both done and expired. At the very
 * moment of `expiresAt` an open code is already too late.
 */
export const isExpired = (code: CheckinCode) => !code.acceptedAt && code.expiresAt <= now();

export function acceptCode(code: CheckinCode): void {
  if (code.acceptedAt) refuse('签到码已使用');
  if (isExpired(code)) refuse('签到码已过期');
  const order = code.orderId === null ? null : orders.need(code.orderId);
  // The roll is called before the code is marked, so if that throws, the code is still unused.
  if (order && lessonOrders.is(order)) callRoll(order.detail, 'present');
  code.acceptedAt = now();
}
