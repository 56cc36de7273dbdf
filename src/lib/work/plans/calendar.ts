// The week calendar: its days, its rows, and where each plan stands.
import { minToHHMM } from '@/lib/format/time';
import { colors } from '@/lib/theme/tokens';
import type { Portal } from '@/lib/workSession/workspaces';

import { planFilterKeys, type PlanFilterKey } from './listRules';
import { PLAN_STATUS, type TeachingPlan } from './types';

/**
 * Minutes of the day: 06:00 to 22:00 in half-hour steps, which makes 32 rows. `calendarBounds` may
 * widen this span but never narrows it.
 */
export const CALENDAR_START = 360;
export const CALENDAR_END = 1320;
export const CALENDAR_STEP = 30;

const DAY_MINUTES = 1440;
/**
 * Sunday comes first to match `getUTCDay`, which answers 0 for it.
 */
const WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'];

/**
 * Partial, so a status that is not listed gives undefined and the caller needs a colour to fall
 * back on.
 */
export const CALENDAR_STATUS_COLOR: Partial<Record<number, string>> = {
  [PLAN_STATUS.open]: colors.primary,
  [PLAN_STATUS.inClass]: colors.amber,
  [PLAN_STATUS.completed]: colors.teal,
  [PLAN_STATUS.cancelled]: colors.inkDisabled,
};

export type Week = [monday: string, sunday: string];

type Span = Pick<TeachingPlan, 'startMin' | 'endMin'>;

/** `top` and `height` are rows. */
export interface PlanBlock<Plan = TeachingPlan> {
  lesson: Plan;
  top: number;
  height: number;
  lane: number;
  /** Of the plans that overlap it, directly or through others. */
  lanes: number;
}

export const CALENDAR_FILTER_KEYS: Record<Portal, PlanFilterKey[]> = {
  store: planFilterKeys('store'),
  hq: planFilterKeys('hq'),
  sales: ['courseId'],
  coach: ['courseId'],
};

// Counted in UTC, where every day has 24 hours.
const utcDay = (date: string) => new Date(`${date.slice(0, 10)}T00:00:00Z`);

/**
 * `setUTCDate` carries over months and years: one day after 2025-03-31 is 2025-04-01, and negative
 * days work the same way.
 */
export function shiftDate(date: string, days: number): string {
  const day = utcDay(date);
  day.setUTCDate(day.getUTCDate() + days);
  return day.toISOString().slice(0, 10);
}

/**
 * Sunday's 0 is turned into 7 so that it closes the week. For Sunday 2025-03-09 the shifts are -6
 * and 0, which gives 2025-03-03 to 2025-03-09.
 */
export function weekRange(date: string): Week {
  const weekday = utcDay(date).getUTCDay() || 7;
  return [shiftDate(date, 1 - weekday), shiftDate(date, 7 - weekday)];
}

export const shiftWeek = (date: string, weeks: number) => weekRange(shiftDate(date, 7 * weeks));

export const nextWeekText = (date: string) => shiftWeek(date, 1).join(' 至 ');

export const withoutYear = (date: string) => date.slice(5);

/**
 * `WEEKDAYS` only supplies the seven steps here. `index` counts from Monday, so the name is looked
 * up again from the date itself.
 */
export const weekDays = (monday: string) =>
  WEEKDAYS.map((_, index) => {
    const date = shiftDate(monday, index);
    return { date, week: WEEKDAYS[utcDay(date).getUTCDay()] ?? '', label: withoutYear(date) };
  });

/** Beside the store chip there is no room for the year, so the current year is left out. */
export function weekLabel([monday, sunday]: Week, today: string, isNarrow: boolean): string {
  // Both ends must lie in this year. The week 2024-12-30 to 2025-01-05 keeps its year even on a
  // narrow screen.
  const isThisYear = [monday, sunday].every((date) => date.startsWith(today.slice(0, 4)));
  return `${isNarrow && isThisYear ? withoutYear(monday) : monday} ~ ${withoutYear(sunday)}`;
}

const isTimed = ({ startMin, endMin }: Span) => Number.isFinite(startMin) && Number.isFinite(endMin);

/**
 * Rounds outwards to whole hours and stays within the day: a plan from 05:40 to 22:30 widens the
 * span to 05:00–23:00. Without plans the default span remains.
 */
export const calendarBounds = (plans: readonly Span[]) =>
  plans.filter(isTimed).reduce<Span>(
    (bounds, { startMin, endMin }) => ({
      startMin: Math.min(bounds.startMin, Math.floor(Math.max(0, startMin) / 60) * 60),
      endMin: Math.max(bounds.endMin, Math.ceil(Math.min(DAY_MINUTES, endMin) / 60) * 60),
    }),
    { startMin: CALENDAR_START, endMin: CALENDAR_END },
  );

export const timeAxis = ({ startMin, endMin }: Span) =>
  Array.from({ length: Math.ceil((endMin - startMin) / CALENDAR_STEP) }, (_, row) => {
    const min = startMin + row * CALENDAR_STEP;
    return { min, label: min % 60 === 0 ? minToHHMM(min) : '' };
  });

/**
 * Gives each plan the first lane that is free at its start. With 10:00–11:00, 10:30–11:30 and
 * 11:00–12:00, the third returns to lane 0, and all three get `lanes` 2. Plans without a positive
 * length are dropped. The sort by start is essential, since a lane is judged by its last end
 * alone.
 */
export function layoutDay<Plan extends Span & { id: number }>(
  plans: readonly Plan[],
  bounds: Span,
): PlanBlock<Plan>[] {
  const sorted = plans
    .filter((plan) => isTimed(plan) && plan.endMin > plan.startMin)
    .sort((a, b) => a.startMin - b.startMin || a.endMin - b.endMin || a.id - b.id);

  // The plans of one overlap group share one list of lane ends, which has its final length only at the end.
  let laneEnds: number[] = [];
  const placed = sorted.map((lesson) => {
    // Starts a new array instead of emptying the old one, which the plans placed before still
    // refer to. An end equal to the next start is no overlap.
    if (laneEnds.every((end) => end <= lesson.startMin)) laneEnds = [];
    const free = laneEnds.findIndex((end) => end <= lesson.startMin);
    const lane = free < 0 ? laneEnds.length : free;
    laneEnds[lane] = lesson.endMin;
    return { lesson, lane, group: laneEnds };
  });

  return placed.map(({ lesson, lane, group }) => {
    // Cuts off what lies outside the bounds. The height is at least one row, so a 15-minute plan
    // does not shrink to half of one.
    const start = Math.max(bounds.startMin, lesson.startMin);
    return {
      lesson,
      top: (start - bounds.startMin) / CALENDAR_STEP,
      height: Math.max(1, (Math.min(bounds.endMin, lesson.endMin) - start) / CALENDAR_STEP),
      lane,
      lanes: group.length,
    };
  });
}

/**
 * Each of the seven days gets a key, with an empty list if nothing is on. Plans of other weeks are
 * left out, and `plan.date` must match the plain YYYY-MM-DD form exactly.
 */
export const groupByDay = (plans: readonly TeachingPlan[], monday: string): Record<string, TeachingPlan[]> =>
  Object.fromEntries(weekDays(monday).map(({ date }) => [date, plans.filter((plan) => plan.date === date)]));
