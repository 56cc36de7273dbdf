// Fixed classes, their days, and what their form looks up.
export {
  cancelTask,
  createClass as create,
  getClassCards as payCards,
  getClassCourts as spaces,
  getClasses as list,
  getClassTasks as tasks,
  getCoachConflicts as coachConflicts,
  getSubscriptions as subscriptions,
  getTasksPage as tasksPage,
  openTask,
  orderTask,
  removeClass as remove,
  updateClass as update,
} from '@/lib/work/classes/api';
export { getCoaches as coaches, getMember as member } from '@/lib/work/members/api';
