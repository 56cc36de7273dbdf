// What can still be sold today, each with a link that credits the advisor who forwards it.

import { hhmm, today } from '../../../core/clock.ts';
import { sumOf } from '../../../core/sums.ts';
import type { Acting } from '../../../http/rights.ts';
import { freeSlots } from '../../../platform/booking/cells.ts';
import { lessons } from '../../../platform/course/records.ts';
import { storePlays } from '../../../platform/groupplay/storePlays.ts';
import { freeOf, hasVacancy } from '../../../platform/signup/places.ts';
import { clockOf, courtNamesOf, type Session } from '../../../platform/signup/records.ts';
import { inviteUrlOf, sessionInviteUrlOf } from '../inviteLinks.ts';
import { detailOf, section, type Row } from './sections.ts';

/**
 * Filtering first yields a new array, so the sort does not reorder the list that the caller passed
 * in.
 */
const sessionRows = (sessions: Session[], advisorId: number): Row[] =>
  sessions
    .filter(hasVacancy)
    .sort((a, b) => a.startsAt - b.startsAt)
    .map((session) => ({
      id: session.id,
      title: session.name,
      detail: detailOf(
        clockOf(session).join('-'),
        courtNamesOf(session).join('、'),
        `余 ${freeOf(session)} 位`,
      ),
      stadiumId: session.storeId,
      count: freeOf(session),
      shareUrl: sessionInviteUrlOf(session, advisorId),
    }));

/**
 * Makes one row for each court with free time today. A court without a free slot has no group and
 * therefore no row.
 */
function courtRows(stadiumId: number, advisorId: number): Row[] {
  // A venue invitation names the store and not a court, so all rows of a store share one link.
  const shareUrl = inviteUrlOf({ type: 'venue', stadiumId, id: stadiumId }, advisorId);
  // Groups keep the order in which their keys first appear, so sorting the slots by court id also
  // puts the rows in that order.
  const free = freeSlots(stadiumId, today()).toSorted((a, b) => a.court.id - b.court.id);
  // A group holds at least one slot, so the minimum is always a real time. Slots at 540, 600 and
  // 660 read as three slots from 09:00.
  return [...Map.groupBy(free, ({ court }) => court)].map(([court, slots]) => ({
    id: court.id,
    title: court.name,
    detail: `今天 ${hhmm(Math.min(...slots.map(({ time }) => time)))} 起还有 ${slots.length} 个时段`,
    stadiumId,
    count: slots.length,
    shareUrl,
  }));
}

/**
 * Covers all stores within the person's reach, and puts their id into each link as the sender.
 */
export function vacancySections({ staff, storeIds }: Acting) {
  // Shows places instead of rows: two lessons with 3 and 5 places left give 8, where `section`
  // alone would show 2.
  const places = (heading: Parameters<typeof section>[0], rows: Row[]) =>
    section(
      heading,
      rows,
      sumOf(rows, ({ count = 0 }) => count),
    );
  // For tournaments `null` is passed on purpose, since leaving the value out would bring back the
  // default and show 0.
  return [
    places(
      { key: 'courses', label: '课程空余学位', unit: '个', description: '今天尚未开课、还有学位的课程。' },
      sessionRows(
        storeIds.flatMap((id) => lessons.onDay(id, today())),
        staff.id,
      ),
    ),
    places(
      { key: 'spaces', label: '场地空闲时段', unit: '个', description: '今天还能在线预订的场地时段。' },
      storeIds.flatMap((id) => courtRows(id, staff.id)),
    ),
    places(
      { key: 'plays', label: '约球空余名额', unit: '个', description: '今天尚未开始、还有名额的约球。' },
      sessionRows(
        storeIds.flatMap((id) => storePlays.onDay(id, today())),
        staff.id,
      ),
    ),
    // An invitation cannot name a tournament, so none could be credited.
    section(
      { key: 'tournaments', label: '赛事空余名额', unit: '个', description: '赛事暂不支持邀约转发。' },
      [],
      null,
    ),
  ];
}
