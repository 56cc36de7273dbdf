import { setHandoff } from '@/lib/navigation/handoff';

import type { CourseListing, CourseOrder } from './types';

export type ReviewedLesson = Pick<CourseOrder, 'name' | 'date' | 'timesText'>;

/** Hands a listed lesson over to its page, which can then draw at once. Answers the page's address. */
export function handOverCourse(course: CourseListing): string {
  setHandoff(`course:${course.scheduleId}`, course);
  return `/course/${course.scheduleId}?sid=${course.stadiumId}`;
}

/** Hands a lesson over to the form that reviews it, for its heading. Answers the form's address. */
export function handOverLesson(stadiumId: number, orderId: number, lesson: ReviewedLesson): string {
  setHandoff(`lesson:${stadiumId}-${orderId}`, lesson);
  return `/course/review?sid=${stadiumId}&orderId=${orderId}`;
}
