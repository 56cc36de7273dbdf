/*
 * Turns the stored numbers of classes, tasks and courses into the texts, options and tints that
 * are shown. Most lookups go through labelIn, which searches an option list and leaves the
 * fallback to its caller. Minute values that no option covers are worded from their length, and
 * withCurrentOption adds such a value to a list so that it can be displayed as selected. The
 * status constants are the shared source for the text, tint and filter tables, so a new status
 * needs an entry in each.
 */
import { centsToShortInput } from '@/lib/format/money';
import { formatNumber, type Numeric } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { num, numberOrNull } from '@/lib/read/fields';
import type { LabeledOption } from '@/lib/work/kit/options';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

export type NumberOption = LabeledOption<number>;

const optionsOf = (...pairs: [number, string][]): NumberOption[] =>
  pairs.map(([value, label]) => ({ value, label }));

/**
 * Converts the value before comparing, so a number sent as text still finds its option. Undefined
 * means no match.
 */
const labelIn = (options: readonly NumberOption[], value: Numeric) =>
  options.find((option) => option.value === num(value))?.label;

export const NO_CLASS = { icon: 'people-outline', title: '班级不存在或已删除' } as const;

export const NO_COURSE = { icon: 'book-outline', title: '课程不存在或已删除' } as const;

/** Weekdays run from 1, Monday, to 7. */
export const WEEK_OPTIONS: NumberOption[] = [...'一二三四五六日'].map((name, index) => ({
  value: index + 1,
  label: `星期${name}`,
}));

/**
 * The blank at index 0 lets a weekday from 1 to 7 serve as the index directly.
 */
export const WEEK_SHORT = ['', '周一', '周二', '周三', '周四', '周五', '周六', '周日'];

/**
 * A number outside 1 to 7 gives an empty text.
 */
export const weekText = (weekday: Numeric) => labelIn(WEEK_OPTIONS, weekday) ?? '';

export const weeksText = (weekdays: readonly number[]) => joined(weekdays.map(weekText), '、');

export const CONFIRM_TIME_OPTIONS = optionsOf(
  [0, '开课时'],
  [10, '开课前10分钟'],
  [30, '开课前30分钟'],
  [60, '开课前60分钟'],
  [90, '开课前90分钟'],
  [120, '开课前2小时'],
  [240, '开课前4小时'],
  [720, '开课前12小时'],
  [1440, '开课前1天'],
  [2880, '开课前2天'],
  [10080, '开课前7天'],
);

export const BEFORE_TIME_OPTIONS = optionsOf(
  [0, '不提前'],
  [60, '提前1小时'],
  [720, '提前12小时'],
  [1440, '提前1天'],
  [2880, '提前2天'],
  [4320, '提前3天'],
  [10080, '提前7天'],
);

function lengthText(minutes: number): string {
  // Days are tried before hours, because each multiple of 1440 is also one of 60: 4320 reads as 3
  // days, not 72 hours. Zero would read as 0 days, but both option lists already name it.
  if (minutes % 1440 === 0) return `${minutes / 1440}天`;
  return minutes % 60 === 0 ? `${minutes / 60}小时` : `${formatNumber(minutes)}分钟`;
}

/**
 * The offered wording wins, so 60 stays '开课前60分钟' although lengthText would call it one hour.
 */
export const confirmTimeLabel = (minutes: Numeric) =>
  labelIn(CONFIRM_TIME_OPTIONS, minutes) ?? `开课前${lengthText(num(minutes))}`;

export const beforeTimeLabel = (minutes: Numeric) =>
  labelIn(BEFORE_TIME_OPTIONS, minutes) ?? `提前${lengthText(num(minutes))}`;

/** The web console allows values that the app does not offer; a stored one must still show as chosen. */
export function withCurrentOption(
  options: readonly NumberOption[],
  value: number | null,
  labelOf: (value: number) => string,
): readonly NumberOption[] {
  // With nothing chosen, or a value already offered, the same array comes back unchanged.
  if (value === null || options.some((option) => option.value === value)) return options;
  // The spread makes a new array, so the sort does not reorder the shared constant. A stored 45
  // lands between 30 and 60.
  return [...options, { value, label: labelOf(value) }].sort((a, b) => a.value - b.value);
}

export const OPEN_MODE = { manual: 1, auto: 2 } as const;

export const OPEN_MODE_OPTIONS = optionsOf([OPEN_MODE.auto, '自动'], [OPEN_MODE.manual, '手动']);

/**
 * Any value other than 2, also a missing one, reads as manual.
 */
export const openModeText = (mode: Numeric) => (num(mode) === OPEN_MODE.auto ? '自动' : '手动');

export const CLASS_STATUS = { enabled: 1, stopped: 2, deleted: -1 } as const;

/** A subscription's `enrollMode`. With any other, the member confirms each lesson. */
export const ENROLLS_AUTOMATICALLY = 1;

export const TASK_STATUS = { wait: 1, created: 2, locked: 3, cancelled: 4, error: 5, warning: 6 } as const;

/**
 * Short names for the computed keys and lists below.
 */
const { wait, created, locked, cancelled, error, warning } = TASK_STATUS;

export const TASK_TEXT: Record<number, string> = {
  [wait]: '等待创建',
  [created]: '已创建待加学员',
  [locked]: '已锁定',
  [cancelled]: '已取消',
  [error]: '错误',
  [warning]: '警告',
};

/**
 * This is the order of the chips, not of the numbers: cancelled, 4, stands after error and
 * warning.
 */
export const TASK_STATUS_FILTERS: NumberOption[] = [wait, created, locked, error, warning, cancelled].map(
  (value) => ({ value, label: TASK_TEXT[value] ?? '' }),
);

const TASK_TINT: Record<number, string> = {
  [wait]: STATUS_TINT.pending,
  [cancelled]: STATUS_TINT.canceled,
  [error]: STATUS_TINT.failed,
  [warning]: STATUS_TINT.failed,
};

/**
 * Created and locked have no tint of their own and take the done one. An unknown status takes it
 * as well, with a text that says it is unknown.
 */
export const taskPill = (status: number): StatusPill => ({
  text: TASK_TEXT[status] ?? '未知状态',
  tint: TASK_TINT[status] ?? STATUS_TINT.done,
});

export const COURSE_STATE = { normal: 1, stop: 2, deleted: -1 } as const;

export const DEFAULT_COURSE_STATE = COURSE_STATE.normal;

export const COURSE_STATE_TEXT: Record<number, string> = {
  [COURSE_STATE.normal]: '正常',
  [COURSE_STATE.stop]: '停开',
  [COURSE_STATE.deleted]: '删除',
};

export const COURSE_STATE_TINT: Record<number, string> = {
  [COURSE_STATE.normal]: STATUS_TINT.done,
  [COURSE_STATE.stop]: STATUS_TINT.failed,
  [COURSE_STATE.deleted]: STATUS_TINT.canceled,
};

export const courseStateText = (state: Numeric) => COURSE_STATE_TEXT[num(state)] ?? '未知';

/**
 * The states come in the order in which COURSE_STATE declares them, and null stands for no filter.
 */
export const COURSE_STATE_FILTERS: { value: number | null; label: string }[] = [
  ...Object.values(COURSE_STATE).map((value) => ({ value, label: courseStateText(value) })),
  { value: null, label: '全部状态' },
];

export const COURSE_MINUTE_OPTIONS = optionsOf(
  [30, '30分钟'],
  [45, '45分钟'],
  [60, '1小时'],
  [90, '1.5小时'],
  [120, '2小时'],
  [150, '2.5小时'],
);

/**
 * A length that is not offered is shown in plain minutes, for example 75 as '75分钟'.
 */
export const courseMinuteLabel = (minutes: Numeric) =>
  labelIn(COURSE_MINUTE_OPTIONS, minutes) ?? `${num(minutes)}分钟`;

export const courseTypeText = (isPrivate: boolean) => (isPrivate ? '私教' : '团课');

/**
 * A missing price counts as 0, whereas one that cannot be read as a number gives an empty text.
 */
export function priceYuan(value: Numeric): string {
  const cents = numberOrNull(value ?? 0);
  return cents === null ? '' : centsToShortInput(cents);
}

/**
 * Here an unreadable price shows as 0, so the line does not end up without an amount.
 */
export const priceLine = (label: string, cents: Numeric) => `${label}：${priceYuan(cents) || '0'}元`;

/** Takes an entry for each of a course's stores, also for those whose name is not known. */
export function courseStoresText(names: readonly (string | undefined)[]): string {
  if (names.length === 0) return '未选择（不在任何门店展示）';
  // If no name is known the joined text is empty, and the number of stores is shown instead.
  return joined(names, '、') || `${formatNumber(names.length)} 家门店`;
}
