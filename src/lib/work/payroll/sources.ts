// The business records behind one value of a calculation.

import { formatNumber, type Numeric } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { nestedName, optionalFlag, records, strictFlag, text, type Raw } from '@/lib/read/fields';
import { humanDateTime } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';

import { numberOrText } from './parse';

export interface SalarySourceReport {
  frozenValue: Numeric;
  liveValue: Numeric;
  unit: string;
  consistent?: boolean;
  note: string;
  groups: SalarySourceGroup[];
}

export interface SalarySourceGroup {
  title: string;
  summary: string;
  rows: SalarySourceRow[];
}

/** A lesson, a day or an order, in up to three lines beside what it counts for. */
export interface SalarySourceRow {
  when: string;
  what: string;
  particulars: string;
  value: string;
}

interface SalarySourceColumn {
  key: string;
  label: string;
  unit: string;
}

/**
 * Columns come from the reply, but only these keys are displayed; any other is dropped even when
 * it has a label and a value.
 */
const SHOWN_COLUMNS = ['attendees', 'coachTotal', 'times', 'amount'];

/**
 * Shown only when the report is supported and its scope is marked as "current".
 */
const SCOPE_NOTICE = '这条工资记录没有保存当时的门店范围，明细按员工现在的薪酬门店取数。';

/**
 * The order of the checks counts: blanks go first, so that zero still reads as a value, ¥0.00 for
 * an amount. A number with another unit, such as "count", is grouped as 1,250, while one without a
 * unit stays 1250.
 */
export function sourceValueText(value: Numeric, unit?: string): string {
  if (value == null || value === '') return '—';
  if (unit === 'amount') return formatCents(value);
  // The "T" is required, so a bare date such as 2024-05-31 is not treated as a time.
  if (typeof value === 'string' && /^\d{4}-\d{2}-\d{2}T/.test(value)) return humanDateTime(value);
  if (unit === 'hours') return `${formatNumber(value)} 小时`;
  return unit && typeof value === 'number' ? formatNumber(value) : String(value);
}

const valueText = (value: unknown, unit?: string) => sourceValueText(numberOrText(value), unit);

const line = (...values: unknown[]) => joined(values.map((value) => text(value)));

/**
 * Zero passes the null check, so a lesson nobody attended says so instead of losing the entry.
 */
const datedLines = (raw: Raw, columns: SalarySourceColumn[]) => ({
  when: joined([text(raw.date), text(raw.time)], ' '),
  what: line(raw.stadium, raw.course, raw.kind),
  particulars: joined(
    columns
      .filter(({ key }) => SHOWN_COLUMNS.includes(key) && raw[key] != null)
      .map(({ key, label, unit }) => `${label} ${valueText(raw[key], unit)}`),
  ),
});

function recordLines(raw: Raw) {
  // Without an order number this is an empty string, which adds nothing to the line. With one, a
  // missing amount still shows as a dash: "订单 A1 —".
  const order = text(raw.orderNo) && `订单 ${text(raw.orderNo)} ${valueText(raw.orderAmount, 'amount')}`;
  return {
    when: valueText(raw.createdAt),
    what: line(raw.stadium, raw.customer, raw.phone),
    particulars: line(raw.course, raw.coach, raw.status, raw.converted, order),
  };
}

/**
 * Rows take the group's unit for their value, while each column carries its own unit for the
 * particulars.
 */
function parseGroup(raw: Raw): SalarySourceGroup {
  const unit = text(raw.unit);
  const metricName = text(raw.metricName);
  const ownerName = text(raw.ownerName);
  const columns = records(raw.columns).map((column) => ({
    key: text(column.key),
    label: text(column.label),
    unit: text(column.unit),
  }));
  // The presence of the `date` key chooses the layout, not its value, so a row whose date is null
  // still reads as dated.
  const rows = records(raw.rows).map((row) => ({
    ...('date' in row ? datedLines(row, columns) : recordLines(row)),
    value: valueText(row.value, unit),
  }));
  // A missing list means that all stores were counted. An empty list names none and leaves the
  // summary without a store.
  const stores = Array.isArray(raw.stadiums) ? joined(raw.stadiums.map(nestedName), '、') : '全部门店';
  // The count is that of the rows received, while the total is taken from the reply and not added
  // up here.
  const count = `共 ${formatNumber(rows.length)} 条 · 合计 ${valueText(raw.total, unit)}`;
  return {
    title: ownerName === metricName ? metricName : line(ownerName, metricName),
    summary: line(raw.roleLabel, stores, raw.filterText, count),
    rows,
  };
}

export function parseSourceReport(raw: Raw): SalarySourceReport {
  // Kept raw at first, because the first group's unit also serves as the report's unit when the
  // report has none.
  const groups = records(raw.groups);
  const byCurrentStores = raw.scopeSource === 'current' && strictFlag(raw.supported);
  return {
    frozenValue: numberOrText(raw.frozenValue),
    liveValue: numberOrText(raw.liveValue),
    unit: text(raw.unit) || text(groups[0]?.unit),
    consistent: optionalFlag(raw.consistent),
    note: joined([text(raw.note), byCurrentStores ? SCOPE_NOTICE : ''], ' '),
    groups: groups.map(parseGroup),
  };
}
