// Trial lessons, and what the people who give them look at.
export { getReviews as reviews, replyReview } from '@/lib/work/coaching/api';
export { getSellAdvisors as advisors } from '@/lib/work/leads/api';
export { getCoaches as coaches } from '@/lib/work/members/api';
export { getCoachReport as coachLessonReport } from '@/lib/work/reports/api';
export {
  closeTrialPayment as closePayment,
  createTrialPayment as createPayment,
  getTrial as get,
  getTrialCashier as cashier,
  getTrialCourses as courses,
  getTrials as list,
  updateTrial as update,
} from '@/lib/work/trials/api';
