// Lessons as those who teach and fill them work with them.
export {
  composeGrowth,
  createGrowth,
  createGrowthBySchedule,
  getCoachWorkbench as workbench,
  getGrowthPending as growthPending,
  getGrowthRecord as growthRecord,
  getGrowthRecords as growthRecords,
  getGrowthTemplates as growthTemplates,
  getReviews as reviews,
  polishGrowth as polish,
  replyReview,
  saveGrowth,
  setGrowthStatus as growthStatus,
} from '@/lib/work/coaching/api';
export {
  batchSign,
  cancelEnrollment,
  enroll,
  getEnrollments as enrollments,
  getPaymentCards as paymentCards,
  getPlan as schedule,
  getPlans as schedules,
  getTrainees as trainees,
  requestCancel,
  setPlanStatus as setStatus,
  sign,
  transferSeat as transfer,
  withdrawTransfer as transferCancel,
} from '@/lib/work/plans/api';
export {
  bookTrial,
  getTrialMemberOptions as trialMemberOptions,
  getTrials as trials,
  getTrialStudent as trialStudent,
  updateTrial,
} from '@/lib/work/trials/api';
