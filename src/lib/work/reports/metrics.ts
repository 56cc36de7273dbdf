/*
 * Defines which figures each kind of report shows and how a raw figure becomes text.
 * REPORT_METRICS holds the lists, built by small helpers that set a metric's key, label, unit and
 * sorting. orderTypeMetrics picks a list after looking at the reply, and formatMetric writes a
 * value according to its metric's kind.
 */
import { formatNumber } from '@/lib/format/number';
import { isRecord, num, record } from '@/lib/read/fields';
import type { ReportKind } from '@/lib/work/core/financeRights';
import { centsWithUnit } from '@/lib/work/kit/money';

/** Money is held in cents, hours in minutes, a percentage from 0 to 100. */
export type MetricKind = 'money' | 'count' | 'number' | 'hours' | 'percent';

/** One figure of a report; `key` is its field in the server's rows. */
export interface ReportMetric {
  key: string;
  label: string;
  kind: MetricKind;
  /** Its lines are shown largest first. */
  sortDesc?: boolean;
}

export type OrderTypeKind = 'edu' | 'space' | 'play';

const plain = (key: string, label: string, kind: MetricKind): ReportMetric => ({ key, label, kind });

/**
 * Kind defaults to money because the sales, refund and pending lists consist of amounts; pass it
 * for anything else.
 */
const ranked = (key: string, label: string, kind: MetricKind = 'money'): ReportMetric => ({
  ...plain(key, label, kind),
  sortDesc: true,
});

/**
 * The unit word goes into labels only, so the keys stay the same for lessons and visits.
 * countsLessons depends on the last label built here.
 */
const consumptionIn = (unit: '课时' | '次数') => [
  ranked('memberAmount', '会员消费'),
  ranked('guestAmount', '散客消费'),
  ranked('amount', '总消费'),
  plain('memberUnits', `会员${unit}`, 'number'),
  plain('guestUnits', `散客${unit}`, 'number'),
  ranked('units', `总${unit}`, 'number'),
];

/**
 * The group is the prefix of the server's keys: "edu" gives eduNewAmount, eduRenewAmount and
 * eduAmount. allLabel replaces the third label only.
 */
const salesOf = (group: string, word: string, allLabel = `${word}金额`) => [
  ranked(`${group}NewAmount`, `${word}新客金额`),
  ranked(`${group}RenewAmount`, `${word}续费金额`),
  ranked(`${group}Amount`, allLabel),
];

export const REPORT_METRICS: Record<ReportKind, readonly ReportMetric[]> = {
  card: [
    ranked('totalAmount', '累积金额'),
    ranked('newAmount', '新客金额'),
    ranked('renewAmount', '续费金额'),
    ranked('totalCount', '累积次数', 'count'),
    plain('newCount', '新客次数', 'count'),
    plain('renewCount', '续费次数', 'count'),
  ],
  coach: [
    ranked('coachHours', '课时获得', 'number'),
    ranked('durationMin', '上课时长', 'hours'),
    ranked('sessions', '上课次数', 'count'),
    ranked('attendanceRate', '客座率', 'percent'),
    plain('perCustomerPrice', '客单价', 'money'),
    plain('perSessionPrice', '课单价', 'money'),
    plain('revenue', '产值', 'money'),
    plain('attendees', '累计人次', 'number'),
    plain('consumeCount', '课消累计', 'number'),
  ],
  edu: consumptionIn('课时'),
  space: consumptionIn('次数'),
  play: consumptionIn('次数'),
  general: [ranked('amount', '金额'), ranked('count', '次数', 'count')],
  advisor: [
    ...salesOf('edu', '培训会员'),
    ...salesOf('space', '场地会员'),
    ...salesOf('play', '约球会员'),
    ...salesOf('common', '通用卡', '通用卡会员金额'),
    ranked('newAmount', '新客会员金额'),
    ranked('renewAmount', '续费会员金额'),
    ranked('memberAmount', '会员卡金额'),
    ranked('eduRetailAmount', '培训零售金额'),
    ranked('spaceRetailAmount', '场地零售金额'),
    ranked('playRetailAmount', '约球零售金额'),
    ranked('generalAmount', '通用收款金额'),
    ranked('eduRefundAmount', '培训会员退款金额'),
    ranked('spaceRefundAmount', '场地会员退款金额'),
    ranked('playRefundAmount', '约球会员退款金额'),
    ranked('eduRetailRefundAmount', '培训零售退款金额'),
    ranked('spaceRetailRefundAmount', '场地零售退款金额'),
    ranked('playRetailRefundAmount', '约球零售退款金额'),
    ranked('generalRefundAmount', '通用收款退款金额'),
    ranked('commonRefundAmount', '通用会员卡退款金额'),
  ],
  pending: [
    ranked('eduWaitAmount', '培训待使用'),
    ranked('eduExpiredAmount', '培训已过期'),
    ranked('spaceWaitAmount', '场地待使用'),
    ranked('spaceExpiredAmount', '场地已过期'),
    ranked('playWaitAmount', '约球待使用'),
    ranked('playExpiredAmount', '约球已过期'),
    ranked('commonWaitAmount', '通用卡待使用'),
    ranked('commonExpiredAmount', '通用卡已过期'),
    ranked('totalWaitAmount', '累计待使用'),
    ranked('totalExpiredAmount', '累计过期'),
  ],
};

/** The teaching report of a server that counts no lesson hours has the courts' columns, which count visits. */
export function orderTypeMetrics(kind: OrderTypeKind, reply: unknown): readonly ReportMetric[] {
  // Presence decides, not value: a total of { lessons: 0 } still counts lessons, while { count: 3
  // } switches teaching to the columns of "space". Without a total object, as for a null reply,
  // the teaching columns stay.
  const { total } = record(reply);
  const countsVisits = isRecord(total) && !('units' in total) && !('lessons' in total);
  return REPORT_METRICS[kind === 'edu' && countsVisits ? 'space' : kind];
}

/**
 * Recognises the lists by their label text, so a new wording in consumptionIn has to be repeated
 * here.
 */
export const countsLessons = (metrics: readonly ReportMetric[]) =>
  metrics.some(({ label }) => label === '总课时');

export function formatMetric(value: unknown, kind: MetricKind): string {
  // Text that is no number, such as "many", and undefined both count as 0, so a figure is shown in
  // either case.
  const number = num(value);
  switch (kind) {
    case 'money':
      // Averages can hold fractions of a cent, which are rounded first: 149.5 becomes 150 and
      // reads 1.50元.
      return centsWithUnit(Math.round(number));
    case 'hours':
      // 90 minutes read 1.5小时.
      return `${formatNumber(number / 60)}小时`;
    case 'percent':
      // The value is a percentage already and is not multiplied: 33.336 reads 33.34%.
      return `${formatNumber(number)}%`;
    case 'number':
      return formatNumber(number);
    case 'count':
      // Whole numbers only, so 12.6 reads 13; the kind "number" keeps its decimals.
      return formatNumber(Math.round(number));
  }
}
