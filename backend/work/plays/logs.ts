// The logs of a play and of an enrollment. The app has words for some keys, and shows any other action as it is sent.

import { isoText } from '../../core/clock.ts';
import { doneRefundsOf, paymentOf, refundsOf, type Order } from '../../core/ledger.ts';
import { logOf, type LogLine } from '../../core/log.ts';
import { staffName } from '../../core/staff.ts';
import type { StorePlay } from '../../platform/groupplay/storePlays.ts';
import { orderOf } from '../../platform/signup/records.ts';
import type { PlayEnrollment } from './finding.ts';

type Line = Pick<LogLine, 'action' | 'staffId' | 'detail' | 'at'>;

/**
 * The keys are the answers that a sign line carries in its detail.
 */
export const ANSWER_WORDS = { present: '已到', absent: '未到', excused: '请假' } as const;

/** Takes the oldest first, and answers the newest first. */
const linesToWire = (lines: Line[]) =>
  lines
    .toSorted((a, b) => a.at - b.at)
    .map(({ action, detail, staffId, at }, index) => ({
      id: index + 1,
      action,
      detail,
      staffName: staffName(staffId),
      createdAt: isoText(at),
    }))
    .toReversed();

/**
 * linesToWire sorts by time with a stable sort, so lines of the same moment keep the order they
 * have here. Without the reversal they would come out swapped.
 */
const linesOf = (...record: Parameters<typeof logOf>) => logOf(...record).toReversed();

export const playLogToWire = (play: StorePlay) =>
  linesToWire(
    linesOf('play', play.id).map((line) =>
      line.action === 'play.confirm' ? { ...line, action: '已成团' } : line,
    ),
  );

/** The app's own words would say that a free place is yet to be paid. */
export const enrollActionOf = ({ wait, session }: PlayEnrollment) =>
  !wait && session.price === 0 ? '添加报名（免费）' : 'play.enroll';

/**
 * The words follow the enrollment as it stands now, not as it stood when the line was written. A
 * cancel counts as leaving the waitlist only if there is a wait that was never served; with no
 * wait, or a served one, it is a cancelled enrollment. An action outside the table gets the
 * prefix, so `sign` becomes `play.sign`.
 */
function enrollmentLine(enrollment: PlayEnrollment, line: LogLine): Line {
  const answer = line.detail.answer as keyof typeof ANSWER_WORDS;
  const actions: Record<string, string> = {
    enroll: enrollActionOf(enrollment),
    promote: '候补递补',
    cancel: enrollment.wait?.servedAt === null ? 'play.waitlist_cancel' : '取消报名',
  };
  return {
    ...line,
    action: actions[line.action] ?? `play.${line.action}`,
    detail: line.action === 'sign' ? { text: ANSWER_WORDS[answer] } : line.detail,
  };
}

const REPRICINGS = ['play.discount', 'play.coupon'];

/**
 * An order without a payment, or with one through the free channel, shows no more than its
 * repricings. A card refund is one line, at the moment it was asked for. Other refunds get a line
 * when asked for and another when done, so an online payment with one finished refund adds three
 * lines, and a card payment with one refund adds two.
 */
function moneyLines(order: Order): Line[] {
  const payment = paymentOf(order);
  const repricings = linesOf('order', order.id).filter(({ action }) => REPRICINGS.includes(action));
  if (!payment || payment.channel === 'free') return repricings;
  const way = payment.card ? '会员卡扣费' : '支付成功';
  return [
    ...repricings,
    {
      action: payment.review ? 'payment.cash_submitted' : way,
      staffId: payment.takenBy,
      detail: { amount: payment.cash, remark: payment.remark },
      at: payment.paidAt,
    },
    ...refundsOf(order).map(({ appliedBy, reason, askedAt }) => ({
      action: payment.card ? '退回会员卡' : '申请退款',
      staffId: appliedBy,
      detail: { remark: reason },
      at: askedAt,
    })),
    ...(payment.card ? [] : doneRefundsOf(order)).map(({ completedAt, askedAt }) => ({
      action: '退款完成',
      staffId: null,
      detail: {},
      at: completedAt ?? askedAt,
    })),
  ];
}

/**
 * An enrollment may have no order, as on the waitlist, and then its own log is all there is. Both
 * sources can be joined unsorted, because linesToWire puts them in order of time and numbers them
 * from the oldest.
 */
export function enrollmentLogToWire(enrollment: PlayEnrollment) {
  const order = orderOf(enrollment);
  return linesToWire([
    ...linesOf('enrollment', enrollment.id).map((line) => enrollmentLine(enrollment, line)),
    ...(order ? moneyLines(order) : []),
  ]);
}
