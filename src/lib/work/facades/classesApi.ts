// Fixed classes, their days, and what their form looks up.
export {
  cancelTask,
  classes,
  classSchedules,
  classTasks,
  coachConflicts,
  createClass,
  openTask,
  orderTask,
  removeClass,
  subscriptions,
  tasksPage,
  updateClass,
} from '@/lib/work/classes/api';
export { spaces } from '@/lib/work/courts/api';
export { coaches, member } from '@/lib/work/members/api';
export { paymentCards } from '@/lib/work/plans/api';
