// Trial lessons, and what the people who give them look at.
export { sellAdvisors } from '@/lib/work/leads/api';
export { coaches } from '@/lib/work/members/api';
export {
  closeTrialPayment,
  createTrialPayment,
  previewVoucher,
  trial,
  trialCashier,
  trialCourses,
  trials,
  updateTrial,
  uploadTrialImage,
} from '@/lib/work/trials/api';
