// What the plan form and the store's plan screens work with.
export { getActiveCourses as courses, getClasses as classes } from '@/lib/work/classes/api';
export { getCoaches as coaches } from '@/lib/work/members/api';
export {
  cancelPlan as cancel,
  copyPlan as copy,
  copyWeek,
  createPlan as create,
  getLessonRecords as records,
  getPlanLog as logs,
  getWaitlist as waitlist,
  getWeek as week,
  recommendCoaches as recommend,
  updatePlan as update,
} from '@/lib/work/plans/api';
