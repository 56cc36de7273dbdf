/*
 * Turns raw records about lessons, enrollments, waiting lists, payment cards and coach advice into
 * typed objects that the rest of the program can rely on. The field readers convert each value,
 * and the exported types are derived from what the parsers return, so a parser and its type cannot
 * drift apart. The row parsers for lesson records and waiting list entries share one helper for
 * the plan's part of the row. The parsers keep no state and convert without judging: status
 * numbers pass through as they are and are compared with the constant tables by the code that uses
 * them.
 */
import {
  idOrNull,
  isRecord,
  num,
  numberOrNull,
  numbers,
  optionalFlag,
  record,
  records,
  text,
  trueOrOneFlag,
  type Raw,
} from '@/lib/read/fields';
import { parseSpacePaymentCard } from '@/lib/work/courts/types';

export type TeachingPlan = ReturnType<typeof parsePlan>;
export type PlanEnrollment = ReturnType<typeof parseEnrollment>;
export type PlanLogEntry = ReturnType<typeof parseLogEntry>;
export type TraineeOption = ReturnType<typeof parseTrainee>;
export type PaymentCard = ReturnType<typeof parsePaymentCard>;
export type TransferResult = ReturnType<typeof parseTransferResult>;
export type CoachRecommendation = ReturnType<typeof parseRecommendation>;
/**
 * Taken from the list inside the parsed recommendation, so a field added to the candidate mapping
 * appears here by itself.
 */
export type CoachCandidate = CoachRecommendation['candidates'][number];
export type LessonRecord = ReturnType<typeof parseLessonRecord>;
export type WaitlistEntry = ReturnType<typeof parseWaitlistEntry>;
export type StoreDailyOverview = ReturnType<typeof parseDailyOverview>;

/**
 * Fields that are not copied here are lost to the screens. For a lesson at risk, minUseCount less
 * useCount gives the number still needed: 6 and 4 leave 2.
 */
export const parseDailyOverview = (raw: Raw) => ({
  scheduleCount: num(raw.scheduleCount),
  enrolledCount: num(raw.enrolledCount),
  totalQuota: num(raw.totalQuota),
  vacancyCount: num(raw.vacancyCount),
  alternateCount: num(raw.alternateCount),
  riskCancelCount: num(raw.riskCancelCount),
  /** The lessons that are short of people to run. */
  riskSchedules: records(raw.riskSchedules).map((lesson) => ({
    id: num(lesson.id),
    name: text(lesson.name),
    startMin: num(lesson.startMin),
    useCount: num(lesson.useCount),
    minUseCount: num(lesson.minUseCount),
  })),
});

/**
 * All four values are non-zero, cancelled included, so a status has to be compared with a name
 * from this table and never tested for truthiness.
 */
export const PLAN_STATUS = { cancelled: -1, open: 1, inClass: 2, completed: 3 } as const;
/**
 * parseEnrollment does not check a status against this table. A number that is not listed, such as
 * 3, passes through and simply matches none of the names.
 */
export const ENROLLMENT_STATUS = { enrolled: 1, waiting: 2, completed: 4 } as const;
/**
 * These are compared with an enrollment's signStatus, which is separate from its status: a person
 * can be enrolled and not yet called.
 */
export const SIGN = { uncalled: 1, present: 2, absent: 3, excused: 4 } as const;

/** One lesson of a course. Amounts are cents, times of day minutes since midnight. */
export const parsePlan = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  stadiumId: num(raw.stadiumId),
  courseId: idOrNull(raw.courseId),
  classId: idOrNull(raw.classId),
  date: text(raw.date).slice(0, 10),
  startMin: num(raw.startMin),
  endMin: num(raw.endMin),
  status: num(raw.status),
  coachIds: numbers(raw.coachIds),
  coachName: text(raw.coachName),
  /** Present only when the plan was asked for by its id. */
  coaches: records(raw.coaches).map((coach) => ({
    id: num(coach.id),
    name: text(coach.name),
    avatar: text(coach.avatar),
    intro: text(coach.intro),
  })),
  createdBy: idOrNull(raw.createdBy),
  coachCanManage: trueOrOneFlag(raw.coachCanManage),
  /** The chosen courts, then the places that were typed. */
  spaceName: text(raw.spaceName),
  spaceInfo: records(raw.spaceInfo).map((space) => ({
    spaceId: num(space.spaceId),
    spaceName: text(space.spaceName),
  })),
  totalCount: num(raw.totalCount),
  minUseCount: num(raw.minUseCount),
  useCount: num(raw.useCount),
  surplusCount: num(raw.surplusCount),
  /** People, of whom one may hold several seats. */
  participantCount: num(raw.participantCount ?? raw.useCount),
  signCount: num(raw.signCount),
  /** Above 0: so many wait. Below 0: so many seats are up for transfer. */
  alternateCount: num(raw.alternateCount),
  isAlternate: trueOrOneFlag(raw.isAlternate),
  isHide: trueOrOneFlag(raw.isHide),
  isPrivate: optionalFlag(raw.isPrivate),
  consumeCount: num(raw.consumeCount, 1),
  coachCount: num(raw.coachCount, 1),
  price: num(raw.price),
  experiencePrice: num(raw.experiencePrice),
  /** Minutes before the start at which heads are counted; 0 is no count. */
  confirmTime: num(raw.confirmTime),
  confirmStatus: num(raw.confirmStatus),
});

/**
 * Ids keep null for "none", and callers depend on it: a cardId that is not null is read as paid by
 * card, and a refund is offered only when paymentId is not null. Times stay text. In usePlanDetail
 * two records are the same when the JSON of these objects is equal, so every field listed here
 * takes part in deciding whether a card is redrawn.
 */
export const parseEnrollment = (raw: Raw) => ({
  id: num(raw.id),
  memberId: num(raw.memberId),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  traineeId: idOrNull(raw.traineeId),
  traineeName: text(raw.traineeName),
  status: num(raw.status),
  signStatus: num(raw.signStatus),
  isTrial: optionalFlag(raw.isTrial),
  trialSegment: text(raw.trialSegment),
  trialAmount: num(raw.trialAmount),
  orderId: idOrNull(raw.orderId),
  orderNo: text(raw.orderNo),
  orderStatus: numberOrNull(raw.orderStatus),
  orderTitle: text(raw.orderTitle),
  orderRemark: text(raw.orderRemark),
  orderCreatedAt: text(raw.orderCreatedAt),
  orderUpdatedAt: text(raw.orderUpdatedAt),
  paidAt: text(raw.paidAt),
  dueAmount: num(raw.dueAmount),
  /** What is still to be collected. */
  cashAmount: numberOrNull(raw.cashAmount),
  paidAmount: num(raw.paidAmount),
  paidAmountSource: text(raw.paidAmountSource),
  paymentId: idOrNull(raw.paymentId),
  paymentStatus: num(raw.paymentStatus),
  paymentRemark: text(raw.paymentRemark),
  payExpiresAt: text(raw.payExpiresAt),
  cardId: idOrNull(raw.cardId),
  cardName: text(raw.cardName),
  cardItemType: num(raw.cardItemType),
  consumeCount: num(raw.consumeCount),
  consumeWorth: numberOrNull(raw.consumeWorth),
  transferPending: trueOrOneFlag(raw.transferPending),
  transferDeadline: text(raw.transferDeadline),
  transferredFromMemberId: idOrNull(raw.transferredFromMemberId),
  promotedAt: text(raw.promotedAt),
  /** While it waits: its cut-off. Promoted and unpaid: when it has to be paid. */
  waitlistDeadline: text(raw.waitlistDeadline),
  waitlistRemark: text(raw.waitlistRemark),
  waitlistCardName: text(raw.waitlistCardName),
});

/**
 * createdAt stays text and is not turned into a moment. The log is optional: usePlanDetail shows
 * an empty one when loading it fails.
 */
export const parseLogEntry = (raw: Raw) => ({
  id: num(raw.id),
  createdAt: text(raw.createdAt),
  staffName: text(raw.staffName),
  actionText: text(raw.actionText),
  summary: text(raw.summary),
  remark: text(raw.remark),
});

/**
 * The relation is kept as the text that arrived and is not matched against a list.
 */
export const parseTrainee = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  relation: text(raw.relation),
});

/**
 * A payment card for a lesson is the card used for courts plus one rule. The flag comes after the
 * spread, so it would win over a field of the same name there.
 */
export const parsePaymentCard = (raw: Raw) => ({
  ...parseSpacePaymentCard(raw),
  singleSeatPerSchedule: trueOrOneFlag(raw.singleSeatPerSchedule),
});

/**
 * `matched` has two meanings at once: being a record says that somebody took the seat, and its
 * fields say how that was settled. Even a record without fields therefore counts as a match.
 */
export const parseTransferResult = ({ matched, transferDeadline }: Raw) => ({
  /** Null while nobody has taken the seat. */
  matched: isRecord(matched) ? { paid: trueOrOneFlag(matched.paid), settled: text(matched.settled) } : null,
  transferDeadline: text(transferDeadline),
});

/**
 * The ranking and the candidates are converted separately, and nothing here ensures that each
 * recommended id has a candidate, so code that joins them must handle a miss. A month's level is
 * "orange" or "red" only on an exact match; anything else, a missing level included, becomes
 * "normal". The explanation is null until there is one, and useCoachRecommendation asks for it in
 * a second request and merges it into the answer on show.
 */
export const parseRecommendation = ({ thresholds, recommendedIds, candidates, explanation }: Raw) => ({
  /** Hours a month. */
  thresholds: {
    orangeHours: num(record(thresholds).orangeHours),
    redHours: num(record(thresholds).redHours),
  },
  /** The best first. */
  recommendedIds: numbers(recommendedIds),
  candidates: records(candidates).map((coach) => ({
    id: num(coach.id),
    name: text(coach.name),
    conflict: trueOrOneFlag(coach.conflict),
    months: records(coach.months).map((load) => ({
      month: text(load.month),
      level: (['orange', 'red'] as const).find((level) => level === load.level) ?? ('normal' as const),
      currentMinutes: num(load.currentMinutes),
      projectedMinutes: num(load.projectedMinutes),
    })),
    lowLoad: trueOrOneFlag(coach.lowLoad),
    isPreviousCoach: trueOrOneFlag(coach.isPreviousCoach),
    sameCourseCount: num(coach.sameCourseCount),
  })),
  explanation: isRecord(explanation)
    ? { source: text(explanation.source), text: text(explanation.text) }
    : null,
});

/**
 * The plan's part of a row that is about something else. The plan's id is read from scheduleId,
 * which leaves `id` free for the enrollment in both parsers that spread this. Cutting the date to
 * ten characters turns "2030-05-03T10:00:00" into "2030-05-03", so days can be compared as
 * strings.
 */
const parsePlanOfRow = (raw: Raw) => ({
  scheduleId: num(raw.scheduleId),
  scheduleName: text(raw.scheduleName),
  stadiumId: num(raw.stadiumId),
  date: text(raw.date).slice(0, 10),
  coachName: text(raw.coachName),
});

/** An enrollment together with its plan. Its `status` is the record's own, not the enrollment's. */
export const parseLessonRecord = (raw: Raw) => ({
  ...parseEnrollment(raw),
  ...parsePlanOfRow(raw),
  scheduleStatus: num(raw.scheduleStatus),
  scheduleIsAlternate: trueOrOneFlag(raw.scheduleIsAlternate),
  startMin: numberOrNull(raw.startMin),
  endMin: numberOrNull(raw.endMin),
  spaceName: text(raw.spaceName),
  courseIsPrivate: trueOrOneFlag(raw.courseIsPrivate),
  consumptionCount: num(raw.consumptionCount),
  enrollmentStatus: num(raw.enrollmentStatus),
  transferAlternateId: idOrNull(raw.transferAlternateId),
  remark: text(raw.remark),
  paymentProvider: text(raw.paymentProvider),
  paymentAmount: numberOrNull(raw.paymentAmount),
  discountAmount: num(raw.discountAmount),
  paymentReviewRemark: text(raw.paymentReviewRemark),
});

/**
 * Use scheduleId to reach the plan and id to act on the person's enrollment. The time is
 * ready-made text here, while parseLessonRecord gives start and end as minutes. orderAmount and
 * orderStatus keep null apart from 0, so an entry without an order can be told from one whose
 * amount is zero.
 */
export const parseWaitlistEntry = (raw: Raw) => ({
  ...parsePlanOfRow(raw),
  /** Of its enrollment. */
  id: num(raw.id),
  timeText: text(raw.timeText),
  price: num(raw.price),
  memberDisplayName: text(raw.memberDisplayName),
  memberPhone: text(raw.memberPhone),
  status: num(raw.status),
  autoPromotionExpired: trueOrOneFlag(raw.autoPromotionExpired),
  queuedAt: text(raw.queuedAt),
  deadline: text(raw.deadline),
  remark: text(raw.remark),
  orderAmount: numberOrNull(raw.orderAmount),
  orderStatus: numberOrNull(raw.orderStatus),
  orderNo: text(raw.orderNo),
  paidAt: text(raw.paidAt),
});
