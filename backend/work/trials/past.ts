// Trials of the seeded past. A lead who wants one joins the next class that their store holds.

import { backdated, HOUR, MINUTE, now } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import type { Store } from '../../core/stores.ts';
import { openAccount, type Stranger } from '../../history/customers.ts';
import type { Luck } from '../../history/day.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { freeOf } from '../../platform/signup/places.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { callRoll } from '../../platform/signup/signups.ts';
import { writeFeedback } from '../../platform/training/records.ts';
import { placeTrial, type Trial } from '../../platform/trial/trials.ts';

/**
 * Waits in `guestsByStore` from `expectGuest` until `receiveGuests` finds a lesson for them.
 */
interface Guest {
  stranger: Stranger;
  /** When the advisor books it. */
  bookedAt: number;
  /** Their story goes on from here, as of the booking. */
  onBooked(trial: Trial, comes: boolean): void;
}

/**
 * Guests beyond the second stay in the queue for a later lesson of the store.
 */
const GUESTS_A_LESSON = 2;

const FEEDBACK = [
  '球感不错，十几分钟就能连续过网。建议从入门班开始，每周两次。',
  '有运动底子，脚步快，手腕动作偏多，先把拍面固定下来。',
  '第一次拿拍，学得很认真，下次重点练击球点。',
  '协调性好，体能稍弱，适合小班慢节奏。',
  '以前打过，恢复得很快，可以直接跟进阶班。',
];

/**
 * Shared by the two exported functions and keyed by store id. A guest is taken out on being
 * received, so nobody is booked twice.
 */
const guestsByStore = new Map<number, Guest[]>();

export function expectGuest(store: Store, guest: Guest): void {
  guestsByStore.set(store.id, [...(guestsByStore.get(store.id) ?? []), guest]);
}

/**
 * The account comes first, since both the member file and the trial need its id. It runs under the
 * backdated clock of `receiveGuests`, so the payment falls at the booking too.
 */
function book(lesson: Lesson, stranger: Stranger, luck: Luck): Trial {
  const { name, advisorId, channelId } = stranger;
  const memberId = openAccount(stranger).id;
  openMemberFile(memberId, lesson.storeId, { name, advisorId, channelId });
  // A full lesson takes the guest as an extra. The chance of a fee is drawn only when the lesson
  // has a trial price, so changing prices also shifts the later draws of `luck`.
  const trial = placeTrial(lesson, {
    memberId,
    name,
    advisorId,
    coachId: lesson.coachIds[0],
    bookedBy: advisorId,
    place: { segment: 'whole', extra: freeOf(lesson) < 1 },
    fee: lesson.trialPrice > 0 && luck.chance(0.6) ? { amount: lesson.trialPrice, channelId } : undefined,
  });
  const order = orderOf(trial.seat);
  if (order) payOrder(order, { method: 'wechat' });
  return trial;
}

/**
 * For a lesson from 10:00 to 11:00 the roll is called at 10:03 and the feedback written at 11:20.
 * A guest who stays away gets no feedback.
 */
function attend(trial: Trial, comes: boolean, luck: Luck): void {
  const { seat } = trial;
  const staffId = trial.coachId ?? undefined;
  backdated(seat.session.startsAt + 3 * MINUTE, () => callRoll(seat, comes ? 'present' : 'absent', staffId));
  if (!comes) return;
  backdated(seat.session.endsAt + 20 * MINUTE, () => {
    writeFeedback(seat, { content: luck.pick(FEEDBACK), images: [] });
    trial.feedbackAt = now();
    logOperation('trial', trial.id, 'trial.coachFeedback', { staffId });
  });
}

export function receiveGuests(lesson: Lesson, luck: Luck): void {
  const waiting = guestsByStore.get(lesson.storeId) ?? [];
  // A guest has to have booked more than 12 hours before the start; one who booked 10 hours before
  // waits for another lesson.
  const due = waiting.filter(({ bookedAt }) => bookedAt < lesson.startsAt - 12 * HOUR);
  for (const guest of due.slice(0, GUESTS_A_LESSON)) {
    // `due` is an array of its own, so taking guests out of `waiting` does not upset the loop.
    waiting.splice(waiting.indexOf(guest), 1);
    // Somebody who has waited five days is booked 72 hours before the lesson; somebody who asked
    // 20 hours before keeps that moment.
    backdated(Math.max(guest.bookedAt, lesson.startsAt - 72 * HOUR), () => {
      const trial = book(lesson, guest.stranger, luck);
      const comes = luck.chance(0.92);
      attend(trial, comes, luck);
      guest.onBooked(trial, comes);
    });
  }
}
