// WeChat's side of payments, authorisations and transfers, for the subjects that move money.
import { randomBytes } from 'node:crypto';

import { DAY, HOUR, MINUTE, now } from '../../core/clock.ts';
import { yuanText } from '../../core/money.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';

const MERCHANT_ID = '1900000109';

/** Something that waits for the user's word inside WeChat. */
interface Ticket {
  /** What WeChat's page shows. */
  summary: string;
  expiresAt: number;
  /** May refuse; the user is then told why, and no money moves. */
  onConfirmed(): unknown;
  onExpired?(): unknown;
}

const tickets = new Map<string, Ticket>();
const authorisations = new Map<string, { openid: string; expiresAt: number }>();

const randomText = () => randomBytes(16).toString('hex');
function openTicket(ticket: Ticket): string {
  const id = randomText();
  tickets.set(id, ticket);
  at(ticket.expiresAt, () => tickets.delete(id) && ticket.onExpired?.());
  return id;
}

/** Answers the parameters that the app hands to WeChat, as they go over the wire. */
export function openPrepay(payment: { description: string; cents: number; onPaid(): unknown }) {
  const prepayid = openTicket({
    summary: `${payment.description}\n¥${yuanText(payment.cents)}`,
    expiresAt: now() + 2 * HOUR,
    onConfirmed: payment.onPaid,
  });
  const timestamp = String(Math.floor(now() / 1000));
  return { partnerid: MERCHANT_ID, prepayid, noncestr: randomText(), timestamp, sign: randomText() };
}

/** Money for a user, who has a day to confirm its receipt. Answers the wire fields that open WeChat's page. */
export function openTransfer(transfer: { cents: number; onReceived(): unknown; onExpired(): unknown }) {
  const ticket = openTicket({
    summary: `商家转账到零钱\n¥${yuanText(transfer.cents)}`,
    expiresAt: now() + DAY,
    onConfirmed: transfer.onReceived,
    onExpired: transfer.onExpired,
  });
  return { mch_id: MERCHANT_ID, package_info: ticket };
}

export const needTicket = (id: string) => tickets.get(id) ?? refuse('该交易已完成或已过期');

export function confirmTicket(id: string): void {
  needTicket(id).onConfirmed();
  tickets.delete(id);
}

/** A user allows the app to know them. Without an `openid` it is somebody new. */
export function issueAuthCode(openid = ''): string {
  const code = randomText();
  authorisations.set(code, { openid: openid || `o${randomText()}`, expiresAt: now() + 10 * MINUTE });
  return code;
}

/** The openid behind an authorisation code, which serves once. */
export function exchangeAuthCode(code: string): string {
  const authorisation = authorisations.get(code);
  authorisations.delete(code);
  return authorisation && authorisation.expiresAt > now()
    ? authorisation.openid
    : refuse('微信授权已失效，请重新授权');
}
