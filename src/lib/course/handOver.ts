import { setHandoff } from '@/lib/navigation/handoff';

import type { CourseListing } from './types';

/** Hands a listed lesson over to its page, which can then draw at once. Answers the page's address. */
export function handOverCourse(course: CourseListing): string {
  setHandoff(`course:${course.scheduleId}`, course);
  return `/course/${course.scheduleId}?sid=${course.stadiumId}`;
}
