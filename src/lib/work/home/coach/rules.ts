// What a coach's home says of the day, and where its tiles lead.
import { formatNumber, sumOf } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { addDays, dayAndWeekday, daysUntil, localDay, minToHHMM, parseDay } from '@/lib/format/time';
import type { CoachTasks, CoachToday, OpenLesson } from '@/lib/work/coaching/workbench';
import { lessonInviteText, type InviteContent } from '@/lib/work/home/invite';

/**
 * Counted from tomorrow, with the last day included.
 */
const PREVIEW_DAYS = 3;

/**
 * Other distances have no entry, and agendaDayText then shows the date alone.
 */
const NEAR_DAYS: Record<number, string> = { [-1]: '昨天', 0: '今天', 1: '明天' };

export const COACH_PLANS_ROUTE = '/work/coach/schedules';

export const coachPlanRoute = (id: number) => `/work/coach/schedule/${id}`;

/** The values and hints of the four tiles. Each is missing until the parts that it is made of are there. */
export function coachFigures(tasks?: CoachTasks | null, today?: CoachToday | null) {
  // The 0 serves the sums and hints; the trials tile still has no value while `tasks` is missing,
  // as it checks both parts itself.
  const overdue = tasks?.overdueTrials ?? 0;
  // Makes a hint only once today's figures are there, so that no tile claims a 0 that was never
  // reported.
  const ofToday = (hint: (figures: CoachToday) => string) => (today ? hint(today) : undefined);
  return {
    lessons: {
      value: today?.pendingLessons,
      hint: ofToday(({ lessons }) => `今日共 ${formatNumber(lessons)} 节`),
    },
    rollCall: {
      value: tasks?.unsigned,
      hint: ofToday(
        ({ unsigned }) => `今日 ${unsigned} · 历史 ${Math.max(0, (tasks?.unsigned ?? 0) - unsigned)}`,
      ),
    },
    trials: {
      value: today && tasks && today.trials + overdue,
      hint: ofToday(({ trials }) => `今日 ${trials}${overdue ? ` · 逾期未完成 ${overdue}` : ''}`),
    },
    feedback: {
      value: tasks && tasks.feedback + tasks.growth,
      hint: tasks ? `课程 ${tasks.growth} · 体验 ${tasks.feedback}（含历史）` : undefined,
    },
  };
}

/** The lists in which feedback waits. Where there are two, the coach chooses. */
export function feedbackLists(tasks?: CoachTasks | null) {
  // Destructuring defaults cover missing tasks, so both counts are numbers from here on.
  const { growth = 0, feedback = 0 } = tasks ?? {};
  const ofLessons = { text: `课程反馈（${growth}）`, route: '/work/coach/growth?todo=writing' };
  const ofTrials = { text: `体验反馈（${feedback}）`, route: '/work/coach/trials?todo=feedback' };
  // With nothing waiting at all, the lesson list is still returned, so there is at least one list
  // to open. The const tuples let callers rely on a first element.
  if (!feedback) return [ofLessons] as const;
  return growth ? ([ofLessons, ofTrials] as const) : ([ofTrials] as const);
}

/**
 * Works on local calendar days, not on 24-hour spans. On 3 May the lessons of 4 to 6 May are kept,
 * and the seats are the sum of their `open` counts. Without today's figures the result is an empty
 * list and 0 seats.
 */
export function openSeatPreview(today: CoachToday | null | undefined, now: Date) {
  const first = localDay(now);
  const last = localDay(addDays(now, PREVIEW_DAYS));
  // The dates are compared as strings, which matches calendar order as long as both sides are
  // written year first with padded months and days.
  const lessons = today?.openSeatLessons.filter(({ date }) => date > first && date <= last) ?? [];
  return { lessons, seats: sumOf(lessons, ({ open }) => open) };
}

export function coachInviteContent({
  scheduleId,
  name,
  date,
  startMin,
  vacancy,
  shareUrl,
}: OpenLesson): InviteContent {
  const when = `${date} ${minToHHMM(startMin ?? 0)}`;
  // An empty shareUrl falls back to the course's public page, found by scheduleId, so the
  // invitation has a link either way.
  return {
    title: `${name} · ${when}`,
    url: shareUrl || `/v1/platform/share/page/course/${scheduleId}`,
    text: lessonInviteText({ name, date, startMin: startMin ?? 0, vacancy }),
    facts: { kind: 'course', title: name, when, vacancy },
  };
}

/**
 * Tests for null and not for falsiness, because 0 is a real start: midnight.
 */
export const startText = (startMin: number | null) => (startMin === null ? '--:--' : minToHHMM(startMin));

export function agendaDayText(date: string, now: Date): string {
  const day = parseDay(date);
  // If the date cannot be parsed, `day` is falsy and no word such as 明天 is looked up. In May 2024,
  // seen from the 3rd, the 4th reads "5月4日 周六 · 明天" and the 6th just "5月6日 周一".
  return joined([dayAndWeekday(date), day && NEAR_DAYS[daysUntil(day, now)]]);
}
