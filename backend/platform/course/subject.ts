/*
 * Joins the course routes, levers and seeding into one subject. Loading it also registers the
 * preview of a shared lesson, which is built from the lesson's current record and is undefined
 * when the lesson is unknown or cancelled.
 */
import type { Subject } from '../../http/subject.ts';
import { previewShared } from '../share/pages.ts';
import { previewRowsOf } from '../signup/places.ts';
import { levers } from './levers.ts';
import { orderRoutes } from './orderRoutes.ts';
import { coachNamesOf, courseCoverOf, lessons } from './records.ts';
import { reviewRoutes } from './reviews.ts';
import { routes } from './routes.ts';
import { seedCourses } from './seed.ts';

previewShared('course', (id) => {
  const lesson = lessons.get(Number(id));
  if (!lesson || lesson.state === 'cancelled') return undefined;
  // Without coach names the description stays empty, not a bare label.
  const coaches = coachNamesOf(lesson);
  return {
    title: lesson.name,
    description: coaches && `教练：${coaches}`,
    cover: courseCoverOf(lesson.course),
    rows: previewRowsOf(lesson),
  };
});

// The store settings stand before the lessons, whose ":id" would match their address too.
export const course: Subject = {
  routes: { ...orderRoutes, ...reviewRoutes, ...routes },
  levers,
  seed: seedCourses,
};
