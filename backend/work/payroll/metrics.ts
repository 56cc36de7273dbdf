// The figures on which pay depends. Each metric lists what it counts, so that a figure and its sources cannot differ.

import { HOUR, isoText } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { stores } from '../../core/stores.ts';
import { sumOf, toHundredths } from '../../core/sums.ts';
import { lessons, type Lesson } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { clockOf, dayOfSession } from '../../platform/signup/records.ts';
import { credited, paidBack, receipts, type Span } from '../reports/figures.ts';
import { daysOfPeriod } from './periods.ts';

/**
 * These numbers also travel as `paramType` in the param routes, so they cannot change alone.
 */
export const STAFF_TYPE = { sales: 1, coach: 2, manager: 3 } as const;

export type Unit = 'amount' | 'count' | 'hours';

/** Whose business is counted, where and when. */
export interface Basis {
  staffId: number;
  storeIds: number[];
  period: string;
}

/** One counted record: its share of the metric, and how it is shown. */
interface Source {
  value: number;
  /**
   * A function, so the names of stores and customers are looked up only when the records are
   * shown, not when they are merely totalled.
   */
  toWire(): object;
}

interface Metric {
  key: string;
  name: string;
  /**
   * A param can use only metrics of its own staff type; `readMetricKey` refuses the others.
   */
  staffType: number;
  unit: Unit;
  /** What is counted, in words. */
  rule: string;
  /**
   * Each `key` has to match a field that the sources' `toWire` returns.
   */
  columns?: { key: string; label: string; unit: Unit }[];
  sources(basis: Basis): Source[];
}

/**
 * Takes hundredths of the sum rather than of each record: three lessons of 20 minutes make 1 hour,
 * not 0.99.
 */
export const totalOf = (sources: readonly { value: number }[]) =>
  toHundredths(sumOf(sources, ({ value }) => value));

/** Money that came in for an order or, below zero, went back. */
interface CashFlow {
  order: Order;
  day: string;
  at: number;
  value: number;
}

/** Of the orders that the stores get the credit for, the earliest first. */
function cashFlowsOf({ storeIds, period }: Basis, wants?: Span['wants']): CashFlow[] {
  // Covers the month's first to last day, both for receipts and for refunds. Each refund is a flow
  // of its own below zero, so 300,000 received and 100,000 paid back net 200,000.
  const span = { storeIds, from: `${period}-01`, to: daysOfPeriod(period).at(-1) ?? null, wants };
  return [
    ...credited(receipts, span).map(({ order, day, payment, amount }) => ({
      order,
      day,
      at: payment.paidAt,
      value: amount,
    })),
    ...credited(paidBack, span).map(({ order, day, refund, amount }) => ({
      order,
      day,
      at: refund.completedAt ?? 0,
      value: -amount,
    })),
  ].sort((a, b) => a.at - b.at);
}

/**
 * Counts cards and top-ups credited to this person as advisor; their other orders add nothing.
 */
const cardSalesOf = (basis: Basis) =>
  cashFlowsOf(
    basis,
    ({ kind, credit }) => credit.advisorId === basis.staffId && (kind === 'card' || kind === 'topup'),
  );

/**
 * `value` is what the metric counts and `cash` what was paid. They differ for new customers, where
 * a sale counts 1 but still shows its amount.
 */
const saleSource = ({ order, at, value: cash }: CashFlow, value: number): Source => ({
  value,
  // One order can have several payments and refunds, so the time is part of the id.
  toWire: () => ({
    id: `${order.id} ${at}`,
    createdAt: isoText(at),
    stadium: stores.need(order.credit.storeId).name,
    customer: fileOf(order.memberId ?? 0, order.businessId)?.name,
    course: order.title,
    status: cash < 0 ? '已退款' : '已收款',
    orderNo: order.no,
    orderAmount: cash,
  }),
});

function dailyTakingsOf(basis: Basis): Source[] {
  // Grouped by day and store, so two stores open on the same day give two records. The key is
  // split at its space again below, which is why the store id needs `Number`.
  const days = Map.groupBy(cashFlowsOf(basis), ({ day, order }) => `${day} ${order.credit.storeId}`);
  return [...days].map(([id, flows]) => {
    const [date, storeId] = id.split(' ');
    return {
      value: totalOf(flows),
      toWire: () => ({ id, date, stadium: stores.need(Number(storeId)).name, times: flows.length }),
    };
  });
}

const lessonSource = (lesson: Lesson, value: number): Source => ({
  value,
  // Attendees are those marked present at roll call. They are shown for information, while the pay
  // follows the `value` passed in.
  toWire: () => ({
    id: lesson.id,
    date: dayOfSession(lesson),
    time: clockOf(lesson).join('-'),
    stadium: stores.need(lesson.storeId).name,
    course: lesson.name,
    kind: lesson.course.isPrivate ? '私教' : '班课',
    attendees: enrolledIn(lesson).filter(({ rollCall }) => rollCall?.answer === 'present').length,
    coachTotal: lesson.coachIds.length,
  }),
});

/**
 * `valueOf` says what one lesson is worth: its units per coach, or its length, where 90 minutes
 * count 1.5.
 */
const lessonMetric = (
  key: string,
  name: string,
  unit: Unit,
  valueOf: (lesson: Lesson) => number,
): Metric => ({
  key,
  name,
  unit,
  staffType: STAFF_TYPE.coach,
  rule: '已完成的课程',
  columns: [
    { key: 'attendees', label: '到课人数', unit: 'count' },
    { key: 'coachTotal', label: '教练人数', unit: 'count' },
  ],
  // Goes through each day in each of the person's stores. Only completed lessons count, and one
  // with several coaches counts for each of them.
  sources: ({ staffId, storeIds, period }) =>
    daysOfPeriod(period)
      .flatMap((day) => storeIds.flatMap((storeId) => lessons.onDay(storeId, day)))
      .filter(({ state, coachIds }) => state === 'completed' && coachIds.includes(staffId))
      .map((lesson) => lessonSource(lesson, valueOf(lesson))),
});

/**
 * Params refer to a metric by its `key`, so renaming a key would cut existing params off from it.
 * Names can change freely.
 */
export const METRICS: readonly Metric[] = [
  {
    key: 'card_sales',
    name: '售卡净额',
    staffType: STAFF_TYPE.sales,
    unit: 'amount',
    rule: '当月收款减当月退款',
    sources: (basis) => cardSalesOf(basis).map((flow) => saleSource(flow, flow.value)),
  },
  {
    key: 'new_customer_cards',
    name: '新客办卡数',
    staffType: STAFF_TYPE.sales,
    unit: 'count',
    rule: '首次消费即办卡',
    // Refunds are skipped rather than subtracted, so a new customer's card still counts after its
    // money went back.
    sources: (basis) =>
      cardSalesOf(basis)
        .filter(({ order, value }) => order.credit.isNew && value > 0)
        .map((flow) => saleSource(flow, 1)),
  },
  lessonMetric('lesson_units', '授课课时', 'count', (lesson) => lesson.unitsPerCoach),
  lessonMetric('lesson_hours', '授课时长', 'hours', ({ startsAt, endsAt }) => (endsAt - startsAt) / HOUR),
  {
    key: 'store_takings',
    name: '门店净收款',
    staffType: STAFF_TYPE.manager,
    unit: 'amount',
    rule: '当月收款减当月退款，按日汇总',
    columns: [{ key: 'times', label: '收退款笔数', unit: 'count' }],
    sources: dailyTakingsOf,
  },
];
