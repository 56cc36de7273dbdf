/*
 * Offers a coach's free hours and turns chosen ones into orders. Slots are not stored: slotsOf
 * works them out from the coach's hours, and the live orders tell which are taken. bookCoach
 * checks a choice against them and places one order per unbroken run of hours. The coach's consent
 * is not stored either; it counts as given ten seconds after the order was created, and payment,
 * refunds and the notice all go by that delay.
 */
import {
  DAY,
  dayOf,
  endMinutesOf,
  hhmm,
  HOUR,
  minutesOf,
  momentOf,
  monthDay,
  now,
  today,
} from '../../core/clock.ts';
import {
  defineOrderKind,
  isLive,
  refundStageByStart,
  reviewAtStore,
  reviewInFinance,
  type Order,
} from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import type { Coach } from './records.ts';

/**
 * Today is the first of these days, so the last bookable one is 13 days ahead.
 */
const COACH_DAYS = 14;
/**
 * In milliseconds. beforePay and tellOfConfirmation must share this value, or the notice would ask
 * for a payment that is still refused.
 */
const COACH_ANSWERS_AFTER = 10_000;
const PAY_WITHIN = 2 * HOUR;

/** One hour of a coach. Its id is the number of that hour since 1970. */
interface Slot {
  id: number;
  startsAt: number;
  /**
   * True while a live order holds the hour. It is worked out on each call, so an order that stops
   * being live frees its hours at once.
   */
  taken: boolean;
}

const coachOrders = defineOrderKind<{ coach: Coach; slotIds: number[]; message: string }>('tennis_coach', {
  line: null,
  type: 'schedule',
  // No store keeps it among its lessons.
  topFields: () => ({ saas_order_id: 0 }),
  // The end is the last slot plus one, since an id marks the start of its hour: slots 100 and 101
  // run from hour 100 to hour 102.
  describe: ({ title, detail: { coach, slotIds } }) => ({
    schedule_name: title,
    coach_name: coach.name,
    coach_avatar: coach.avatar,
    start_time: hhmm(minutesOf(Math.min(...slotIds) * HOUR)),
    end_time: hhmm(endMinutesOf((Math.max(...slotIds) + 1) * HOUR)),
  }),
  refundStage: refundStageByStart,
  // The money is the coach's own, so no store decides. Coaches agree to every refund, as they do to every booking.
  onRefundWaits(_, refund) {
    const agreed = { approved: true, by: null };
    if (refund.stage === 'finance') return reviewInFinance(refund, agreed);
    // The stage is read again when the timer fires, because the refund may have left the store
    // stage during the wait.
    at(now() + COACH_ANSWERS_AFTER, () => refund.stage === 'store' && reviewAtStore(refund, agreed));
  },
  beforePay(order) {
    if (now() < order.createdAt + COACH_ANSWERS_AFTER) refuse('教练确认后才能支付');
  },
});

const ordersOfCoach = coachOrders.index(({ detail }) => detail.coach.id);

export const liveOrdersOf = (coach: Coach) => ordersOfCoach(coach.id).filter(isLive);

/** The slots that have not begun, in order. */
export function slotsOf(coach: Coach): Slot[] {
  const held = new Set(liveOrdersOf(coach).flatMap(({ detail }) => detail.slotIds));
  // Each midnight is crossed with the coach's hours: ten hours over 14 days make 140 slots, less
  // those already begun. A slot that starts at this very moment is dropped too.
  return Array.from({ length: COACH_DAYS }, (_, day) => momentOf(today()) + day * DAY)
    .flatMap((midnight) => coach.hours.map((hour) => midnight + hour * HOUR))
    .filter((startsAt) => startsAt > now())
    .map((startsAt) => ({ id: startsAt / HOUR, startsAt, taken: held.has(startsAt / HOUR) }));
}

const hourText = ({ startsAt }: Slot) => `${monthDay(dayOf(startsAt))} ${hhmm(minutesOf(startsAt))}`;

/**
 * Groups ids into unbroken runs: [12, 9, 10] becomes [[9, 10], [12]]. Sorting first is what lets a
 * comparison with the last id alone find the neighbours, and toSorted leaves the caller's array as
 * it was.
 */
const lessonsOf = (slotIds: number[]) =>
  slotIds
    .toSorted((a, b) => a - b)
    .reduce<number[][]>((lessons, id) => {
      const lesson = lessons.at(-1);
      if (lesson?.at(-1) === id - 1) lesson.push(id);
      else lessons.push([id]);
      return lessons;
    }, []);

/** Hours that follow on each other are one lesson, and every lesson is an order of its own. The earliest comes first. */
export function bookCoach(coach: Coach, memberId: number, slotIds: number[], message = ''): Order[] {
  if (slotIds.length === 0) refuse('请选择时段');
  const chosen = slotsOf(coach).filter((slot) => slotIds.includes(slot.id));
  // Catches ids that are unknown, past or given twice: [9, 9] matches one slot, and 1 is less than
  // 2.
  if (chosen.length < slotIds.length) refuse('所选时段不可预约，请重选');
  const taken = chosen.filter((slot) => slot.taken);
  if (taken.length > 0) refuse(`${taken.map(hourText).join('、')} 已被预约，请重选`, 409);

  // All checks come before the first order is placed, so a choice with one bad hour books nothing.
  return lessonsOf(slotIds).map((hours) => {
    const startsAt = Math.min(...hours) * HOUR;
    const endsAt = startsAt + hours.length * HOUR;
    // Two hours at 28_000 cost 56_000. Payment is due in two hours or by the start, whichever is
    // earlier, so a lesson that begins in 30 minutes must be paid within those 30.
    return coachOrders.place({
      memberId,
      storeId: coach.storeId,
      title: `网球私教 · ${coach.name} ${hhmm(minutesOf(startsAt))}-${hhmm(endMinutesOf(endsAt))}`,
      amount: coach.pricePerHour * hours.length,
      period: { startsAt, endsAt },
      payBy: Math.min(startsAt, now() + PAY_WITHIN),
      detail: { coach, slotIds: hours, message },
    });
  });
}

/**
 * bookCoach does not call this, so whoever books must ask for the notice. The state is checked
 * when the timer fires, which spares members whose order is no longer waiting for payment.
 */
export function tellOfConfirmation(order: Order): void {
  at(order.createdAt + COACH_ANSWERS_AFTER, () => {
    if (order.state !== 'unpaid' || !order.period) return;
    const day = monthDay(dayOf(order.period.startsAt));
    notifyMember(order.memberId, {
      title: '教练已确认',
      content: `${day}「${order.title}」的预约已确认，请尽快完成支付。`,
      link: `/orders/${order.id}`,
    });
  });
}
