import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record } from '@/lib/read/fields';
import { filled, matchFields, postSearch, type SearchPage } from '@/lib/venue/searchApi';

import { parseCourseListing, parseScheduleDetail } from './parse';
import type { CourseListing, CourseSearchQuery, ScheduleDetail } from './types';

export async function getScheduleDetail(scheduleId: number, stadiumId: number): Promise<ScheduleDetail> {
  const reply = await http.get(`/v1/platform/schedule/${scheduleId}${qs({ stadium_id: stadiumId })}`);
  return parseScheduleDetail(record(reply), scheduleId);
}

export function searchCourses(query: CourseSearchQuery): Promise<SearchPage<CourseListing>> {
  const fields = { ...matchFields(query), ...filled({ sort_by: query.sortBy, mode: query.mode }) };
  return postSearch('/v1/platform/schedule/search', fields, parseCourseListing, query.page);
}
