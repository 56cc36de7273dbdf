/*
 * Words plays and enrollments for the screens: times, prices, names, counts, hints and the state
 * of sign-in and payment. The functions are pure and take parsed records, leaving the meaning of
 * codes to the predicates of the rules and to the label tables. A dash stands for a value that is
 * unknown or does not apply, which is kept apart from a real zero.
 */
import { formatNumber } from '@/lib/format/number';
import { timeSpanText } from '@/lib/format/time';
import { humanDateTime } from '@/lib/work/kit/dates';
import { centsWithUnit, formatCents } from '@/lib/work/kit/money';

import { PLAY_SIGN_STATUS } from './labels';
import { isEnrolled, isOnOffer, isPlayCancelled, isValidPlayRecord, isWaiting } from './rules';
import {
  ENROLLMENT,
  PAYMENT_CLOSED,
  SIGN,
  type PlayEnrollment,
  type PlayPlan,
  type PlayWaitEntry,
  type PlayWhen,
} from './types';

type Rows = readonly PlayEnrollment[];

export const playHours = ({ startMin, endMin }: PlayWhen) => timeSpanText(startMin, endMin);

export const playWhen = (play: PlayWhen) => `${play.date} ${playHours(play)}`;

export const playPriceText = ({ price }: PlayPlan) => `${formatCents(price)}/人`;

/**
 * Null means that no amount is known, while 0 is a real amount and is shown as money.
 */
export const yuanOrDash = (cents: number | null) => (cents === null ? '—' : centsWithUnit(cents));

/**
 * Uses `||` because a missing name is parsed as an empty string, which `??` would let through.
 */
export const playMemberName = ({ memberName, memberNickname, memberPhone, memberId }: PlayWaitEntry) =>
  memberName || memberNickname || memberPhone || (memberId ? `会员 #${memberId}` : '会员');

/**
 * The current offer comes first, since a place may have been transferred before and be on offer
 * again.
 */
export function playTransferText(row: PlayEnrollment): string {
  if (isOnOffer(row)) return '等待转让';
  return row.isTransferred ? '已转让' : '否';
}

/**
 * Nets the places on offer against those waiting. One offer and three waits give -2, shown as
 * '2人候补'; equal numbers give '0人候补'.
 */
export function playAlternateText(rows: Rows): string {
  const surplus =
    rows.filter((row) => isEnrolled(row) && isOnOffer(row)).length - rows.filter(isWaiting).length;
  return surplus > 0 ? `${surplus}个待转让` : `${Math.abs(surplus)}人候补`;
}

export const playCountNotes = ({ alternateCount, minUseCount }: PlayPlan) =>
  (alternateCount > 0 ? `（候补 ${alternateCount}）` : '') +
  (minUseCount > 0 ? `（${formatNumber(minUseCount)} 人成团）` : '');

/** For a day list that shows none of the `plays` it loaded. */
export function noPlaysText(plays: readonly PlayPlan[], canCreate: boolean): string {
  // Nothing loaded at all is a different case from plays hidden by the status filter, which are
  // counted below.
  if (plays.length === 0) return canCreate ? '点击右上角添加约球' : '暂时没有符合条件的约球';
  const cancelled = plays.filter(isPlayCancelled).length;
  const note = cancelled > 0 ? `（已取消 ${cancelled} 个）` : '';
  return `另有 ${formatNumber(plays.length)} 个其它状态的组局${note}，点上面的状态可以多选`;
}

export function otherRecordsHint(rows: Rows): string | undefined {
  const others = rows.filter((row) => !isValidPlayRecord(row)).length;
  return others > 0 ? `另有 ${others} 条候补 / 已取消的记录，在「约球记录」「候补列表」里看` : undefined;
}

/**
 * A play may count people without having rows for them; saying that nobody enrolled would
 * contradict its count.
 */
export const noEnrollmentsText = ({ useCount }: PlayPlan, rows: Rows) =>
  useCount > 0 && rows.length === 0 ? '该历史约球有报名人数，但尚无可展示的人员明细。' : '暂无报名';

/**
 * The warning about losing enrollments and waits is added only if a row is still enrolled or
 * waiting.
 */
export function cancelPlayText({ name }: PlayPlan, rows: Rows): string {
  const others = rows.some((row) => isEnrolled(row) || isWaiting(row))
    ? '；还没付款的报名和候补会一起取消'
    : '';
  return `${name}\u3000取消后不能再报名，也不能恢复${others}。`;
}

export const playCancelledText = (pendingRefunds: number) =>
  pendingRefunds > 0 ? `约球已取消，${formatNumber(pendingRefunds)} 笔退款待审核或处理中。` : '约球已取消。';

/**
 * An enrollment without an order has an empty `orderCreatedAt`, so its own creation time is used.
 */
export const orderTimeText = (row: PlayEnrollment, withYear = false) =>
  humanDateTime(row.orderCreatedAt || row.createdAt, withYear);

export const orderNumberText = ({ orderNo, orderId }: PlayEnrollment) =>
  orderNo || (orderId ? `#${orderId}` : '暂无订单');

/**
 * Undefined means no pill: for a cancelled enrollment, and also for a sign code without a label.
 */
export const signPillOf = ({ status, signStatus }: PlayEnrollment) =>
  status === ENROLLMENT.cancelled ? undefined : PLAY_SIGN_STATUS[signStatus];

export function signText(row: PlayEnrollment): string {
  if (isWaiting(row)) return '—';
  // The time is shown only once a sign-in state has been recorded, so a leftover time beside '未签到'
  // stays hidden.
  const time = row.signTime && row.signStatus !== SIGN.none ? `（${humanDateTime(row.signTime)}）` : '';
  return `${PLAY_SIGN_STATUS[row.signStatus]?.text ?? '—'}${time}`;
}

/**
 * A closed payment is ruled out first because it may still carry an amount that was not received.
 * For a card, the uses replace the money, and a count of 0 is left out instead of being shown as
 * zero uses.
 */
export function paidText({ paymentStatus, paymentAmount, cardId, consumeCount }: PlayEnrollment): string {
  if (paymentStatus === PAYMENT_CLOSED || paymentAmount === null) return '—';
  if (cardId === null) return yuanOrDash(paymentAmount);
  return consumeCount ? `会员卡抵扣 ${consumeCount} 次` : '会员卡抵扣';
}

/**
 * A known discount of 0 reads '否', while null, meaning unknown, reads as a dash.
 */
export function discountText({ paymentStatus, discountAmount }: PlayEnrollment): string {
  if (paymentStatus === PAYMENT_CLOSED || discountAmount === null) return '—';
  return discountAmount > 0 ? `是（优惠 ${yuanOrDash(discountAmount)}）` : '否';
}
