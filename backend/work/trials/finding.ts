// Which trials a staff member reaches.

import { members } from '../../core/people.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { feedbacks } from '../../platform/training/records.ts';
import { orderOf } from '../../platform/signup/records.ts';
import {
  businessOfTrial,
  lifecycleOf,
  owesFee,
  stateOf,
  trials,
  trialsAtStore,
  type Trial,
} from '../../platform/trial/trials.ts';
import { liveLeadOf } from '../leads/records.ts';
import { fileOfSeat } from '../plans/wire.ts';

/**
 * Viewing hangs on the page `/trials`, the other deeds on a button: 'create' asks for
 * `trials.edu_trial_create` and `edu:trial:create`. The answer is the acting staff member whom the
 * functions below take.
 */
export const requireTrialRight = (call: Call, deed: 'view' | 'create' | 'edit') =>
  requireRight(call, deed === 'view' ? '/trials' : `trials.edu_trial_${deed}`, `edu:trial:${deed}`);

/**
 * Either link is enough, so a second coach of the session reaches the trial as well as the one
 * named on it.
 */
export const isCoachedBy = ({ coachId, seat }: Trial, staffId: number) =>
  coachId === staffId || seat.session.coachIds.includes(staffId);

/** Also one that a colleague booked, before the customer was handed on. */
const isOfCustomerOf = (trial: Trial, staffId: number) =>
  [trial, fileOfSeat(trial.seat), liveLeadOf(businessOfTrial(trial), phoneOfTrial(trial))].some(
    (record) => record?.advisorId === staffId,
  );

/** A coach reaches the trials in their lessons, an advisor their customers', anybody else those of their stores. */
function reaches({ portal, staff }: Acting, trial: Trial): boolean {
  if (portal === 'coach') return isCoachedBy(trial, staff.id);
  return portal === 'sales'
    ? isOfCustomerOf(trial, staff.id)
    : storeIdsOf(staff).includes(trial.seat.session.storeId);
}

/**
 * Gathers by the stores the caller acts for, then narrows with the same `reaches` that
 * `requireTrial` applies to a single id.
 */
export const trialsReachedBy = (acting: Acting) =>
  acting.storeIds.flatMap(trialsAtStore).filter((trial) => reaches(acting, trial));

export const requireTrial = (acting: Acting, id: number) =>
  trials.need(id, (trial) => reaches(acting, trial));

/**
 * A seat may have several records; `coachFeedbackOf` takes the last, and undefined stands for none
 * written.
 */
const feedbacksOfSeat = feedbacks.index(({ seat }) => seat.id);

/** The very record that the member reads. */
export const coachFeedbackOf = ({ seat }: Trial) => feedbacksOfSeat(seat.id).at(-1);

export const awaitsFeedback = (trial: Trial) => stateOf(trial) === 'completed' && !coachFeedbackOf(trial);

/** The number may have changed since the booking. */
export const phoneOfTrial = ({ seat, phone }: Trial) => members.need(seat.memberId).phone || phone;

/** Its lead's; once that has become a member, their file's. */
export function channelIdOfTrial(trial: Trial): number | null {
  // The member file is needed even when a lead exists, because the lead is looked up by the file's
  // business and the current phone number. A lead without a channel also falls back to the file's.
  const file = fileOfSeat(trial.seat);
  return liveLeadOf(file.businessId, phoneOfTrial(trial))?.channelId ?? file.channelId;
}

function payStateOf(trial: Trial): 'paid' | 'verified' | 'unpaid' {
  const order = orderOf(trial.seat);
  // Stands before the voucher test, so a voucher trial whose fee is still owed, or whose order was
  // cancelled, does not read as verified.
  if (owesFee(trial) || order?.state === 'cancelled') return 'unpaid';
  if (trial.voucher) return 'verified';
  // A free trial has a paid order with amount 0 and therefore counts as 'unpaid' here.
  return order?.state === 'paid' && order.amount > 0 ? 'paid' : 'unpaid';
}

const startOf = ({ seat }: Trial) => seat.session.startsAt;
const bookedAt = ({ createdAt }: Trial) => createdAt;

/** The latest booking first, or by `sort` the latest lesson. */
export function listTrials(acting: Acting, call: Call): Trial[] {
  const { covers } = scopeOf(call);
  const keyword = call.text('keyword').trim().toLowerCase();
  // Pools the values given under all the names; with none given every trial passes.
  // `lifecycle=failed,canceled` lets through either. Ids are compared as text because the query
  // holds text.
  function isAsked(own: string | number | null, ...names: string[]): boolean {
    const wanted = names.flatMap((name) => call.list(name));
    return wanted.length === 0 || wanted.includes(String(own));
  }
  // Sorting and the date range choose their moments separately: without parameters the list is
  // ordered by booking but filtered by the lesson's start.
  const momentOf = call.text('sort') === 'time' ? startOf : bookedAt;
  const dateOf = call.text('dateBasis') === 'booked' ? bookedAt : startOf;

  // The channel is worked out only when asked for, which spares a file and lead lookup for each
  // trial. An empty keyword is contained in any text and so filters nothing. Equal moments fall
  // back to the higher id, which keeps paging steady.
  return trialsReachedBy(acting)
    .filter(
      (trial) =>
        covers(trial.seat.session.storeId, dateOf(trial)) &&
        isAsked(trial.seat.session.id, 'scheduleId') &&
        isAsked(trial.coachId, 'coachId', 'coachIds') &&
        isAsked(trial.advisorId, 'advisorId', 'advisorIds') &&
        isAsked(lifecycleOf(trial), 'lifecycle') &&
        isAsked(stateOf(trial), 'state') &&
        (!call.has('channel') || isAsked(channelIdOfTrial(trial), 'channel')) &&
        isAsked(payStateOf(trial), 'payState') &&
        (call.text('todo') !== 'feedback' || awaitsFeedback(trial)) &&
        [trial.name, phoneOfTrial(trial)].some((text) => text.toLowerCase().includes(keyword)),
    )
    .sort((a, b) => momentOf(b) - momentOf(a) || b.id - a.id);
}
