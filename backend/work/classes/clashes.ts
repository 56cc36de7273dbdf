import { hhmm, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers } from '../../core/staff.ts';
import { storesOf } from '../../core/stores.ts';
import { courts } from '../../platform/booking/records.ts';
import { lessons } from '../../platform/course/records.ts';
import { classesOfStore, daysOf, meetsOn, periodOf, type FixedClass, type Timetable } from './records.ts';

/** The business's other running classes that meet at the same time on a day to come. */
function classesDuring(businessId: number, timetable: Timetable, ownId?: number): FixedClass[] {
  const days = daysOf(timetable, today());
  return storesOf(businessId)
    .flatMap(({ id }) => classesOfStore(id))
    .filter(({ id, state }) => id !== ownId && state === 'active')
    .filter(({ startMin, endMin }) => startMin < timetable.endMin && timetable.startMin < endMin)
    .filter((other) => days.some((day) => meetsOn(other, day)));
}

/** The coaches who have another class or lesson at one of these times. */
export function busyCoachIds(businessId: number, timetable: Timetable, ownId?: number): Set<number> {
  const sites = storesOf(businessId);
  const taught = daysOf(timetable, today()).flatMap((day) => {
    const { startsAt, endsAt } = periodOf(timetable, day);
    return sites
      .flatMap(({ id }) => lessons.onDay(id, day))
      .filter((lesson) => lesson.state !== 'cancelled' && lesson.classId !== ownId)
      .filter((lesson) => lesson.startsAt < endsAt && startsAt < lesson.endsAt);
  });
  return new Set(
    [...taught, ...classesDuring(businessId, timetable, ownId)].flatMap(({ coachIds }) => coachIds),
  );
}

/** Two classes would clash every week. A clash with a single lesson or booking shows when that day is opened. */
export function checkNoOtherClass(draft: Omit<FixedClass, 'id'>, ownId?: number): void {
  for (const other of classesDuring(draft.course.businessId, draft, ownId)) {
    const taken = `在 ${hhmm(other.startMin)}-${hhmm(other.endMin)} 已排给班级「${other.name}」`;
    const coachId = draft.coachIds.find((id) => other.coachIds.includes(id));
    const courtId = draft.courtIds.find((id) => other.courtIds.includes(id));
    if (coachId) refuse(`教练时间冲突：${staffMembers.need(coachId).name}${taken}`, 409);
    if (courtId) refuse(`场地冲突：${courts.need(courtId).name}${taken}`, 409);
  }
}
