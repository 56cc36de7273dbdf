// The course catalogue.
export {
  course,
  courses,
  createCourse,
  removeCourse,
  restoreCourse,
  updateCourse,
} from '@/lib/work/classes/api';
