/*
 * Turns lessons into the shapes that the app receives. There are two families: one with
 * `schedule_` names, which grows from the plain lesson to the one inside an order to the full
 * detail, and one for search results, which grows from brief to listed. Each wider shape spreads
 * the narrower one, so a field changed at the base changes in all that build on it. Places taken
 * and free are asked for at each call, not stored.
 */
import { endMinutesOf, minutesOf, momentOf, unixSeconds } from '../../core/clock.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { businesses, stores } from '../../core/stores.ts';
import { freeOf, takenOf } from '../signup/places.ts';
import { clockOf, courtNamesOf, dayOfSession } from '../signup/records.ts';
import { attendeesToWire, storeToWire } from '../signup/requests.ts';
import { coachAvatarOf, coachesOf, coachNamesOf, courseCoverOf, type Lesson } from './records.ts';

/**
 * Open and confirmed share a number, so the app can't tell them apart. The lookup by
 * `lesson.state` makes the type checker complain if a state has no number here.
 */
export const LESSON_STATUS = { open: 1, confirmed: 1, running: 2, completed: 3, cancelled: -1 } as const;

/**
 * The price goes out as it is stored, in hundredths of a yuan, and the waitlist flag as 1 or 0.
 */
export const lessonToWire = (lesson: Lesson) => ({
  schedule_id: lesson.id,
  schedule_name: lesson.name,
  schedule_date: dayOfSession(lesson),
  schedule_start_time: minutesOf(lesson.startsAt),
  schedule_end_time: endMinutesOf(lesson.endsAt),
  schedule_status: LESSON_STATUS[lesson.state],
  coachs: coachesOf(lesson).map(({ name, avatar, intro }) => ({
    user_name: name,
    user_avatar: avatar,
    user_intro: intro,
  })),
  use_count: takenOf(lesson),
  total_count: lesson.places,
  consume_price: lesson.price,
  is_alternate: Number(lesson.takesWaitlist),
});

/** The lesson as it stands inside an order, a review or a coach's note. */
export const lessonInfoToWire = (lesson: Lesson) => ({
  ...lessonToWire(lesson),
  schedule_date_unix: unixSeconds(momentOf(dayOfSession(lesson))),
  times: clockOf(lesson),
  space_name: courtNamesOf(lesson).join('、'),
  stadium_id: lesson.storeId,
  stadium_name: stores.need(lesson.storeId).name,
});

/**
 * The course detail is stored as one run of paragraphs. A line break goes in after each closing
 * tag, and the trim takes off the last one.
 */
export const lessonDetailToWire = (lesson: Lesson) => ({
  ...lessonInfoToWire(lesson),
  surplus_count: freeOf(lesson),
  course: {
    course_id: lesson.course.id,
    course_name: lesson.course.name,
    course_price: lesson.course.price,
    course_default_img: courseCoverOf(lesson.course),
    course_introduction: lesson.course.introduction,
    course_content: lesson.course.detail.replaceAll('</p>', '</p>\n').trim(),
  },
  booked_members: attendeesToWire(lesson),
  stadium: storeToWire(lesson),
});

export function briefLessonToWire(lesson: Lesson) {
  const [start, end] = clockOf(lesson);
  return {
    schedule_id: lesson.id,
    course_id: lesson.course.id,
    name: lesson.name,
    sport_type: SPORT_NAMES[lesson.sportId],
    coach: { name: coachNamesOf(lesson), avatar: coachAvatarOf(lesson) },
    schedule_date: dayOfSession(lesson),
    start_time: start,
    end_time: end,
    price: lesson.price,
    max_quota: lesson.places,
    remaining_quota: freeOf(lesson),
  };
}

/**
 * `sport_type` must come after the spread, as it replaces the plain name of the brief shape with
 * an id and a name.
 */
export function listedLessonToWire(lesson: Lesson) {
  // A lesson knows only its store, so the club is reached through the store's business.
  const club = businesses.need(stores.need(lesson.storeId).businessId);
  return {
    ...briefLessonToWire(lesson),
    sport_type: { id: lesson.sportId, name: SPORT_NAMES[lesson.sportId] },
    cover_image: courseCoverOf(lesson.course),
    stadium: { ...storeToWire(lesson), club_name: club.name, club_logo: club.logo },
  };
}
