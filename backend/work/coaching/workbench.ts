// A coach's own report: what they taught in a range, and what is left for them to do.

import { endMinutesOf, HOUR, minutesOf, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf, toHundredths } from '../../core/sums.ts';
import { requireStaff, type Acting } from '../../http/rights.ts';
import { lessonScopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { enrolledIn, freeOf, hasVacancy, takenOf } from '../../platform/signup/places.ts';
import { dayOfSession, enrollmentsOf, type Enrollment } from '../../platform/signup/records.ts';
import { growthOf } from '../../platform/training/records.ts';
import { lifecycleOf } from '../../platform/trial/trials.ts';
import { sessionInviteUrlOf } from '../home/inviteLinks.ts';
import { storeName } from '../reports/cards.ts';
import { teachingsIn, type Teaching } from '../reports/coaching.ts';
import { rowsBy } from '../reports/grouping.ts';
import { awaitsFeedback, trialsReachedBy } from '../trials/finding.ts';
import { isToWrite } from './growthRoutes.ts';
import { lessonsOfCoach, qualityOf } from './quality.ts';

/**
 * Caps the listed lessons only; totals are taken over the full range.
 */
const MOST_LESSONS_LISTED = 50;
const DAYS_OF_OPEN_SEATS = 3;

const LESSON_TYPES = { private: '私教', class: '小班课' };

const typeOf = ({ lesson }: Teaching) => (lesson.course.isPrivate ? 'private' : 'class');

/**
 * One enrollment may hold several seats, so people are counted by seats.
 */
const seatsIn = (enrollments: Enrollment[]) => sumOf(enrollments, ({ seats }) => seats);

/**
 * Seats whose roll call has no entry yet. A student marked absent has been called and does not
 * count.
 */
const uncalledIn = (lesson: Lesson) => seatsIn(enrolledIn(lesson).filter(({ rollCall }) => !rollCall));

/**
 * The common part of every lesson row in the report, spread into the longer ones.
 */
const lessonLine = ({ id, name, startsAt, endsAt }: Lesson) => ({
  scheduleId: id,
  name,
  date: dayOfSession({ startsAt }),
  startMin: minutesOf(startsAt),
  endMin: endMinutesOf(endsAt),
});

/**
 * Shows what is open now, whatever range the report was asked for: it takes the caller's stores
 * but no scope. Growth records are counted over all of the coach's lessons, cancelled ones
 * included, while the other lesson figures use held.
 */
function openWorkOf(acting: Acting) {
  const { staff, storeIds } = acting;
  const own = lessonsOfCoach(staff.id, storeIds);
  const trials = trialsReachedBy(acting);
  const held = own.filter(({ state }) => state !== 'cancelled');
  const ofToday = held.filter((lesson) => dayOfSession(lesson) === today());
  // Includes earlier days, so a forgotten roll call stays on the list until it is made. Today's
  // lessons count as well, even before they start.
  const toCall = held.filter((lesson) => dayOfSession(lesson) <= today() && uncalledIn(lesson) > 0);
  // Only booked trials remain here, so a day before today means the trial is overdue.
  const trialDays = trials
    .filter((trial) => lifecycleOf(trial) === 'booked')
    .map(({ seat }) => dayOfSession(seat.session));
  // Reaches three days past today: on the 10th, lessons up to the 13th qualify. Earlier days need
  // no bound here, because the result is later split into today and after today, and nothing else
  // is shown.
  const open = held
    .filter((lesson) => hasVacancy(lesson) && dayOfSession(lesson) <= today(DAYS_OF_OPEN_SEATS))
    .map((lesson) => ({
      ...lessonLine(lesson),
      reserved: takenOf(lesson),
      capacity: lesson.places,
      open: freeOf(lesson),
      vacancy: freeOf(lesson),
      shareUrl: sessionInviteUrlOf(lesson, staff.id),
    }));
  const invitations = open.filter(({ date }) => date === today());

  return {
    tasks: {
      feedback: trials.filter(awaitsFeedback).length,
      growth: own
        .flatMap(enrollmentsOf)
        .flatMap((seat) => growthOf(seat) ?? [])
        .filter(isToWrite).length,
      unsigned: sumOf(toCall, uncalledIn),
      overdueTrials: trialDays.filter((day) => day < today()).length,
      lessons: toCall.map((lesson) => ({
        ...lessonLine(lesson),
        expected: seatsIn(enrolledIn(lesson)),
        count: uncalledIn(lesson),
      })),
    },
    today: {
      lessons: ofToday.length,
      pendingLessons: ofToday.filter(({ state }) => state !== 'completed').length,
      unsigned: sumOf(ofToday, uncalledIn),
      trials: trialDays.filter((day) => day === today()).length,
      vacancies: sumOf(invitations, ({ vacancy }) => vacancy),
      invitations,
      openSeatLessons: open.filter(({ date }) => date > today()),
    },
  };
}

/**
 * Lesson times are in milliseconds, so dividing by HOUR gives hours: 90 minutes become 1.5. Sums
 * are taken before rounding, which keeps small errors from adding up.
 */
const laborOf = (teachings: Teaching[]) => ({
  laborSessions: teachings.length,
  laborHours: toHundredths(sumOf(teachings, ({ lesson }) => lesson.endsAt - lesson.startsAt) / HOUR),
  attendees: toHundredths(sumOf(teachings, ({ attendees }) => attendees)),
  revenue: sumOf(teachings, ({ revenue }) => revenue),
});

function taughtLine(teaching: Teaching) {
  const { lesson } = teaching;
  // Runs a single lesson through the same sums, so a row is rounded the way the totals are.
  const { laborHours: hours, attendees, revenue } = laborOf([teaching]);
  return {
    ...lessonLine(lesson),
    courseName: lesson.course.name,
    stadiumName: storeName(lesson.storeId),
    typeLabel: LESSON_TYPES[typeOf(teaching)],
    hours,
    attendees,
    revenue,
  };
}

/**
 * Labor and quality figures follow the requested range, the open work does not. Callers from
 * another portal are refused before anything is computed.
 */
export function coachWorkbench(call: Call) {
  const acting = requireStaff(call);
  if (acting.portal !== 'coach') refuse('没有操作权限', 403);
  const scope = lessonScopeOf(call);
  // Newest first, so the cut to 50 below drops the oldest lessons. lessonTotal still gives the
  // full number.
  const taught = teachingsIn(scope)
    .filter(({ coachId }) => coachId === acting.staff.id)
    .sort((a, b) => b.lesson.startsAt - a.lesson.startsAt);
  return {
    byCoach: [laborOf(taught)],
    byLessonType: rowsBy(taught, typeOf, (type, some) => ({
      type,
      label: LESSON_TYPES[type],
      ...laborOf(some),
    })),
    lessons: taught.slice(0, MOST_LESSONS_LISTED).map(taughtLine),
    lessonTotal: taught.length,
    workbench: { ...openWorkOf(acting), quality: qualityOf(acting.staff.id, scope) },
  };
}
