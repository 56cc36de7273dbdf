import { num, oneFlag, record, records, text, texts, type Raw } from '@/lib/read/fields';
import { parseVenuePlace } from '@/lib/venue/parse';

import { coachNamesText, parseCoachs } from './coaches';
import type { CampusSession, CourseListing, ScheduleDetail } from './types';

const plainText = (markup: string) =>
  markup
    .replace(/<[^>]+>/g, '')
    .replaceAll('&nbsp;', ' ')
    .replaceAll('&amp;', '&')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .trim();

export function parseScheduleDetail(raw: Raw, askedId: number): ScheduleDetail {
  const course = record(raw.course);
  const coaches = parseCoachs(raw.coachs);
  const [firstCoach] = records(raw.coachs);
  return {
    scheduleId: num(raw.schedule_id, askedId),
    name: text(raw.schedule_name),
    date: text(raw.schedule_date),
    times: texts(raw.times),
    cover: text(course.course_default_img ?? raw.cover_image),
    introduction: text(course.course_introduction),
    aiIntroduction: texts(raw.ai_introduction),
    content: plainText(text(course.course_content)),
    images: texts(course.course_imgs),
    surplus: num(raw.surplus_count),
    total: num(raw.total_count),
    consumePrice: num(raw.consume_price) || num(course.course_price),
    isAlternate: oneFlag(raw.is_alternate),
    spaceName: text(raw.space_name),
    coaches,
    coachName: coachNamesText(coaches) || text(raw.coach_name),
    coachAvatar: text(firstCoach?.user_avatar ?? raw.coach_avatar),
    coachIntro: text(firstCoach?.user_intro),
    bookedMembers: records(raw.booked_members).map((member) => ({
      name: text(member.nick_name, text(member.name, '球友')),
      avatar: text(member.avatar),
    })),
    ...parseVenuePlace(raw),
  };
}

const parseListedLesson = (raw: Raw) => ({
  scheduleId: num(raw.schedule_id),
  name: text(raw.name),
  coachName: text(record(raw.coach).name),
  coachAvatar: text(record(raw.coach).avatar),
  date: text(raw.schedule_date),
  startTime: text(raw.start_time),
  endTime: text(raw.end_time),
  price: num(raw.price),
  maxQuota: num(raw.max_quota),
  remainingQuota: num(raw.remaining_quota),
});

const parseCampusSession = (raw: Raw): CampusSession => ({
  ...parseListedLesson(raw),
  courseId: num(raw.course_id),
  sportType: text(raw.sport_type),
});

export function parseCourseListing(raw: Raw): CourseListing {
  const stadium = record(raw.stadium);
  return {
    ...parseListedLesson(raw),
    stadiumId: num(stadium.stadium_id),
    coverImage: text(raw.cover_image),
    sportType: text(record(raw.sport_type).name),
    stadiumName: text(stadium.name),
    clubName: text(stadium.club_name),
    clubLogo: text(stadium.club_logo),
    distanceKm: num(raw.distance_km),
    sessionCount: num(raw.session_count),
    campusSessions: records(raw.campus_sessions).map(parseCampusSession),
    campusCourseCount: num(raw.campus_course_count),
    campusSessionTotal: num(raw.campus_session_total),
  };
}
