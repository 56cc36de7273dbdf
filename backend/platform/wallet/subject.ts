/*
 * Serves a member's balance, log, withdrawals and WeChat binding. Each route first asks for the
 * signed-in member and works on that member's id alone, so no id is taken from the request. Limits
 * and balance checks are left to the wallet rules; here rows are only filtered, sorted, paged and
 * renamed.
 */
import { dateTimeText, dayOf } from '../../core/clock.ts';
import type { Table } from '../../core/table.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { exchangeAuthCode } from '../../services/wechat/model.ts';
import { openids, payouts, walletLog, type LogEntry, type Payout } from './records.ts';
import { walletOf, withdraw, WITHDRAW_LIMITS } from './rules.ts';
import { seedWallets } from './seed.ts';

/**
 * `amount` is what remains after the fee. A completed withdrawal of 20,000 has a fee of 120 and
 * shows 19,880; the other entries have no fee, so both amounts are equal.
 */
const entryToWire = (entry: LogEntry) => ({
  log_id: entry.id,
  log_type: entry.type,
  amount: entry.gross - entry.fee,
  gross_amount: entry.gross,
  fee_amount: entry.fee,
  remark: entry.remark,
  created_at: dateTimeText(entry.createdAt),
});

/**
 * The bill number joins the day without its dashes and the id: payout 12 of 2030-03-09 becomes
 * TX2030030912. A payout is cancelled only when its confirmation expires, hence the single reason
 * for failure.
 */
const payoutToWire = (payout: Payout) => ({
  payout_id: payout.id,
  out_bill_no: `TX${dayOf(payout.createdAt).replaceAll('-', '')}${payout.id}`,
  amount: payout.amount,
  state: payout.state,
  biz_type: payout.bizType,
  fail_reason: payout.state === 'CANCELLED' ? '超时未确认收款' : '',
  created_at: dateTimeText(payout.createdAt),
});

/** The caller's rows, newest first, by `page` and `size`. */
function ownPage<T extends { id: number; memberId: number; createdAt: number }>(
  call: Call,
  table: Table<T>,
  toWire: (row: T) => unknown,
) {
  const memberId = requireMember(call).id;
  // Entries made in the same instant fall back to the higher id, which keeps pages stable.
  const own = table
    .where((row) => row.memberId === memberId)
    .toSorted((a, b) => b.createdAt - a.createdAt || b.id - a.id);
  const { rows } = platformPage(call, own, call.int('size', 20));
  return { total: own.length, list: rows.map((row) => toWire(row)) };
}

export const wallet: Subject = {
  seed: seedWallets,
  routes: {
    'GET /v1/payment/balance'(call) {
      const memberId = requireMember(call).id;
      const { available, frozen, totalIn, totalOut } = walletOf(memberId);
      return {
        available,
        frozen,
        total_in: totalIn,
        total_out: totalOut,
        min_withdraw: WITHDRAW_LIMITS.min,
        max_withdraw: WITHDRAW_LIMITS.max,
        wechat_bound: openids.has(memberId),
      };
    },
    'GET /v1/payment/balance/logs': (call) => ownPage(call, walletLog, entryToWire),
    'GET /v1/payment/withdraw/list': (call) => ownPage(call, payouts, payoutToWire),
    'POST /v1/payment/withdraw'(call) {
      const memberId = requireMember(call).id;
      const { payout, confirmation } = withdraw(memberId, call.number('amount'), call.text('biz_type'));
      return { ...payoutToWire(payout), ...confirmation };
    },
    'GET /v1/user/wechat/bind': (call) => ({ bound: openids.has(requireMember(call).id) }),
    'POST /v1/user/wechat/bind'(call) {
      // A second binding replaces the first, since the map holds one account for a member.
      openids.set(requireMember(call).id, exchangeAuthCode(call.text('code')));
    },
  },
};
