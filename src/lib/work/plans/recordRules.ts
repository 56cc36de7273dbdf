// Enrollments across plans: the lesson records and the waitlist.
import { formatNumber } from '@/lib/format/number';
import { joined, yesOrNo } from '@/lib/format/text';
import { toggleValue } from '@/lib/format/toggleValue';
import { routeId } from '@/lib/read/ids';
import { colors } from '@/lib/theme/tokens';
import { ORDER_STATUS } from '@/lib/work/core/labels';
import { humanDateTime, readMoment } from '@/lib/work/kit/dates';
import { centsWithUnit, formatCents } from '@/lib/work/kit/money';
import { STATUS_TINT, type StatusPill, type TintRole } from '@/lib/work/kit/statusTint';
import { maskPhone } from '@/lib/work/leads/phone';

import { logTime as recordTime } from './detailRules';
import { section } from './enrollmentDetail';
import { minToHm, SIGN_STATUS } from './labels';
import { numbersIn } from './listRules';
import { isUpcoming } from './rules';
import {
  ENROLLMENT_STATUS,
  PLAN_STATUS,
  type LessonRecord,
  type TransferResult,
  type WaitlistEntry,
} from './types';

export { recordTime };

/**
 * Partial, because the backend may send a code that the table lacks; every lookup needs a
 * fallback.
 */
type StatusTable = Partial<Record<number, { text: string; tone: TintRole }>>;

export type RecordAction = keyof typeof RECORD_ACTIONS;

type RecordScope = ReturnType<typeof recordScope>;

/**
 * Codes of the record itself. They must not be mixed with those of the plan: 2 is done here, but
 * in class for a plan.
 */
const RECORD = { unpaid: 1, done: 2, cancelled: 3, waiting: 5 } as const;

export const RECORD_STATUS: StatusTable = {
  1: { text: '等待确认', tone: 'pending' },
  2: { text: '成功', tone: 'done' },
  3: { text: '取消', tone: 'canceled' },
  5: { text: '候补中', tone: 'ready' },
};

/**
 * Also sets the order in which toggleRecordStatus writes the codes; a code missing here cannot be
 * chosen.
 */
export const RECORD_STATUS_CODES = [1, 2, 3, 5];
export const RECORD_DEFAULT_STATUS = '1,2';

export const RECORD_ACTIONS = {
  pay: { title: '支付', variant: 'primary' },
  transfer: { title: '转让名额', variant: 'primary' },
  cancelTransfer: { title: '取消转让', variant: 'outline' },
  cancelOrder: { title: '取消订单', variant: 'outline' },
  cancelWaitlist: { title: '取消候补', variant: 'outline' },
} as const;

const PAYMENT_TEXT: Partial<Record<number, string>> = { 1: '待支付', 2: '已支付', 3: '已退款', 4: '已关闭' };
/**
 * Paid and refunded. Only for these does the detail show an amount.
 */
const PAYMENTS_WITH_MONEY = [2, 3];

/**
 * Codes 1 and 4 read the same, while the filters below offer this text under code 1 alone.
 */
export const WAITLIST_STATUS: StatusTable = {
  2: { text: '等待候补', tone: 'ready' },
  1: { text: '候补成功', tone: 'done' },
  4: { text: '候补成功', tone: 'done' },
  3: { text: '取消', tone: 'canceled' },
};

/**
 * Unlike the lesson records, the waitlist is narrowed to one code at a time, and null stands for
 * no narrowing.
 */
export const WAITLIST_FILTERS = [
  { code: 2, label: '等待候补' },
  { code: 1, label: '候补成功' },
  { code: 3, label: '取消' },
  { code: null, label: '全部状态' },
];

export const WAITLIST_DEFAULT_STATUS = 2;

/** The plan, member or card to which an address narrows a list. */
export function recordScope(params: Partial<Record<string, string>>) {
  // Each of the three goes through routeId, and a result that is not truthy narrows nothing.
  const [scheduleId, memberId, cardId] = [params.scheduleId, params.memberId, params.cardId].map(routeId);
  // A date of another shape counts as absent.
  const date = /^\d{4}-\d{2}-\d{2}$/.test(params.date ?? '') ? params.date : undefined;
  const subtitle = joined([
    !!scheduleId && `只看这节课${date ? `（${date}）` : ''}`,
    !!memberId && '只看这位会员',
    !!cardId && '只看这张会员卡',
  ]);
  // The date alone does not make a scope; it only belongs to a plan, where daysAsked and the
  // subtitle use it.
  return { scheduleId, memberId, cardId, date, subtitle, isScoped: !!(scheduleId || memberId || cardId) };
}

/**
 * For one plan the chosen range is ignored. If the address gave no date, both ends are undefined
 * and the days set no limit.
 */
export const daysAsked = ({ scheduleId, date }: RecordScope, range: { start: string; end: string } | null) =>
  scheduleId ? { dateStart: date, dateEnd: date } : { dateStart: range?.start, dateEnd: range?.end };

/**
 * Without a plan id the same array comes back, not a copy, so callers should not change it in
 * place.
 */
export const onlySchedule = <Row extends { scheduleId: number }>(rows: Row[], planId?: number | null) =>
  planId ? rows.filter(({ scheduleId }) => scheduleId === planId) : rows;

/**
 * Narrows by plan and by card only; memberId of the scope is not looked at here.
 */
export const recordsWithin = (records: LessonRecord[], { scheduleId, cardId }: RecordScope) =>
  onlySchedule(records, scheduleId).filter((record) => !cardId || record.cardId === cardId);

/**
 * The codes come out in the fixed order, whatever the order of the clicks: '2' with 1 added
 * becomes '1,2'. Switching off the last one leaves '', the empty filter.
 */
export function toggleRecordStatus(list: string, code: number): string {
  const chosen = toggleValue(numbersIn(list), code);
  return RECORD_STATUS_CODES.filter((one) => chosen.includes(one)).join(',');
}

/**
 * A code without an entry gets the plain grey of the theme instead of failing.
 */
function tintOf(table: StatusTable, code: number): string {
  const tone = table[code]?.tone;
  return tone ? STATUS_TINT[tone] : colors.inkTertiary;
}

/**
 * The note about the transfer is added to the status rather than replacing it, so a done record on
 * offer reads '成功 →转让中'.
 */
export const recordStatusText = ({ status, transferAlternateId }: LessonRecord) =>
  `${RECORD_STATUS[status]?.text ?? '未知'}${transferAlternateId ? ' →转让中' : ''}`;

export const recordPill = (record: LessonRecord): StatusPill => ({
  text: recordStatusText(record),
  tint: tintOf(RECORD_STATUS, record.status),
});

/**
 * Only the start is checked for null; a record without one has no clock at all, not half of one.
 */
const recordClock = ({ startMin, endMin }: LessonRecord) =>
  startMin === null ? '' : `${minToHm(startMin)}-${minToHm(endMin)}`;

/**
 * The trim removes the space left behind when there is no clock.
 */
export const recordWhen = (record: LessonRecord) => `${record.date} ${recordClock(record)}`.trim();

/**
 * Uses || so that an empty name or phone also passes on to the next choice; the member's number is
 * the last resort.
 */
export const recordMember = ({ memberName, memberPhone, memberId }: LessonRecord) =>
  memberName || maskPhone(memberPhone) || `会员 ${memberId}`;

export const awaitsPayment = ({ status }: LessonRecord) => status === RECORD.unpaid;

/**
 * An unpaid order shows what is due, any other order what was paid. Without an order the text
 * tells a trial apart, since a trial is booked without one.
 */
export function recordMoney(record: LessonRecord): string {
  const { orderId, dueAmount, paidAmount, isTrial, cardName } = record;
  const noOrder = isTrial ? '体验预约，无订单' : '无订单';
  return joined([
    orderId ? centsWithUnit(awaitsPayment(record) ? dueAmount : paidAmount) : noOrder,
    cardName,
  ]);
}

/**
 * A completed enrollment may still be signed, and so may one in a completed plan; only a cancelled
 * plan rules it out. This is wider than recordActions, which looks for enrolled alone.
 */
export const recordCanSign = ({ status, scheduleStatus, enrollmentStatus }: LessonRecord) =>
  status === RECORD.done &&
  scheduleStatus !== PLAN_STATUS.cancelled &&
  (enrollmentStatus === ENROLLMENT_STATUS.enrolled || enrollmentStatus === ENROLLMENT_STATUS.completed);

/**
 * The checks run from the widest to the narrowest, and their order matters. Each return relies on
 * the cases before it being settled, and the order of the result is the order of the buttons'
 * keys.
 */
export function recordActions(record: LessonRecord, { readOnly }: { readOnly: boolean }): RecordAction[] {
  const { status, orderId, scheduleStatus } = record;
  if (readOnly || scheduleStatus === PLAN_STATUS.cancelled) return [];
  // Payment is worked out before the plan's progress is checked, because an unpaid order can still
  // be collected after the lesson. It needs an order to pay.
  const collecting: RecordAction[] = awaitsPayment(record) && orderId ? ['pay'] : [];
  if (!isUpcoming(scheduleStatus)) return collecting;
  // Must come before the check for enrolled: someone on the waitlist is not enrolled yet and would
  // otherwise get no action.
  if (status === RECORD.waiting) return ['cancelWaitlist'];
  if (record.enrollmentStatus !== ENROLLMENT_STATUS.enrolled) return [];
  if (awaitsPayment(record)) return [...collecting, 'cancelOrder'];
  if (status !== RECORD.done) return [];
  // While a transfer is running it can be withdrawn, but a second one is not offered.
  if (record.transferAlternateId) return ['cancelTransfer', 'cancelOrder'];
  // A transfer needs a plan that takes a waitlist, a real order and no trial. Otherwise cancelling
  // is all that is left.
  return record.scheduleIsAlternate && !record.isTrial && orderId
    ? ['transfer', 'cancelOrder']
    : ['cancelOrder'];
}

export function recordDetailSections(
  record: LessonRecord,
  { stadiumName, paymentText }: { stadiumName?: string; paymentText?: string },
) {
  const { orderId, cardId, cardName, paymentId, paymentStatus, paidAmount } = record;
  // With a card, the amount paid on the record counts. Otherwise the payment's own amount goes
  // first, and ?? lets a payment of 0 stand instead of falling through to paidAmount.
  const paid = cardId ? paidAmount : (record.paymentAmount ?? paidAmount);
  // The keys are the labels on the screen. Values joined by && turn falsy when there is no order
  // or payment, and a section left without rows is dropped at the end.
  return [
    section('订单', {
      订单记录: record.orderNo || orderId,
      姓名: record.memberName,
      电话: record.memberPhone,
      订单状态: recordStatusText(record),
      点到状态: SIGN_STATUS[record.signStatus]?.text ?? '未点到',
    }),
    section('上课信息', {
      门店: stadiumName,
      教学计划: record.scheduleName,
      上课日期: record.date,
      上课时间: recordClock(record),
      开课场地: record.spaceName,
      教练: record.coachName,
      消耗课时: formatNumber(record.consumptionCount),
      是否为私教: yesOrNo(record.courseIsPrivate),
      是否为体验: yesOrNo(record.isTrial),
      预订时间: recordTime(record.orderCreatedAt),
      订单金额: orderId && centsWithUnit(record.dueAmount),
      订单备注: record.remark,
    }),
    section('支付信息', {
      支付ID: paymentId,
      收款方式: cardId ? `会员卡${cardName && `（${cardName}）`}` : paymentText,
      支付时间: recordTime(record.paidAt),
      支付金额: PAYMENTS_WITH_MONEY.includes(paymentStatus) && centsWithUnit(paid),
      是否使用优惠: paymentId && yesOrNo(record.discountAmount > 0),
      支付状态: paymentId && PAYMENT_TEXT[paymentStatus],
      支付备注: record.paymentReviewRemark,
    }),
  ].filter(({ rows }) => rows.length > 0);
}

/**
 * Three outcomes: nobody has taken the place, someone has but still owes the payment, or the
 * payment is done. The original enrollment is returned only after payment, so the title says
 * completed in the last case alone.
 */
export function recordTransferOutcome({ matched }: TransferResult): [title: string, text: string] {
  if (!matched) {
    return ['已挂出转让', '有候补会员接手并付款后原报名自动退回；一直没人接手的话，开课时自动撤回。'];
  }
  return matched.paid
    ? ['转让已成交', '已有候补会员接手并完成扣课，原报名稍后自动退回并取消。']
    : ['已挂出转让', '已有候补会员接手，等待对方付款；付款后原报名自动退回。'];
}

export const cancelWaitTip = (member: string, planName: string) =>
  `取消 ${member} 对「${planName || '这节课'}」的候补。候补期间没有扣费，取消后不再排队。`;

export const isStillWaiting = ({ status }: WaitlistEntry) => status === ENROLLMENT_STATUS.waiting;

/**
 * An expired promotion period goes before the status, so such an entry shows amber whatever its
 * code.
 */
export const waitlistPill = ({ status, autoPromotionExpired }: WaitlistEntry): StatusPill =>
  autoPromotionExpired
    ? { text: '已过自动递补期', tint: colors.amber }
    : { text: WAITLIST_STATUS[status]?.text ?? '—', tint: tintOf(WAITLIST_STATUS, status) };

/** Empty for what is no time. */
export const waitlistTime = (time: string) => (readMoment(time) ? humanDateTime(time) : '');

/** What the detail says under the member. */
export function waitlistFacts(entry: WaitlistEntry, storeName?: string): [label: string, value?: string][] {
  // Null means that there is no order. An amount of 0 is an order too and is formatted as money,
  // so the tests below compare with null instead of truthiness.
  const { orderAmount, orderStatus } = entry;
  return [
    ['状态', waitlistPill(entry).text],
    ['门店', storeName],
    ['教学计划', entry.scheduleName],
    ['上课时间', `${entry.date} ${entry.timeText}`],
    ['教练', entry.coachName || '未安排'],
    ['课程价格', formatCents(entry.price)],
    ['订单金额', orderAmount === null ? '暂无订单' : formatCents(orderAmount)],
    ['订单状态', orderStatus === null ? '暂无订单' : ORDER_STATUS[orderStatus]?.text],
    ['支付时间', waitlistTime(entry.paidAt) || '暂无支付记录'],
    ['订单编号', entry.orderNo || '暂无订单'],
    ['候补时间', waitlistTime(entry.queuedAt)],
    ['自动递补截止', waitlistTime(entry.deadline) || '开课时'],
    ['备注', entry.remark],
  ];
}
