// Fixed classes, their days, and what their form looks up.
export {
  cancelTask,
  createClass as create,
  getClasses as list,
  getClassPlans as schedules,
  getClassTasks as tasks,
  getCoachConflicts as coachConflicts,
  getSubscriptions as subscriptions,
  getTasksPage as tasksPage,
  openTask,
  orderTask,
  removeClass as remove,
  updateClass as update,
} from '@/lib/work/classes/api';
export { getSpaces as spaces } from '@/lib/work/courts/api';
export { getCoaches as coaches, getMember as member } from '@/lib/work/members/api';
export { getPaymentCards as payCards } from '@/lib/work/plans/api';
