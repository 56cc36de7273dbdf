import { channels } from '../../core/channels.ts';
import { dateTimeText, endMinutesOf, isoText, isoTextOrNull, minutesOf } from '../../core/clock.ts';
import { amountDue, attemptsOf, paymentOf, type Order, type Payment } from '../../core/ledger.ts';
import { logOf, type LogLine } from '../../core/log.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { sign } from '../../core/signature.ts';
import { staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { courtNamesOf, dayOfSession, orderOf, signStatusOf } from '../../platform/signup/records.ts';
import { lifecycleOf, stateOf, type Trial } from '../../platform/trial/trials.ts';
import { usableTypesOf } from '../checkout/collecting.ts';
import { verificationOf } from '../checkout/vouchers.ts';
import { liveLeadOf } from '../leads/records.ts';
import { fileOfSeat } from '../plans/wire.ts';
import { channelIdOfTrial, coachFeedbackOf, phoneOfTrial } from './finding.ts';

export const STATUS = { booked: 1, completed: 2, canceled: 3 } as const;

const ORDER_STATUS = { unpaid: 1, paid: 2, cancelled: 3, refunded: 4 } as const;

const ACTION_TEXT: Record<string, string> = {
  'trial.book': '预约体验',
  'trial.edit': '修改体验信息',
  'trial.cancel': '取消体验',
  'trial.coachFeedback': '填写课后反馈',
  'trial.internalFeedback': '填写内部反馈',
  'trial.convert': '办卡成单',
};

const UNCONFIRMED = '平台暂未返回核销结果，请稍后到体验详情的日志里核对，不要重复预约。';

const voucherCodeOf = ({ id }: Trial) => `TY${String((id * 7_368_787) % 100_000_000).padStart(8, '0')}`;

export function trialToWire(trial: Trial) {
  const { seat, coachId, advisorId, voucher } = trial;
  const lesson = seat.session;
  const order = orderOf(seat);
  const file = fileOfSeat(seat);
  const state = stateOf(trial);
  const lead = liveLeadOf(file.businessId, phoneOfTrial(trial));
  const isCharged = order && !voucher;
  return {
    id: trial.id,
    status: STATUS[state],
    lifecycle: lifecycleOf(trial),
    isConverted: trial.sale !== null,
    manualFailed: trial.markedFailed,
    memberId: file.id,
    trialNickname: trial.name,
    trialPhone: phoneOfTrial(trial),
    scheduleId: lesson.id,
    scheduleName: lesson.name,
    courseName: lesson.course.name,
    scheduleDate: dayOfSession(lesson),
    startMin: minutesOf(lesson.startsAt),
    endMin: endMinutesOf(lesson.endsAt),
    appointAt: dateTimeText(lesson.startsAt).slice(0, 16),
    stadiumName: stores.need(lesson.storeId).name,
    spaceName: courtNamesOf(lesson).join('、'),
    coachId,
    coachName: staffName(coachId),
    advisorId,
    advisorName: staffName(advisorId),
    enrollmentId: seat.id,
    signStatus: signStatusOf(seat),
    isSecond: trial.isSecond,
    trialSegment: seat.trial?.segment === 'whole' ? 'full' : seat.trial?.segment,
    remark: trial.remark,
    experiencePrice: isCharged ? paymentOf(order)?.cash || amountDue(order) : 0,
    settlementMode: trial.mode,
    settlementOrderStatus: order && ORDER_STATUS[order.state],
    voucherCode: state === 'canceled' || order?.state === 'unpaid' ? '' : voucherCodeOf(trial),
    externalPlatform: voucher?.platform,
    externalCode: voucher?.code,
    attachments: trial.attachments,
    coachFeedback: coachFeedbackOf(trial)?.content,
    internalFeedback: trial.internalFeedback,
    feedbackAt: isoTextOrNull(trial.feedbackAt),
    createdAt: isoText(trial.createdAt),
    completedAt: isoTextOrNull(state === 'completed' ? seat.rollCall?.at : null),
    channelName: channels.get(channelIdOfTrial(trial) ?? 0)?.name,
    inviterName: staffName(lead?.inviterId ?? trial.bookedBy),
  };
}

export function bookingToWire(trial: Trial) {
  const order = orderOf(trial.seat);
  const { state, error } = (order && verificationOf(order)) ?? {};
  return {
    id: trial.id,
    settlement: {
      externalState: state,
      externalError: state === 'pending' ? UNCONFIRMED : error,
      voucherCode: trialToWire(trial).voucherCode,
    },
  };
}

type Line = Pick<LogLine, 'at' | 'action' | 'staffId' | 'detail'> & { id: number | string; text?: string };

/** What happened to its fee and its seat, which keep records of their own. */
function linesBeside({ seat, createdAt }: Trial): Line[] {
  const order = orderOf(seat);
  const [payment, check] = order ? [paymentOf(order), verificationOf(order)] : [];
  const lines: Line[] = [];
  if (check && check.state !== 'verified') {
    const detail = { summary: check.error || '平台尚未确认核销' };
    lines.push({
      id: 'check',
      action: 'trial.verify',
      text: '平台核销',
      at: createdAt,
      staffId: null,
      detail,
    });
  }
  if (payment?.cash) {
    const text = check ? '平台核销成功' : '收体验费';
    const detail = { summary: `${payment.typeName} ${yuanWithUnit(payment.cash)}` };
    lines.push({
      id: 'fee',
      action: 'trial.pay',
      text,
      at: payment.paidAt,
      staffId: payment.takenBy,
      detail,
    });
  }
  const release = logOf('enrollment', seat.id).find(({ action }) => action === 'cancel');
  if (release) {
    const why = order?.state === 'refunded' ? '体验费已退款' : '体验费支付单已关闭';
    const remark = release.detail.remark ?? (order ? why : '');
    lines.push({ ...release, action: 'trial.cancel', detail: { remark } });
  }
  return lines;
}

export const trialDetailToWire = (trial: Trial) => ({
  ...trialToWire(trial),
  logs: [...logOf('trial', trial.id).reverse(), ...linesBeside(trial)].map((line: Line) => ({
    id: line.id,
    createdAt: isoText(line.at),
    staffName: staffName(line.staffId),
    action: line.action,
    actionText: line.text ?? ACTION_TEXT[line.action],
    summary: line.detail.summary,
    remark: line.detail.remark,
  })),
});

export const codeToWire = ({ id }: Payment, origin: string) => ({
  id,
  prepay: { clientParams: { code_url: `${origin}/pay/${sign({ id })}` } },
});

export const wechatTypesOf = (businessId: number) =>
  usableTypesOf(businessId).filter(({ channel }) => channel === 'wechat');

export function cashierToWire(order: Order, origin: string) {
  const shown = attemptsOf(order).findLast(
    ({ state, channel }) => state === 'waiting' && channel === 'wechat',
  );
  return {
    order: { status: ORDER_STATUS[order.state], amount: amountDue(order) },
    payment: shown && codeToWire(shown, origin),
    channels: wechatTypesOf(order.businessId).map(({ id, name }) => ({ id, name })),
  };
}
