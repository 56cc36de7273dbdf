// A trial is a seat in a lesson, and what staff keep about it. Its state is read from the seat.

import { DAY, now } from '../../core/clock.ts';
import { watchLedger, type Order } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import { cardSoldBy } from '../cards/buying.ts';
import { lessonOrders, type Lesson } from '../course/records.ts';
import { enrollmentOf, freeOf } from '../signup/places.ts';
import { enrollmentsOfMember, orderOf, type Enrollment } from '../signup/records.ts';
import { placeEnrollment, watchEnrollments } from '../signup/signups.ts';

export const HALVES = { whole: '', first: '上半节', second: '下半节' } as const;

const DAYS_TO_BUY = 30;
const DAYS_TO_BE_CALLED = 7;

export interface Trial {
  id: number;
  seat: Enrollment<Lesson>;
  /** As they were when it was booked. */
  name: string;
  phone: string;
  coachId: number | null;
  advisorId: number | null;
  bookedBy: number | null;
  /** Charged at the lesson's ordinary price. */
  isSecond: boolean;
  mode: 'free' | 'store' | 'wechat' | 'external';
  /** Another platform's voucher, for the mode `external`. */
  voucher: { platform: string; code: string } | null;
  attachments: string[];
  remark: string;
  markedFailed: boolean;
  /** The sale of the card that the member bought afterwards. */
  sale: Order | null;
  internalFeedback: string;
  feedbackAt: number | null;
  createdAt: number;
}

export const trials = new Table<Trial>('体验记录不存在或不在你的范围内', 7001);

export const trialsAtStore = trials.index(({ seat }) => seat.session.storeId);
export const trialsOfPhone = trials.index(({ phone }) => phone);

const trialsBySeat = trials.index(({ seat }) => seat.id);

export const businessOfTrial = ({ seat }: Trial) => stores.need(seat.session.storeId).businessId;

export const owesFee = ({ seat }: Trial) => orderOf(seat)?.state === 'unpaid';

/** A trial is completed once its guest was called present and the fee has come. */
export function stateOf(trial: Trial): 'booked' | 'completed' | 'canceled' {
  const { state, session, rollCall } = trial.seat;
  if (state === 'cancelled' || session.state === 'cancelled') return 'canceled';
  return rollCall?.answer === 'present' && !owesFee(trial) ? 'completed' : 'booked';
}

export function lifecycleOf(trial: Trial): ReturnType<typeof stateOf> | 'converted' | 'failed' {
  const state = stateOf(trial);
  const { rollCall, session } = trial.seat;
  if (state === 'canceled') return state;
  if (trial.sale) return 'converted';
  const lapsesAt = session.endsAt + (state === 'completed' ? DAYS_TO_BUY : DAYS_TO_BE_CALLED) * DAY;
  return trial.markedFailed || rollCall?.answer === 'absent' || now() > lapsesAt ? 'failed' : state;
}

export const isStanding = (trial: Trial) => stateOf(trial) !== 'canceled';

/** Those that were not cancelled, the latest lesson first. */
export const trialsOfMember = (memberId: number, businessId: number) =>
  enrollmentsOfMember(memberId)
    .flatMap((seat) => trialsBySeat(seat.id))
    .filter((trial) => isStanding(trial) && businessOfTrial(trial) === businessId)
    .sort((a, b) => b.seat.session.startsAt - a.seat.session.startsAt);

const watchers: ((trial: Trial) => void)[] = [];

/** Hears of every booking, and of whatever may have completed or cancelled a trial. */
export const watchTrials = (watcher: (trial: Trial) => void) => void watchers.push(watcher);

const tellWatchers = (trial: Trial) => watchers.forEach((watcher) => watcher(trial));

const onSeatChanged = (seat: Enrollment) => trialsBySeat(seat.id).forEach(tellWatchers);

watchEnrollments(onSeatChanged);
watchLedger({
  onPaid: (order) => lessonOrders.is(order) && onSeatChanged(order.detail),
  // Not before the money is certain: an offline payment may yet be rejected.
  onConfirmed(order) {
    const card = cardSoldBy(order.id);
    for (const trial of card ? trialsOfMember(card.memberId, order.businessId) : []) {
      if (trial.sale) continue;
      trial.sale = order;
      logOperation('trial', trial.id, 'trial.convert', { summary: card?.terms.name });
    }
  },
});

export interface TrialDraft extends Partial<
  Pick<
    Trial,
    'id' | 'coachId' | 'advisorId' | 'bookedBy' | 'isSecond' | 'mode' | 'voucher' | 'attachments' | 'remark'
  >
> {
  memberId: number;
  name: string;
  place?: NonNullable<Enrollment['trial']>;
  /** Makes an order for the fee, which the caller has to have paid. Without it the trial is free. */
  fee?: { amount: number; payBy?: number; channelId?: number | null };
}

/** Unchecked, and unknown to the watchers: for seeds. */
export function placeTrial(lesson: Lesson, { memberId, place, fee, ...draft }: TrialDraft): Trial {
  const { coachId = null, advisorId = null, bookedBy = null } = draft;
  const seat = placeEnrollment(lesson, {
    memberId,
    staffId: bookedBy ?? undefined,
    trial: place ?? { segment: 'whole' },
    order: fee
      ? {
          title: `${lesson.name}（体验${HALVES[place?.segment ?? 'whole']}）`,
          amount: fee.amount,
          payBy: fee.payBy,
          credit: { advisorId, coachId, channelId: fee.channelId },
        }
      : null,
  }) as Enrollment<Lesson>;
  const trial = trials.add({
    isSecond: false,
    mode: fee ? 'wechat' : 'free',
    voucher: null,
    attachments: [],
    remark: '',
    ...draft,
    seat,
    phone: members.need(memberId).phone,
    coachId,
    advisorId,
    bookedBy,
    markedFailed: false,
    sale: null,
    internalFeedback: '',
    feedbackAt: null,
    createdAt: now(),
  });
  logOperation('trial', trial.id, 'trial.book', { staffId: bookedBy, remark: trial.remark });
  return trial;
}

/** A trial neither waits for a place nor takes over one that is on offer. */
export function checkRoomForTrial(lesson: Lesson, memberId: number | undefined, extra = false): void {
  if (lesson.state === 'cancelled') refuse('本节课已取消，请另选一节');
  if (enrollmentOf(lesson, memberId)) refuse('该学员已在本节课的名单中，请勿重复预约', 409);
  if (!extra && freeOf(lesson) < 1) refuse('名额已满', 409);
}

export function bookTrial(lesson: Lesson, draft: TrialDraft): Trial {
  checkRoomForTrial(lesson, draft.memberId, draft.place?.extra);
  const trial = placeTrial(lesson, draft);
  tellWatchers(trial);
  return trial;
}
