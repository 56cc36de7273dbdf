// The texts and figures around each report's table.
import type { ReportKind } from '@/lib/work/core/financeRights';

import { countsLessons, formatMetric, type MetricKind, type ReportMetric } from './metrics';
import type { ReportValues } from './table';

/** One of a table's totals; money unless it names a kind. */
type Total = [label: string, key: string, kind?: MetricKind];

interface ReportDescription {
  title: string;
  /** The main figure, then those beside it. */
  summary?: (metrics: readonly ReportMetric[]) => Total[];
  note?: string;
  totalFirst?: boolean;
}

export interface SummaryItem {
  label: string;
  value: string;
}

export const UNKNOWN_FIGURE = '—';

const visitsSummary = (): Total[] => [
  ['会员消费', 'memberAmount'],
  ['零售消费', 'guestAmount'],
  ['累计消费', 'amount'],
  ['销售次数', 'units', 'number'],
];

export const REPORTS: Record<ReportKind, ReportDescription> = {
  card: {
    title: '会员报表',
    summary: () => [
      ['销售额', 'totalAmount'],
      ['续费销售额', 'renewAmount'],
      ['新客销售额', 'newAmount'],
      ['销售次数', 'totalCount', 'count'],
    ],
  },
  coach: {
    title: '教练课时统计',
    summary: () => [
      ['消课总产值', 'revenue'],
      ['课时获得', 'coachHours', 'number'],
      ['课消累计', 'consumeCount', 'number'],
      ['累计人次', 'attendees', 'number'],
    ],
    note: '只统计已签到的学员。一节课有几位教练，人次、课消、产值就平均分成几份，课时、时长、次数每位教练各记一整份（没挂教练的课不计）；客座率按排课报名人数与容量计算；产值 = 现金实付 + 卡抵扣价值。合计行的客座率是各行客座率的平均。',
  },
  edu: {
    title: '教学确消',
    summary: (metrics) => [
      ['累计消费', 'amount'],
      ['零售消费', 'guestAmount'],
      ['会员消费', 'memberAmount'],
      [countsLessons(metrics) ? '累计课时' : '累计次数', 'units', 'number'],
    ],
    note: '按上课日期统计。会员消费是用会员卡抵扣的部分，散客消费是现金零售。课时是消掉的课时数：用卡的按实际扣的课时，现金零售按这节课的课时消耗。',
  },
  space: {
    title: '场租统计',
    summary: visitsSummary,
    note: '按场地使用日期统计。会员消费是用会员卡抵扣的部分，散客消费是现金零售。次数按订了几个场地时段计，一张订单订 2 个时段算 2 次。',
  },
  play: {
    title: '约球统计',
    summary: visitsSummary,
    note: '按约球活动日期统计。会员消费是用会员卡抵扣的部分，散客消费是现金零售。次数按报名订单计。',
  },
  general: { title: '其他收款统计' },
  advisor: { title: '销售统计', totalFirst: true },
  pending: {
    title: '待确认收入',
    summary: () => [
      ['累计培训待使用', 'eduWaitAmount'],
      ['累计培训已过期', 'eduExpiredAmount'],
      ['累计待使用', 'totalWaitAmount'],
      ['累计过期', 'totalExpiredAmount'],
    ],
    note: '只统计还有余额的有效卡和已过期卡，金额是卡里还没用掉的部分。卡状态不选就是这两种都算；选了别的状态没有数。',
  },
};

/** `totals` is null for a report that could not be read, whose figures are not zero. */
export const summaryItems = (
  { summary }: ReportDescription,
  metrics: readonly ReportMetric[],
  totals: ReportValues | null,
): SummaryItem[] =>
  (summary?.(metrics) ?? []).map(([label, key, kind = 'money']) => ({
    label,
    value: totals ? formatMetric(totals[key], kind) : UNKNOWN_FIGURE,
  }));
