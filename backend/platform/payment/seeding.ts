// The ways in which seeds pay their orders.
import { payByCard } from '../cards/paying.ts';
import { DAY, dayOf, HOUR, momentOf, now } from '../../core/clock.ts';
import { payOrder, type Order } from '../../core/ledger.ts';
import { scatter } from '../../core/scatter.ts';

export const byWechat = (order: Order) => order.state === 'paid' || payOrder(order, { method: 'wechat' });

export const byCard = (cardId: number) => (order: Order) => payByCard(order, cardId);

const MOST_DAYS_BEFORE = 42;

/**
 * When one of the crowd paid for what begins at `startsAt`: by day, and more often lately than long ago.
 * The coming week is far fuller than a week of the past, so within a few days its receipts would tower over all others.
 */
export function paidBefore(startsAt: number, seed: number): number {
  const latest = Math.min(now(), startsAt - 3 * HOUR);
  const daysBefore = Math.floor(MOST_DAYS_BEFORE * (1 - Math.sqrt(scatter(seed))));
  const moment =
    momentOf(dayOf(latest - daysBefore * DAY), 8 * 60) + Math.round(scatter(seed + 0.1) * 14 * HOUR);
  return moment < latest ? moment : paidBefore(startsAt, seed + 0.2);
}
