import { joined } from '@/lib/format/text';
import { dayOfSeconds, minToHHMM } from '@/lib/format/time';
import { num, oneFlag, record, records, text, texts, type Raw } from '@/lib/read/fields';
import type { TrainingStore } from '@/lib/training/types';

import { coachNamesText, parseCoachs } from './coaches';
import { ALTERNATE_CATEGORY_TEXT, ALTERNATE_STATUS_TEXT, COURSE_STATUS_TEXT } from './labels';
import type { AlternateEntry, CourseOrder, CourseReview, PendingReview, ReviewScores } from './types';

type Store = Pick<TrainingStore, 'stadiumId' | 'stadiumName'>;

/** What every record says about its lesson. */
export const parseLessonInfo = (info: Raw) => ({
  name: text(info.schedule_name, '课程'),
  date: text(info.schedule_date),
  times: texts(info.times).join('-'),
});

export function parseCourseOrder(row: Raw, store: Store, cancelHours: number): CourseOrder {
  const schedule = record(row.schedule);
  const info = record(row.schedule_info ?? row.schedule);
  const day = num(info.schedule_date_unix ?? schedule.schedule_date_unix ?? schedule.schedule_date);
  const momentOf = (field: string) => (day > 0 ? day + num(schedule[field] ?? info[field]) * 60 : 0);
  const isAtStore = [0, store.stadiumId].includes(num(info.stadium_id));
  const coachNames = records(info.coachs).map((coach) => text(coach.user_name));
  const status = num(row.order_status);
  return {
    orderId: num(row.order_id),
    scheduleId: num(row.schedule_id ?? info.schedule_id),
    stadiumId: store.stadiumId,
    stadiumName: text(info.stadium_name) || (isAtStore ? store.stadiumName : ''),
    status,
    statusText: COURSE_STATUS_TEXT[status] ?? '',
    signStatus: num(row.sign_status),
    alternateStatus: num(row.alternate_status),
    alternateId: num(row.alternate_id),
    reviewId: num(row.review_id),
    name: text(info.schedule_name ?? schedule.schedule_name, '课程'),
    date: text(info.schedule_date),
    timesText: texts(info.times).join('-'),
    coachName: joined(coachNames, '、') || text(record(row.coach).user_name),
    spaceName: texts(info.space_names).join('、') || text(info.space_name),
    isAlternate: oneFlag(info.is_alternate ?? schedule.is_alternate),
    startUnix: momentOf('schedule_start_time'),
    endUnix: momentOf('schedule_end_time'),
    cancelHours,
    waitlistCardName: text(row.waitlist_card_name),
  };
}

function parseAwaited(row: Raw, category: number): Pick<AlternateEntry, 'name' | 'dateText' | 'timeText'> {
  if (row.schedule_info) {
    const { name, date, times } = parseLessonInfo(record(row.schedule_info));
    return { name, dateText: date, timeText: times };
  }
  if (row.group_play) {
    const play = record(row.group_play);
    const minutes = [num(play.start_time), num(play.end_time)];
    return {
      name: text(play.play_name, '球局'),
      dateText: dayOfSeconds(num(play.play_date)) || text(play.play_date),
      timeText: minutes.some(Boolean) ? minutes.map(minToHHMM).join('-') : '',
    };
  }
  return { name: `${ALTERNATE_CATEGORY_TEXT[category] ?? ''}候补`, dateText: '', timeText: '' };
}

export function parseAlternate(row: Raw, { stadiumId, stadiumName }: Store): AlternateEntry {
  const category = num(row.alternate_category);
  const status = num(row.status);
  return {
    alternateId: num(row.alternate_id),
    category,
    categoryText: ALTERNATE_CATEGORY_TEXT[category] ?? '候补',
    status,
    statusText: ALTERNATE_STATUS_TEXT[status] ?? '',
    stadiumId,
    stadiumName,
    ...parseAwaited(row, category),
  };
}

export const parseReviewScores = (raw: Raw): ReviewScores => ({
  collectivity: num(raw.collectivity_satisfaction),
  service: num(raw.service_satisfaction),
  lesson: num(raw.lesson_satisfaction),
});

export function parseCourseReview(raw: Raw, store: Store): CourseReview {
  const lesson = parseLessonInfo(record(raw.schedule_info));
  return {
    ...store,
    ...parseReviewScores(raw),
    reviewId: num(raw.review_id),
    scheduleName: lesson.name,
    date: text(raw.content_time, lesson.date),
    content: text(raw.content),
    images: texts(raw.imgs),
    anonymous: oneFlag(raw.anonymous),
  };
}

export const parsePendingReview = (raw: Raw): PendingReview => ({
  scheduleOrderId: num(raw.schedule_order_id ?? raw.order_id),
  scheduleId: num(raw.schedule_id),
  name: text(raw.schedule_name ?? record(raw.course).course_name, '课程'),
  date: text(raw.schedule_date),
  times: texts(raw.times),
  coachName: coachNamesText(parseCoachs(raw.coachs)),
  stadiumName: text(record(raw.stadium).stadium_name ?? raw.stadium_name),
});
