// Enrollments across lessons: the lesson records, and those of them that began on a waitlist.

import { isoText, isoTextOrNull } from '../../core/clock.ts';
import { paymentOf } from '../../core/ledger.ts';
import { logOf } from '../../core/log.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { listPage } from '../../http/paging.ts';
import type { Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { coachNamesOf, type Lesson } from '../../platform/course/records.ts';
import { offerOf } from '../../platform/signup/places.ts';
import {
  clockOf,
  dayOfSession,
  enrollmentsOf,
  enrollmentsOfMember,
  orderOf,
  type Enrollment,
} from '../../platform/signup/records.ts';
import { providerOf } from '../finance/paymentWire.ts';
import { phoneOf } from '../members/records.ts';
import { isLessonSeat, lessonsInScope, reaches, requireLesson, requirePlanRight } from './finding.ts';
import { attendeeNameOf, enrollmentToWire, fileOfSeat, planToWire, STATUS, statusOf } from './wire.ts';

type Seat = Enrollment<Lesson>;

/**
 * These codes differ from STATUS of wire.ts, where 2 is waiting and 4 is completed. The records
 * route filters by these, the waitlist route by STATUS.
 */
const RECORD_STATUS = { unpaid: 1, done: 2, cancelled: 3, waiting: 5 } as const;
/**
 * For the waitlist only. The order codes in wire.ts tell more states apart, so 4 is refunded here
 * but refunding there.
 */
const ORDER_STATUS = { unpaid: 1, paid: 2, cancelled: 3, refunded: 4 } as const;

/**
 * The order of the checks matters: a seat still in the queue reads as waiting whatever its order
 * says, and a cancelled lesson cancels its seats even if they were never paid. A seat without an
 * order counts as done.
 */
function recordStatusOf(seat: Seat): number {
  const status = statusOf(seat);
  if (status === STATUS.waiting) return RECORD_STATUS.waiting;
  if (status === STATUS.cancelled || seat.session.state === 'cancelled') return RECORD_STATUS.cancelled;
  return orderOf(seat)?.state === 'unpaid' ? RECORD_STATUS.unpaid : RECORD_STATUS.done;
}

function paymentOfSeat(seat: Seat) {
  const order = orderOf(seat);
  return order ? paymentOf(order) : undefined;
}

const seatsIn = (lesson: Lesson) => enrollmentsOf(lesson).filter(isLessonSeat);

/** One lesson, member or card is followed through all of the caller's stores. */
function seatsAsked(acting: Acting, call: Call): Seat[] {
  // A lesson id outranks member and card, and the date range is then not applied.
  if (call.has('scheduleId')) return seatsIn(requireLesson(acting, call.int('scheduleId')));
  if (!call.has('memberId') && !call.has('cardId')) return lessonsInScope(acting, call).flatMap(seatsIn);
  const { from, to } = scopeOf(call);
  // A card only leads to its owner here. seatsFound later keeps the seats that were paid with that
  // very card.
  const { memberId } = call.has('memberId')
    ? requireFile(call.int('memberId'), acting.business.id)
    : heldCards.need(call.int('cardId'));
  // These seats are found by member and not by lesson, so stores have to be checked one seat at a
  // time. Days compare as text, and both ends of the range are included.
  return enrollmentsOfMember(memberId)
    .filter(isLessonSeat)
    .filter(({ session }) => reaches(acting, session))
    .filter(({ session }) => (from ?? '') <= dayOfSession(session) && (!to || dayOfSession(session) <= to));
}

/**
 * The caller passes the function that yields its own status codes, because the two routes number
 * them differently. An empty list of statuses or courses filters nothing.
 */
function seatsFound(call: Call, codeOf: (seat: Seat) => number): Seat[] {
  const keyword = call.text('keyword').trim();
  const statuses = call.ints('status');
  const courseIds = call.ints('courseId');
  // The keyword may match the file's name, the trainee's name or the phone number.
  const wordsOf = (seat: Seat) => [fileOfSeat(seat).name, attendeeNameOf(seat), phoneOf(fileOfSeat(seat))];
  return seatsAsked(requirePlanRight(call, 'view'), call).filter(
    (seat) =>
      (courseIds.length === 0 || courseIds.includes(seat.session.course.id)) &&
      (statuses.length === 0 || statuses.includes(codeOf(seat))) &&
      (!call.has('cardId') || paymentOfSeat(seat)?.card?.cardId === call.int('cardId')) &&
      (!keyword || wordsOf(seat).some((word) => word.includes(keyword))),
  );
}

function recordToWire(seat: Seat) {
  // These five names are taken out of the plan because they would be misread on a record, where id
  // and status belong to the enrollment. They return below with a schedule or course prefix.
  const { id, name, status, isAlternate, isPrivate, ...plan } = planToWire(seat.session);
  const { stadiumId, date, startMin, endMin, spaceName, coachName } = plan;
  const enrollment = enrollmentToWire(seat);
  const order = orderOf(seat);
  const payment = paymentOfSeat(seat);
  // The enrollment is spread first, so the record's own status replaces the one it brings, which
  // is kept as enrollmentStatus. Moving the spread to the end would undo that.
  return {
    ...enrollment,
    scheduleId: id,
    scheduleName: name,
    scheduleStatus: status,
    scheduleIsAlternate: isAlternate,
    courseIsPrivate: isPrivate,
    stadiumId,
    date,
    startMin,
    endMin,
    spaceName,
    coachName,
    consumptionCount: order?.usage?.lessonUnits ?? 0,
    status: recordStatusOf(seat),
    enrollmentStatus: enrollment.status,
    transferAlternateId: offerOf(seat)?.id,
    orderCreatedAt: isoText(order?.createdAt ?? seat.createdAt),
    remark: seat.remark,
    // Both remarks are shown, so the same words are sent once.
    orderRemark: order?.remark === seat.remark ? '' : order?.remark,
    paymentProvider: payment && providerOf(payment),
    paymentAmount: payment?.cash,
    discountAmount: order?.coupon?.worth ?? order?.discount,
    paymentReviewRemark: payment?.review?.remark || payment?.remark,
  };
}

function waitToWire(seat: Seat) {
  const { session, wait } = seat;
  const file = fileOfSeat(seat);
  const order = orderOf(seat);
  const status = statusOf(seat);
  // The words given when the wait was cancelled stand only in the enrollment's log. They take
  // precedence over the remark made at signup.
  const cancellation = logOf('enrollment', seat.id).find(({ action }) => action === 'cancel');
  // A cutoff that equals the start of the lesson is sent as null, so a deadline appears only where
  // it differs from the start.
  return {
    id: seat.id,
    scheduleId: session.id,
    scheduleName: session.name,
    stadiumId: session.storeId,
    date: dayOfSession(session),
    timeText: clockOf(session).join('-'),
    coachName: coachNamesOf(session),
    price: session.price,
    memberDisplayName: file.name,
    memberPhone: phoneOf(file),
    status,
    // A wait that ran out reads as cancelled, as it does on the member's phone.
    autoPromotionExpired: seat.state === 'waiting' && status === STATUS.cancelled,
    queuedAt: isoText(seat.createdAt),
    deadline: wait?.cutoff === session.startsAt ? null : isoTextOrNull(wait?.cutoff),
    remark: cancellation?.detail.remark || seat.remark,
    orderAmount: order?.amount,
    orderStatus: order && ORDER_STATUS[order.state],
    orderNo: order?.no,
    paidAt: isoTextOrNull(paymentOfSeat(seat)?.paidAt),
  };
}

export const recordRoutes: Routes = {
  'GET /api/schedules/records'(call) {
    // Lessons that start together are ordered by lesson id, newest first, and seats of one lesson
    // by enrollment id, oldest first. The full tie-break keeps pages from overlapping.
    const latestFirst = seatsFound(call, recordStatusOf).sort(
      (a, b) => b.session.startsAt - a.session.startsAt || b.session.id - a.session.id || a.id - b.id,
    );
    return listPage(call, latestFirst, recordToWire);
  },

  'GET /api/schedules/waitlist'(call) {
    // A home asks for those who still wait by a first day without a last one.
    const isOutlook = call.has('dateStart') && !call.has('dateEnd') && !call.has('status');
    // The wait stays on a seat that was later promoted or cancelled, so those are listed as well,
    // unless the outlook asks only for seats still in the queue.
    return seatsFound(call, statusOf)
      .filter((seat) => seat.wait && (!isOutlook || statusOf(seat) === STATUS.waiting))
      .map(waitToWire);
  },
};
