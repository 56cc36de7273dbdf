// What members say about lessons and stores, and the answers to it.
export { activeCourses } from '@/lib/work/classes/api';
export { markReview, replyReview, review, reviews } from '@/lib/work/coaching/api';
export { complaint, complaints, processComplaint, updateComplaintProcess } from '@/lib/work/complaints/api';
export { allAdvisors } from '@/lib/work/hq/api';
export { coaches } from '@/lib/work/members/api';
export { coachReport } from '@/lib/work/reports/api';
