// Lessons as those who teach and fill them work with them.
export {
  coachWorkbench,
  composeGrowth,
  createGrowth,
  createGrowthBySchedule,
  growthPending,
  growthRecord,
  growthRecords,
  growthTemplates,
  polishGrowth,
  saveGrowth,
  setGrowthStatus,
} from '@/lib/work/coaching/api';
export {
  batchSign,
  cancelEnrollment,
  enrollments,
  enrollSchedule,
  paymentCards,
  requestCancel,
  schedule,
  schedules,
  setScheduleStatus,
  signEnrollment,
  trainees,
  transferCancel,
  transferSeat,
} from '@/lib/work/plans/api';
export { trialMemberOptions, trials, trialStudent } from '@/lib/work/trials/api';
