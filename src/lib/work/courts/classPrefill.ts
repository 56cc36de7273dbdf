// The lesson that the grid proposes to the form for a new teaching plan.
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import { SLOT, type SpaceSlot } from './types';

interface LessonPlace {
  startMin: number;
  endMin: number;
  spaceIds: number[];
}

export type ClassPrefill = Record<'stadiumId' | 'date' | keyof LessonPlace, string>;

/**
 * Both conditions must hold: the portal is one of these two, and the person is a manager or has
 * the permission.
 */
export const canOpenClass = (access: MaybeAccess, portal: Portal | null) =>
  (portal === 'store' || portal === 'hq') &&
  (!!access?.isManager || canWorkAction(access, 'schedules.edu_schedule_create', ['edu:schedule:create']));

const refused = (reason: string) => ({ ok: false as const, reason });

/**
 * Turns the selection into one lesson: every court must be free, without gaps, and have the same
 * span. The first rule that fails gives the reason.
 */
export function classPrefillFromSlots(
  slots: readonly SpaceSlot[],
): ({ ok: true } & LessonPlace) | { ok: false; reason: string } {
  if (slots.some(({ status }) => status !== SLOT.free)) {
    return refused('选中的时段里有已经过期的，不能开课；请只选还没开始的空场时段。');
  }
  const spaceIds = [...new Set(slots.map(({ spaceId }) => spaceId))];
  let common: { startMin: number; endMin: number } | undefined;
  for (const id of spaceIds) {
    // filter makes a new array, so sorting it leaves the caller's slots in their order.
    const own = slots.filter(({ spaceId }) => spaceId === id).sort((a, b) => a.startMin - b.startMin);
    // After slice(1) the index points at the slot before in `own`. 18:00-19:00 and 19:00-20:00
    // pass because 1140 equals 1140.
    if (own.slice(1).some(({ startMin }, before) => startMin !== own[before]?.endMin)) {
      return refused('同一片场地选中的时段中间有间隔。一节课要选连续的时段，请重新选择。');
    }
    const span = { startMin: own[0]?.startMin ?? 0, endMin: own.at(-1)?.endMin ?? 0 };
    // The first court sets the span that the others must match.
    common ??= span;
    if (span.startMin !== common.startMin || span.endMin !== common.endMin) {
      return refused('几片场地选中的时间不一样。一节课只有一个上课时间，多片场地请选相同的时段。');
    }
  }
  // `common` stays undefined only when no slots were given.
  return common
    ? { ok: true, ...common, spaceIds: spaceIds.sort((a, b) => a - b) }
    : refused('请先选中要开课的空场时段。');
}

export const classRouteParams = (
  lesson: LessonPlace & { stadiumId: number; date: string },
): ClassPrefill => ({
  stadiumId: String(lesson.stadiumId),
  date: lesson.date,
  startMin: String(lesson.startMin),
  endMin: String(lesson.endMin),
  spaceIds: lesson.spaceIds.join(','),
});

/**
 * Takes digits only, so signs, decimals and blanks give undefined.
 */
const wholeNumber = (text = '') => (/^\d+$/.test(text) ? Number(text) : undefined);

export function parseClassPrefill(params: Partial<ClassPrefill>) {
  const start = wholeNumber(params.startMin);
  const end = wholeNumber(params.endMin);
  // The two times stand or fall together: 1200 to 1500 runs past the 1440 minutes of a day, so
  // both are dropped.
  const isTimed = start !== undefined && end !== undefined && start < end && end <= 1440;
  // Stadium 0 is dropped like a missing one, and unreadable court ids are skipped one by one:
  // '3,x,5' gives 3 and 5.
  return {
    stadiumId: wholeNumber(params.stadiumId) || undefined,
    startMin: isTimed ? start : undefined,
    endMin: isTimed ? end : undefined,
    spaceIds: (params.spaceIds ?? '').split(',').flatMap((piece) => wholeNumber(piece) ?? []),
  };
}
