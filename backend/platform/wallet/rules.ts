import { MINUTE, now } from '../../core/clock.ts';
import { at } from '../../core/queue.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { openTransfer } from '../../services/wechat/model.ts';
import { LOG_TYPE, openids, payouts, walletLog, type Payout } from './records.ts';

export const WITHDRAW_LIMITS = { min: 100, max: 20_000 };
const TRANSFER_TIME = MINUTE;

const feeOn = (cents: number) => Math.round((cents * 6) / 1000);

const log = (memberId: number, type: number, gross: number, remark: string) =>
  walletLog.add({ memberId, type, gross, fee: 0, remark, createdAt: now() });

export const creditWallet = (memberId: number, cents: number, remark: string) =>
  log(memberId, LOG_TYPE.income, cents, remark);

/** Undoes an income whose order was refunded. */
export const takeBackFromWallet = (memberId: number, cents: number, remark: string) =>
  log(memberId, LOG_TYPE.takenBack, cents, remark);

export function walletOf(memberId: number) {
  const sum = (type: number) =>
    walletLog
      .where((entry) => entry.memberId === memberId && entry.type === type)
      .reduce((total, entry) => total + entry.gross, 0);
  const totalIn = sum(LOG_TYPE.income) - sum(LOG_TYPE.takenBack);
  const totalOut = sum(LOG_TYPE.withdrawn);
  const frozen = sum(LOG_TYPE.frozen) - sum(LOG_TYPE.returned);
  return { available: totalIn - totalOut - frozen, frozen, totalIn, totalOut };
}

/** Money that only this account can take out. A remainder below the least withdrawal can't be taken out at all. */
export function holdsMoney(memberId: number): boolean {
  const { available, frozen } = walletOf(memberId);
  return available + frozen >= WITHDRAW_LIMITS.min;
}

function move(payout: Payout, state: Payout['state']) {
  payout.state = state;
  payout.changedAt = now();
}

/** Freezes the amount until the member has confirmed its receipt in WeChat, or has let a day pass. */
export function withdraw(memberId: number, amount: number, bizType = '') {
  if (!Number.isInteger(amount) || amount < WITHDRAW_LIMITS.min) refuse('提现金额低于单笔最低限额');
  if (amount > WITHDRAW_LIMITS.max) refuse('提现金额超过单笔最高限额');
  if (amount > walletOf(memberId).available) refuse('可提现余额不足');
  if (!openids.has(memberId)) refuse('请先绑定微信后再提现');

  const payout = payouts.add({
    memberId,
    amount,
    bizType,
    state: 'WAIT_USER_CONFIRM',
    createdAt: now(),
    changedAt: now(),
  });
  const entry = log(memberId, LOG_TYPE.frozen, amount, '申请提现到微信零钱');
  const confirmation = openTransfer({
    cents: amount - feeOn(amount),
    onReceived() {
      move(payout, 'TRANSFERING');
      at(now() + TRANSFER_TIME, () => {
        move(payout, 'SUCCESS');
        // This is the same money, so the line of the log is changed and none is added.
        walletLog.update(entry, { type: LOG_TYPE.withdrawn, fee: feeOn(amount), remark: '已转入微信零钱' });
      });
    },
    onExpired() {
      move(payout, 'CANCELLED');
      log(memberId, LOG_TYPE.returned, amount, '超时未确认收款，已退回余额');
      notifyMember(memberId, {
        title: '提现已退回',
        content: '你未在微信中确认收款，提现金额已退回余额。',
        link: '/wallet',
      });
    },
  });
  return { payout, confirmation };
}
