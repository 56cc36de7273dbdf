// What one person has sold in a range, and the payments behind each of those figures.

import { refuse } from '../../../core/refusal.ts';
import { storesOf } from '../../../core/stores.ts';
import { totalOf } from '../../../core/sums.ts';
import { requireStaff } from '../../../http/rights.ts';
import { scopeFor, scopeOf } from '../../../http/scope.ts';
import type { Call } from '../../../http/subject.ts';
import { buyerOf, cardFundedBy, orderTypeOf } from '../../finance/orderWire.ts';
import { storeName } from '../../reports/cards.ts';
import { advisorOfUse } from '../../reports/consumption.ts';
import { credited, paidBack, receipts, recognised, type Figure, type Span } from '../../reports/figures.ts';
import { rowsBy } from '../../reports/grouping.ts';
import { isCardSale, isPerformance } from '../../reports/sales.ts';

/** Money that came in, or with a negative amount went back. */
export interface Deal extends Figure {
  kind: 'payment' | 'refund';
  id: number;
  at: number;
  reason: string;
}

/** For sales, which count for their seller at every store of the business, also at those that are not their own. */
export function sellingScopeOf(call: Call) {
  const { from, to } = scopeOf(call);
  return scopeFor(
    storesOf(requireStaff(call).business.id).map(({ id }) => id),
    from,
    to,
  );
}

/** Staff who work in a store see what they sold there, as that store's home does. */
const resultsScopeOf = (call: Call) => (requireStaff(call).store ? scopeOf(call) : sellingScopeOf(call));

/** The latest first. Their total is the advisor's net sales. */
export function dealsOf(advisorId: number, span: Span): Deal[] {
  const isOwn = (figure: Figure) =>
    figure.order.credit.advisorId === advisorId && isPerformance(figure) && figure.amount > 0;
  const paid = credited(receipts, span)
    .filter(isOwn)
    .map((figure): Deal => ({
      ...figure,
      kind: 'payment',
      id: figure.payment.id,
      at: figure.payment.paidAt,
      reason: '',
    }));
  const returned = credited(paidBack, span)
    .filter(isOwn)
    .map(({ refund: { id, completedAt, reason }, ...figure }): Deal => ({
      ...figure,
      kind: 'refund',
      id,
      at: completedAt ?? 0,
      reason,
      amount: -figure.amount,
    }));
  return [...paid, ...returned].sort((a, b) => b.at - a.at);
}

export const isRefund = ({ kind }: Deal) => kind === 'refund';

const isReceipt = (deal: Deal) => !isRefund(deal);

export const buyerCountOf = (deals: Deal[]) =>
  new Set(deals.filter(isReceipt).flatMap(({ order }) => order.memberId ?? [])).size;

/** What each figure that can be itemised is made of. */
const DETAILS = new Map<string, (deal: Deal) => boolean>([
  ['sales', isReceipt],
  ['card', isCardSale],
  ['retail', (deal) => isReceipt(deal) && !isCardSale(deal)],
  ['refund', isRefund],
]);

/** A card counts under the business that it is good for, and under `card` when that is every one. */
const BUSINESS_OF_LINE = {
  edu: 'schedule',
  space: 'space',
  play: 'play',
  tournament: 'tournament',
  other: 'card',
};

const totalsBy = (deals: Deal[], keyOf: (deal: Deal) => string) =>
  Object.fromEntries(rowsBy(deals, keyOf, (key, some) => [key, totalOf(some)]));

/** Cards less what was refunded on them, the rest as it was sold: as the figures of the whole. */
const salesOf = (deals: Deal[]) => ({
  netSales: totalOf(deals),
  businessSales: totalsBy(
    deals.filter((deal) => isReceipt(deal) || isCardSale(deal)),
    ({ order }) => orderTypeOf(order),
  ),
});

/** Everybody reads their own row and no other: academic staff sell too. */
export function advisorReport(call: Call) {
  const { id: advisorId } = requireStaff(call).staff;
  const span = resultsScopeOf(call);
  const deals = dealsOf(advisorId, span);
  const received = deals.filter(isReceipt);
  const shared = deals.filter(({ order }) => order.credit.shareChannel);
  const taught = recognised(span).filter(
    (use) => use.order.line === 'edu' && advisorOfUse(use) === advisorId,
  );

  const row = {
    advisorId,
    ...salesOf(deals),
    salesAmount: totalOf(received),
    totalRefundAmount: totalOf(received) - totalOf(deals),
    cardSales: totalOf(deals.filter(isCardSale)),
    cardCount: new Set(received.filter(isCardSale).map(({ order }) => cardFundedBy(order))).size,
    businessNetSales: totalsBy(deals, ({ order }) => BUSINESS_OF_LINE[order.line ?? 'other']),
    consumptionAmount: totalOf(taught),
    memberCount: buyerCountOf(deals),
    byStadium: rowsBy(
      deals,
      ({ order }) => order.credit.storeId,
      (stadiumId, some) => ({ stadiumId, stadiumName: storeName(stadiumId), ...salesOf(some) }),
    ).sort((a, b) => b.netSales - a.netSales),
    sharedSales: totalOf(shared),
    byChannel: rowsBy(
      shared,
      ({ order }) => order.credit.shareChannel,
      (channel, some) => ({
        channel,
        amount: totalOf(some),
        count: some.filter(isReceipt).length,
        memberCount: buyerCountOf(some),
      }),
    ).sort((a, b) => b.amount - a.amount),
  };
  return [row];
}

export function advisorDetail(call: Call) {
  const { staff } = requireStaff(call);
  const isAsked = DETAILS.get(call.text('kind')) ?? refuse('明细类型不正确');
  return dealsOf(staff.id, resultsScopeOf(call))
    .filter(isAsked)
    .map(({ kind, id, at, reason, amount, order }) => {
      const { memberName, memberPhone } = buyerOf(order);
      const { storeId, shareChannel } = order.credit;
      return {
        kind,
        id,
        at,
        memberName,
        memberPhone,
        orderType: orderTypeOf(order),
        orderNo: order.no,
        title: order.title,
        stadiumName: storeName(storeId),
        reason,
        shared: shareChannel !== null,
        channel: shareChannel,
        amount,
      };
    });
}
