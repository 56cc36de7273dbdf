// Putting a member on a plan: charged to a card, with an order to collect, or on the waitlist.
import { formatNumber } from '@/lib/format/number';

import type { EnrollBody } from './api';
import { clock } from './enrollmentRules';
import { minutesToStart } from './rules';
import type { PaymentCard, TeachingPlan } from './types';

export const MOST_SEATS = 20;

export const WAITLIST_CUTOFF_OPTIONS = [
  { minutes: 30, label: '开课前 30 分钟' },
  { minutes: 60, label: '开课前 60 分钟' },
];

export interface EnrollDraft {
  /** Null until it is chosen: then by card if the member has one. */
  payChoice: EnrollBody['payMethod'] | null;
  /** Null is the first of them. */
  cardId: number | null;
  seats: number;
  remark: string;
  cutoff: number;
  /** When the member was picked. The cut-offs on offer are computed for that time. */
  pickedAt: number;
}

export type EnrollTerms = ReturnType<typeof enrollTerms>;

export const NEW_ENROLLMENT: EnrollDraft = {
  payChoice: null,
  cardId: null,
  seats: 1,
  remark: '',
  cutoff: 60,
  pickedAt: 0,
};

/** The terms that the draft leads to. `cards` is null until they are known. */
export function enrollTerms(plan: TeachingPlan, draft: EnrollDraft, cards: readonly PaymentCard[] | null) {
  const remaining = Math.max(0, plan.totalCount - plan.useCount);
  const waitlist = remaining === 0 && plan.isAlternate;
  const payMethod = waitlist ? 'card' : (draft.payChoice ?? (cards?.length === 0 ? 'cash' : 'card'));
  const card = cards?.find(({ id }) => id === draft.cardId) ?? cards?.[0];
  const singleSeat = waitlist || payMethod === 'cash' || !!card?.singleSeatPerSchedule;
  const cutoffs = WAITLIST_CUTOFF_OPTIONS.filter(
    ({ minutes }) => minutes < minutesToStart(plan, draft.pickedAt),
  );
  const cutoff = (cutoffs.find(({ minutes }) => minutes === draft.cutoff) ?? cutoffs.at(-1))?.minutes;
  return {
    remaining,
    waitlist,
    payMethod,
    card,
    singleSeat,
    seats: singleSeat ? 1 : draft.seats,
    cutoffs,
    cutoff,
  };
}

export const enrollBody = (memberId: number, terms: EnrollTerms, remark: string): EnrollBody => ({
  memberId,
  payMethod: terms.payMethod,
  cardId: terms.payMethod === 'card' ? terms.card?.id : undefined,
  seatCount: terms.seats,
  allowWaitlist: true,
  waitlistLatestCancelMinutes: terms.waitlist ? terms.cutoff : undefined,
  remark: remark.trim() || undefined,
});

export function submitTitle({ waitlist, payMethod }: EnrollTerms): string {
  if (waitlist) return '提交候补';
  return payMethod === 'cash' ? '提交，去收款' : '提交并扣卡';
}

export const seatsHint = ({ name, minUseCount }: TeachingPlan, remaining: number) =>
  `${name} · 剩余 ${formatNumber(remaining)} 个名额${minUseCount ? ` · 成班 ${formatNumber(minUseCount)} 人` : ''}`;

export const waitlistDeadlineText = (deadline: string) =>
  clock(deadline) ? `${clock(deadline)} 前仍未递补成功将自动取消。` : '开课时仍未递补成功将自动取消。';

export const chargedText = (seats: number) =>
  seats > 1 ? `已扣卡，共添加 ${formatNumber(seats)} 个名额` : '已扣卡';
