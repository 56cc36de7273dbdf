// Each report's reply as a `ReportTable`. An absent reply gives one without rows.
import { sumOf } from '@/lib/format/number';
import { firstNumber, isRecord, num, record, records, text, type Raw } from '@/lib/read/fields';
import { paymentChannelLabel } from '@/lib/work/finance/labels';

import { REPORT_METRICS, type ReportMetric } from './metrics';
import { valuesOf, type ReportRow, type ReportTable, type ReportValues } from './table';

type Lookup = ReadonlyMap<number, string>;

interface ReportNames {
  staff: Lookup;
  stadium: Lookup;
}

type Heading = Pick<ReportRow, 'key' | 'name'>;

/** The list of the reply that belongs to a dimension, and the heading of each of its rows. */
type Grouping = [list: string, heading: (raw: Raw, position: number) => Heading];

const keysOf = (metrics: readonly ReportMetric[]) => metrics.map(({ key }) => key);

const numbersIn = (raw: Raw, keys: readonly string[]) => valuesOf(keys, (key) => num(raw[key]));

const columnTotal = (rows: ReportRow[], key: string) => sumOf(rows, ({ values }) => values[key] ?? 0);

const rowsIn = (reply: unknown, [list, heading]: Grouping, read: (raw: Raw) => ReportValues): ReportRow[] =>
  records(record(reply)[list]).map((raw, position) => ({ ...heading(raw, position), values: read(raw) }));

const nameIn = (lookup: Lookup, id: unknown, nobody: string) =>
  num(id) > 0 ? (lookup.get(num(id)) ?? `#${num(id)}`) : nobody;

const stadiumName = (lookup: Lookup, id: unknown) => nameIn(lookup, id, '未分配门店');

const staffName = (lookup: Lookup, id: unknown) => nameIn(lookup, id, '自助 / 未分配');

const byStore = (list: string, lookup: Lookup): Grouping => [
  list,
  ({ stadiumId }) => ({ key: text(stadiumId, '0'), name: stadiumName(lookup, stadiumId) }),
];

const byText = (list: string, field: string, unnamed = ''): Grouping => [
  list,
  (raw) => ({ key: text(raw[field]), name: text(raw[field]) || unnamed }),
];

const byId = (list: string, idField: string, nameField: string, unnamed: string): Grouping => [
  list,
  (raw, position) => ({ key: text(raw[idField], `none-${position}`), name: text(raw[nameField]) || unnamed }),
];

function mergeByName(rows: ReportRow[]): ReportRow[] {
  const merged = new Map<string, ReportRow>();
  for (const row of rows) {
    const first = merged.get(row.name) ?? { ...row, values: {} };
    for (const [key, value] of Object.entries(row.values)) {
      first.values[key] = (first.values[key] ?? 0) + value;
    }
    merged.set(row.name, first);
  }
  return [...merged.values()];
}

export function cardSalesTable(reply: unknown, dim: string, names: ReportNames): ReportTable {
  const keys = keysOf(REPORT_METRICS.card);
  function fallbackName(value: unknown): string {
    if (dim === 'advisor' || dim === 'coach') return staffName(names.staff, value);
    return dim === 'stadium' ? stadiumName(names.stadium, value) : text(value);
  }
  const heading = (raw: Raw) => ({ key: text(raw.dim), name: text(raw.name) || fallbackName(raw.dim) });
  const rows = rowsIn(reply, ['rows', heading], (raw) => numbersIn(raw, keys));
  return { rows, totals: valuesOf(keys, (key) => columnTotal(rows, key)) };
}

const COACH_LISTS: Record<string, string> = { coach: 'byCoach', stadium: 'byStadium', course: 'byCourse' };

const coachValues = (raw: Raw) => numbersIn(raw, keysOf(REPORT_METRICS.coach));

/** Adding up rates and prices makes no sense, so these are computed for the total. */
function coachTotals(rows: ReportRow[]): ReportValues {
  const sums = valuesOf(keysOf(REPORT_METRICS.coach), (key) => columnTotal(rows, key));
  const revenuePer = (count = 0) => (count ? Math.round(columnTotal(rows, 'revenue') / count) : 0);
  const taught = rows.filter(({ values }) => values.sessions);
  const meanRate = taught.length > 0 ? columnTotal(taught, 'attendanceRate') / taught.length : 0;
  return {
    ...sums,
    // Fifteen digits drop the rounding error, which would turn 58.01 into 58.
    attendanceRate: Math.floor(Number((meanRate * 100).toPrecision(15))) / 100,
    perCustomerPrice: revenuePer(sums.attendees),
    perSessionPrice: revenuePer(sums.sessions),
  };
}

/** Prefers the older form of the figures, under `legacy`, where the server still sends it. */
export function coachTable(reply: unknown, dim: string): ReportTable {
  const list = COACH_LISTS[dim] ?? 'byDay';
  const legacy = record(record(reply).legacy);
  const isLegacy = dim in COACH_LISTS && Array.isArray(legacy[list]);
  const grouping: Grouping =
    dim === 'coach'
      ? byId(list, 'coachId', 'coachName', '未分配')
      : [list, ({ id, name }, position) => ({ key: text(id, `${position}`), name: text(name) || '未分配' })];
  const rows = rowsIn(isLegacy ? legacy : reply, grouping, coachValues);
  const sent = record(legacy.totals)[list];
  return { rows, totals: isLegacy && isRecord(sent) ? coachValues(sent) : coachTotals(rows) };
}

// prettier-ignore
const SPLIT_KEYS = [
  'memberAmount', 'guestAmount', 'amount', 'memberTimes', 'guestTimes', 'count', 'memberLessons', 'guestLessons', 'lessons',
];

const splitValues = (raw: Raw): ReportValues => ({
  ...numbersIn(raw, SPLIT_KEYS),
  memberUnits: firstNumber(raw.memberUnits, raw.memberLessons, raw.memberTimes),
  guestUnits: firstNumber(raw.guestUnits, raw.guestLessons, raw.guestTimes),
  units: firstNumber(raw.units, raw.lessons, raw.count),
});

export function orderTypeTable(reply: unknown, dim: string, stadiums: Lookup): ReportTable {
  const groupings: Record<string, Grouping> = {
    stadium: byStore('byStadium', stadiums),
    paymentStadium: byStore('byPaymentStadium', stadiums),
    day: byText('byDate', 'date'),
    month: byText('byMonth', 'month'),
    course: byText('byCourse', 'courseName', '未分类'),
    coach: byId('byCoach', 'coachId', 'coachName', '未分配教练'),
    advisor: byId('byAdvisor', 'advisorId', 'advisorName', '未分配销售'),
    payment: [
      'byPayment',
      (raw, position) => ({
        key: text(raw.key, `${text(raw.paymentTypeId, 'p')}-${position}`),
        name: paymentChannelLabel(text(raw.paymentTypeName) || text(raw.provider), '未支付'),
      }),
    ],
  };
  const rows = groupings[dim] ? rowsIn(reply, groupings[dim], splitValues) : [];
  return {
    rows: dim === 'course' || dim === 'payment' ? mergeByName(rows) : rows,
    totals: splitValues(record(record(reply).total)),
  };
}

export function generalTable(reply: unknown, dim: string, names: ReportNames): ReportTable {
  const groupings: Record<string, Grouping> = {
    stadium: byStore('byStadium', names.stadium),
    paymentStadium: byStore('byPaymentStadium', names.stadium),
    advisor: [
      'byAdvisor',
      ({ advisorId }) => ({ key: text(advisorId, '0'), name: staffName(names.staff, advisorId) }),
    ],
    month: byText('byMonth', 'month'),
    course: byText('byCourse', 'courseName'),
    payment: [
      'byPayment',
      ({ key, paymentTypeName }, position) => ({
        key: text(key, `${text(paymentTypeName)}-${position}`),
        name: text(paymentTypeName),
      }),
    ],
    category: byId('byCategory', 'generalTypeId', 'categoryName', '未分类'),
  };
  const read = (raw: Raw) => numbersIn(raw, keysOf(REPORT_METRICS.general));
  return {
    rows: rowsIn(reply, groupings[dim] ?? byText('byDate', 'date'), read),
    totals: read(record(record(reply).total)),
  };
}

/** For a reply that the server has grouped already. */
export function keyedTable(reply: unknown, metrics: readonly ReportMetric[]): ReportTable {
  const keys = keysOf(metrics);
  const heading = ({ id, name }: Raw) => ({ key: text(id), name: text(name, text(id)) });
  const rows = rowsIn(reply, ['rows', heading], (raw) => numbersIn(raw, keys));
  const sent = record(record(reply).totals);
  return { rows, totals: valuesOf(keys, (key) => num(sent[key] ?? columnTotal(rows, key))) };
}

/** With `keep`, a row of zeros is shown only if its key is in it. */
export function advisorTable(
  reply: unknown,
  metrics: readonly ReportMetric[],
  keep?: ReadonlySet<string>,
): ReportTable {
  const { rows, totals } = keyedTable(reply, metrics);
  const stays = ({ key, values }: ReportRow) => !keep || keep.has(key) || Object.values(values).some(Boolean);
  return { rows: rows.filter(stays), totals };
}
