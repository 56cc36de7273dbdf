// The daily report: money in or out, by way of payment and receiving company.

import { today } from '../../core/clock.ts';
import { sellers, type Order, type Refund } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { totalOf } from '../../core/sums.ts';
import { requireRight } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { lessonOrders } from '../../platform/course/records.ts';
import { cardKindOf } from '../finance/orderWire.ts';
import { typeNameOf } from '../finance/paymentWire.ts';
import { isAsked, peopleAsked } from './access.ts';
import { paidBack, receipts, type Figure } from './figures.ts';
import { rowsBy } from './grouping.ts';

type Entry = Figure & { refund?: Refund };

const RETAIL_KEYS: Record<string, string> = {
  schedule: 'schedule_order',
  space: 'space_resourse',
  group_play: 'play',
};

/**
 * The retail kinds are looked up first. `||` rather than `??` sends an empty card kind to "other"
 * as well.
 */
const businessKeyOf = ({ order }: Figure) => RETAIL_KEYS[order.kind] ?? (cardKindOf(order) || 'other');

/** The report's column "other" is headed as general receipts, which these are not. */
const isForeignToOther = (figure: Figure) =>
  businessKeyOf(figure) === 'other' && figure.order.kind !== 'general';

const TRANSFERS: Record<string, string> = { transfer_stadium: '转店', transfer_project: '转项目' };

/**
 * A receipt has no `refund`, so it falls through to the name of its payment type. An offline
 * refund is named by its channel before transfers are considered.
 */
function wayOf({ refund, payment }: Entry): string {
  if (refund?.method?.via === 'offline') return `线下退款 · ${refund.method.channel}`;
  return TRANSFERS[refund?.kind ?? ''] ?? typeNameOf(payment);
}

/**
 * The coach filter matches the credited coach or one who teaches the lesson.
 */
const coachIdsOf = (order: Order) => [
  order.credit.coachId,
  ...(lessonOrders.is(order) ? order.detail.session.coachIds : []),
];

/**
 * Each entry has exactly one business key, so the values add up to the total. A key without
 * entries is absent, not 0.
 */
const cellsOf = (entries: Entry[]) => ({
  total: totalOf(entries),
  values: Object.fromEntries(rowsBy(entries, businessKeyOf, (key, some) => [key, totalOf(some)])),
});

/**
 * `rowsBy` makes no empty group, so there is a first entry. It can speak for the rest because way
 * and seller are both part of the key.
 */
function rowOf(key: string, entries: Entry[]) {
  const [first] = entries as [Entry];
  const seller = sellers.get(first.payment.sellerId ?? 0);
  return { key, name: wayOf(first), sellerName: seller?.shortName || seller?.name, ...cellsOf(entries) };
}

export function dailyReport(call: Call) {
  const { advisorId, coachId } = peopleAsked(
    requireRight(call, 'daily_report.view', 'finance:payment:view'),
    call,
  );
  const span = scopeOf(call, { from: today(), to: today() });
  // Only this year's books are reconciled.
  if (call.text('reportBasis') === 'legacy' && (span.from ?? '') < today().slice(0, 4)) {
    // The comparison is by text: "2023-12-31" sorts before "2024", while "2024-01-01" does not. An
    // open start reads as '' and is refused too.
    refuse('历史报表事实尚未补齐，请按业务记录查询');
  }

  const isRefunds = call.text('type') === 'refund';
  const withoutFees = !isRefunds && call.text('includeFee') === 'false';
  const sellerId = call.int('sellerId');
  // Refunds and receipts share the filters and the grouping below. Deducting the fee makes a new
  // entry, so 10000 with a fee of 60 counts as 9940 in rows and totals alike; for refunds
  // `includeFee` has no effect.
  const entries = (isRefunds ? paidBack(span) : receipts(span))
    .filter(
      ({ order, payment }) =>
        isAsked(sellerId, payment.sellerId) &&
        isAsked(advisorId, order.credit.advisorId) &&
        isAsked(coachId, ...coachIdsOf(order)),
    )
    .map((entry): Entry => (withoutFees ? { ...entry, amount: entry.amount - entry.payment.fee } : entry));

  return {
    rows: rowsBy(entries, (entry) => `${wayOf(entry)} ${entry.payment.sellerId}`, rowOf).sort(
      (a, b) => b.total - a.total,
    ),
    totals: cellsOf(entries),
    notes: [
      entries.some(isForeignToOther) && '赛事报名、商品和团购计入「通用收款」。',
      withoutFees && '收款金额已扣除渠道手续费。',
    ].filter(Boolean),
  };
}
