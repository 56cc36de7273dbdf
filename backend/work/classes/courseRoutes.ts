/*
 * Serves the catalog of courses: listing, reading, creating, changing, deleting and restoring.
 * Staff see the courses of their stores, but changing one asks for more, namely that no store
 * outside their reach offers it. New and changed courses pass through the same reader, which
 * refuses a second course of the same name in a store. Deleting only sets a state, and that is
 * what makes restoring possible.
 */
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { Input } from '../../http/Input.ts';
import { requireStaff, requireStore, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { courses, type Course } from '../../platform/course/records.ts';
import { readState, readTerms, requireCatalogRight, STATUS_CODE, termsToWire } from './terms.ts';

const MOST_IMAGES = 5;

/**
 * The fields for `lite` lists; the full form adds the texts and images to them.
 */
const liteCourseToWire = (course: Course) => ({
  ...termsToWire(course),
  id: course.id,
  status: STATUS_CODE[course.state],
  sequence: course.sequence,
  stadiumIds: course.storeIds,
  courseCount: course.places,
  courseMinute: course.minutes,
  isPrivate: course.isPrivate,
});

const courseToWire = (course: Course) => ({
  ...liteCourseToWire(course),
  content: course.introduction,
  detail: course.detail,
  images: course.images,
});

/** Head office also lists the courses that no store offers, or nobody would find them again. */
const isListed = ({ business, store, storeIds }: Acting, course: Course) =>
  course.businessId === business.id &&
  (course.storeIds.length === 0 ? !store : course.storeIds.some((id) => storeIds.includes(id)));

/**
 * Any course of the business can be read by its id, even one that the caller's list leaves out.
 */
const requireCourse = (call: Call, { business }: Acting) =>
  courses.need(call.int('id'), ({ businessId }) => businessId === business.id);

/** Staff of some stores must not change a course that other stores teach too. */
function requireOwnCourse(call: Call, acting: Acting): Course {
  const course = requireCourse(call, acting);
  // A chosen store narrows the limit to itself, even for staff of several stores. Staff without a
  // list of stores have no limit.
  const limit = acting.store ? [acting.store.id] : acting.staff.storeIds;
  // `every` is true for an empty list, so without the check of the length a course that no store
  // offers would count as everybody's own. With the limit `[1, 2]`, a course of store 1 passes and
  // one of stores 1 and 3 does not.
  const isOwn = !limit || (course.storeIds.length > 0 && course.storeIds.every((id) => limit.includes(id)));
  return isOwn ? course : refuse('这门课不只在你负责的门店使用，请联系不限门店的管理员', 403);
}

const undeleted = (course: Course) => (course.state === 'deleted' ? refuse('课程已删除，请先恢复') : course);

function readCourse(input: Input, acting: Acting, id?: number) {
  // Each store must be within the caller's reach, and doubles are dropped first.
  const storeIds = [...new Set(input.ints('stadiumIds'))].map((storeId) => requireStore(acting, storeId).id);
  const terms = readTerms(input, 'courseCount');
  const images = input.list('images').filter((image) => typeof image === 'string');
  const minutes = input.int('courseMinute');
  if (minutes < 1) refuse('请输入开课时长');
  if (images.length > MOST_IMAGES) refuse(`课程图片最多 ${MOST_IMAGES} 张`);
  // The same course again, as when a form is sent once more after a lost reply.
  const isTwin = (other: Course) =>
    other.id !== id &&
    other.state !== 'deleted' &&
    other.name === terms.name &&
    other.storeIds.some((storeId) => storeIds.includes(storeId));
  // The same name is fine as long as the two courses share no store. A change leaves out the
  // course itself through `id`.
  if (courses.find(isTwin)) refuse('门店里已有同名课程', 409);
  return {
    ...terms,
    state: readState(input),
    storeIds,
    sequence: input.int('sequence'),
    minutes,
    isPrivate: input.flag('isPrivate'),
    images,
    introduction: input.text('content'),
    detail: input.text('detail'),
  } satisfies Partial<Course>;
}

export const courseRoutes: Routes = {
  'GET /api/courses': (call) => {
    const acting = requireStaff(call);
    // No status, read as 0, lists every state, the deleted ones too.
    const status = call.int('status');
    return courses
      .where((course) => isListed(acting, course) && (!status || STATUS_CODE[course.state] === status))
      .sort((a, b) => b.sequence - a.sequence || b.id - a.id)
      .map(call.flag('lite') ? liteCourseToWire : courseToWire);
  },

  'GET /api/courses/:id': (call) => {
    const course = requireCourse(call, requireStaff(call));
    // A deleted course answers null, while an unknown id is refused by `requireCourse`.
    return course.state === 'deleted' ? null : courseToWire(course);
  },

  'POST /api/courses': (call) => {
    const acting = requireCatalogRight(call, 'courses.create');
    const draft = readCourse(call.body, acting);
    // The form does not ask for a sport: it is the store's main one.
    const [sportId] = stores.need(draft.storeIds[0] ?? storeIdsOf(acting.staff)[0] ?? 0).sportIds;
    return courseToWire(courses.add({ ...draft, businessId: acting.business.id, sportId }));
  },

  'PATCH /api/courses/:id': (call) => {
    const acting = requireCatalogRight(call, 'courses.edit');
    const course = undeleted(requireOwnCourse(call, acting));
    // The course in its full wire form fills in what the request leaves out. The lite form would
    // not do: the texts and images would be emptied.
    const changed = new Input({ ...courseToWire(course), ...call.body.values });
    return courseToWire(courses.update(course, readCourse(changed, acting, course.id)));
  },

  'DELETE /api/courses/:id': (call) => {
    const course = requireOwnCourse(call, requireCatalogRight(call, 'courses.delete'));
    courses.update(course, { state: 'deleted' });
  },

  'POST /api/courses/:id/restore': (call) => {
    const course = requireOwnCourse(call, requireCatalogRight(call, 'courses.edit'));
    // A restored course comes back stopped, so somebody has to start it on purpose. The check
    // keeps a repeated request from stopping a course that is running again.
    if (course.state === 'deleted') courses.update(course, { state: 'stopped' });
  },
};
