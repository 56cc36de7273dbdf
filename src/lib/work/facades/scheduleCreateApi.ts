// What the plan form and the store's plan screens work with.
export { activeCourses, classes } from '@/lib/work/classes/api';
export { coaches } from '@/lib/work/members/api';
export {
  cancelSchedule,
  copySchedule,
  copyWeek,
  createSchedule,
  lessonRecords,
  recommendCoaches,
  scheduleLogs,
  updateSchedule,
  waitlist,
  weekSchedules,
} from '@/lib/work/plans/api';
