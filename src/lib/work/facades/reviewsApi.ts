// What members say about lessons and stores, and the answers to it.
export { getReview as review, getReviews as reviews, markReview, replyReview } from '@/lib/work/coaching/api';
export {
  getComplaint as complaint,
  getComplaints as complaints,
  processComplaint,
  updateComplaintProcess,
} from '@/lib/work/complaints/api';
export { getSellAdvisors as advisors } from '@/lib/work/leads/api';
export { getCoaches as coaches } from '@/lib/work/members/api';
export { getActiveCourses as courses } from '@/lib/work/classes/api';
export { getCoachReport as coachLessonReport } from '@/lib/work/reports/api';
