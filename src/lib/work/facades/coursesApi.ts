// The course catalogue.
export {
  createCourse as create,
  getCourse as get,
  getCourses as list,
  removeCourse as remove,
  restoreCourse as restore,
  updateCourse as update,
} from '@/lib/work/classes/api';
