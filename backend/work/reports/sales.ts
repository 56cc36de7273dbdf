// What advisors have sold. Their home, their review and their target all read it here.

import { credited, paidBack, receipts, type Figure, type Span } from './figures.ts';

const NOT_PERFORMANCE = ['general', 'mall', 'groupbuy'];

/** Counter receipts, goods and group buys are nobody's performance. */
export const isPerformance = ({ order }: Figure) => !NOT_PERFORMANCE.includes(order.kind);

export const isCardSale = ({ order }: Figure) => order.kind === 'card' || order.kind === 'topup';

/** Received less paid back, by advisor; null stands for what nobody is credited with. */
export function netSalesByAdvisor(span: Span): Map<number | null, number> {
  const net = new Map<number | null, number>();
  for (const [read, sign] of [
    [receipts, 1],
    [paidBack, -1],
  ] as const) {
    for (const { order, amount } of credited<Figure>(read, span).filter(isPerformance)) {
      const { advisorId } = order.credit;
      net.set(advisorId, (net.get(advisorId) ?? 0) + sign * amount);
    }
  }
  return net;
}
