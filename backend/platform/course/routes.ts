/*
 * Answers the member's calls about lessons: a day's list, the search, one lesson, the cards that
 * could pay for it, and booking. Each handler finds its lessons through the shared signup
 * requests, and all but booking then shape the reply with the wire functions. Only the search does
 * more work here, as it ranks what it found before grouping and paging. Booking is handed on whole
 * to the shared signup answer.
 */
import { cardsUsableFor, paymentCardOnWire } from '../cards/paying.ts';
import { awaitedOn } from '../cards/standing.ts';
import { dayOf, momentOf } from '../../core/clock.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { hasVacancy } from '../signup/places.ts';
import {
  answerSignup,
  kmToSession,
  namedSession,
  searchRows,
  searchSessions,
  sessionsOfDay,
} from '../signup/requests.ts';
import { coversPlace, purchaseOf } from '../signup/signups.ts';
import { lessons, coachNamesOf, type Lesson } from './records.ts';
import { briefLessonToWire, lessonDetailToWire, lessonToWire, listedLessonToWire } from './wire.ts';

const CAMPUS_SESSIONS_SHOWN = 10;

function searchLessons(call: Call) {
  const rankBy: Record<string, (lesson: Lesson) => number> = {
    distance: (lesson) => kmToSession(call, lesson),
    price: (lesson) => lesson.price,
    time: (lesson) => lesson.startsAt,
  };
  // Lessons of one day share the first term, so distance decides between them. Kilometres are tiny
  // beside the gap between two days and don't move a lesson past its day.
  const byDayThenDistance = (lesson: Lesson) => momentOf(dayOf(lesson.startsAt)) + kmToSession(call, lesson);
  const rank = rankBy[call.text('sort_by')] ?? byDayThenDistance;
  // The distance sent is divided by 1000, so 5000 searches within 5.
  const found = searchSessions(call, lessons, call.number('distance') / 1000, (lesson) => [
    coachNamesOf(lesson),
  ]).toSorted((a, b) => rank(a) - rank(b));

  const { rows, page } = platformPage(call, searchRows(found, call.text('mode') === 'campus'));
  // The session count runs over everything found, not just this page. The campus list stops at ten
  // while the total does not: a row with 13 others shows 10 and reports 14.
  const items = rows.map(({ first, others }) => ({
    ...listedLessonToWire(first),
    distance_km: kmToSession(call, first),
    session_count: found.filter(({ course }) => course === first.course).length,
    campus_sessions: [first, ...others].slice(0, CAMPUS_SESSIONS_SHOWN).map(briefLessonToWire),
    campus_course_count: new Set([first, ...others].filter(hasVacancy).map(({ course }) => course)).size,
    campus_session_total: others.length + 1,
  }));
  return { items, page };
}

export const routes: Routes = {
  'GET /v1/platform/schedule/list': (call) => ({
    schedules: sessionsOfDay(call, lessons, 'date[]').map(lessonToWire),
  }),
  'POST /v1/platform/schedule/search': searchLessons,
  'GET /v1/platform/schedule/:id': (call) => lessonDetailToWire(namedSession(call, lessons, 'id')),

  'GET /v1/platform/schedule/:id/waitlist_cards'(call) {
    const memberId = requireMember(call).id;
    const lesson = namedSession(call, lessons, 'id');
    const cards = cardsUsableFor(purchaseOf(lesson, memberId)).map((card) => {
      const usable = coversPlace(lesson, memberId, card.id);
      // Worked out for every card but sent only with an unusable one. A card with money still
      // awaited gets that as its reason instead of a low balance.
      const shortfall = awaitedOn(card) > 0 ? '充值款待财务核验' : '余额不足';
      return { ...paymentCardOnWire(card), usable, reason: usable ? '' : shortfall };
    });
    return { cards };
  },
  'POST /v1/platform/schedule/book': (call) =>
    answerSignup(call, namedSession(call, lessons, 'schedule_id'), 'course'),
};
