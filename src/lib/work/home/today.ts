// The day's work of an advisor and of finance, and one's place in the ranking. Money is in cents.
import { num, numberOrNull, record, records, text, type Raw } from '@/lib/read/fields';

export type FinanceDayWork = ReturnType<typeof parseFinanceToday>;

export const parseFinanceToday = (raw: Raw) => ({
  date: text(raw.date),
  items: records(raw.items).map((item) => ({
    key: text(item.key),
    label: text(item.label),
    count: num(item.count),
    amount: num(item.amount),
    hint: text(item.hint),
  })),
});

export type SalesTodayRow = ReturnType<typeof parseRow>;

const parseRow = (raw: Raw) => ({
  id: num(raw.id),
  title: text(raw.title),
  detail: text(raw.detail),
  stadiumId: numberOrNull(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
  amount: numberOrNull(raw.amount),
  /** Places still open. */
  count: numberOrNull(raw.count),
  shareUrl: text(raw.shareUrl),
  /** In the section `sales`: new, renewal, other_card, other_business or refund. */
  saleKind: text(raw.saleKind),
});

export type SalesTodaySection = ReturnType<typeof parseSection>;

const parseSection = (raw: Raw) => ({
  key: text(raw.key),
  label: text(raw.label),
  /** A count, or cents in the section `sales`; null when the figure is not offered. */
  value: numberOrNull(raw.value),
  unit: text(raw.unit),
  description: text(raw.description),
  rows: records(raw.rows).map(parseRow),
});

export type SalesMonthlyTarget = ReturnType<typeof parseMonthlyTarget>;

const parseMonthlyTarget = (raw: Raw) => ({
  id: num(raw.id),
  stadiumName: text(raw.stadiumName),
  targetAmount: num(raw.targetAmount),
  /** Null until it has been computed. */
  completedAmount: numberOrNull(raw.completedAmount),
});

export type SalesToday = ReturnType<typeof parseSalesToday>;

export const parseSalesToday = (raw: Raw) => ({
  date: text(raw.date),
  sections: records(raw.sections).map(parseSection),
  /** Null from an older backend, which knows no targets. */
  monthlyTargets: raw.monthlyTargets == null ? null : records(raw.monthlyTargets).map(parseMonthlyTarget),
});

const parseRankedRole = (raw: Raw) => ({
  /** "sales" or "coach". */
  role: text(raw.role),
  score: num(raw.score),
  rank: num(raw.rank),
  total: num(raw.total),
  parts: records(raw.parts).map((part) => ({
    key: text(part.key),
    label: text(part.label),
    /** Percent. */
    weight: num(part.weight),
    value: numberOrNull(part.value),
    points: num(part.points),
  })),
});

export type PerformanceRanking = ReturnType<typeof parsePerformanceRanking>;

export const parsePerformanceRanking = (raw: Raw) => ({
  mine: { roles: records(record(raw.mine).roles).map(parseRankedRole) },
});
