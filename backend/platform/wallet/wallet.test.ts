/*
 * Follows one member's wallet through binding, freezing, arrival, return and closing the account.
 * The steps share one balance and one clock, so their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { DAY, moveClock } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';
import { confirmTicket, issueAuthCode } from '../../services/wechat/model.ts';
import { creditWallet, WITHDRAW_LIMITS } from './rules.ts';

const member = connect(PEOPLE.newcomer);
const withdraw = (amount: number) =>
  member<{ package_info: string }>('POST /v1/payment/withdraw', { amount });

async function figures() {
  const { available, frozen, total_out } = await member('GET /v1/payment/balance');
  return [available, frozen, total_out];
}

test('a withdrawal is frozen, then arrives if it is confirmed and returns if it is not', async () => {
  const { min, max } = WITHDRAW_LIMITS;
  creditWallet(PEOPLE.newcomer.id, max + 3 * min, '报名费');
  // Amount and balance would pass here, so the missing binding is what refuses it.
  await assert.rejects(withdraw(max), /绑定微信/);
  await member('POST /v1/user/wechat/bind', { code: issueAuthCode() });

  confirmTicket((await withdraw(max)).package_info);
  const unconfirmed = await withdraw(min);
  // Of 20,300 only 200 is still available. The first three amounts are too low or not whole; the
  // last, 201, exceeds the balance.
  for (const amount of [-min, min - 1, min + 0.5, 2 * min + 1]) await assert.rejects(withdraw(amount));
  assert.deepEqual(await figures(), [2 * min, max + min, 0]);

  moveClock(DAY);
  // After a day the confirmed 20,000 has left and the unconfirmed 100 is back, which makes 300.
  assert.deepEqual(await figures(), [3 * min, 0, max]);
  const { list } = await member<{ list: { log_type: number; gross_amount: number }[] }>(
    'GET /v1/payment/balance/logs',
  );
  // Income and returns count up, the rest down: 20,300 - 20,000 - 100 + 100 is 300. It only works
  // out because an arrived withdrawal changes its frozen entry instead of adding one.
  const sum = list.reduce((total, { log_type, gross_amount }) => {
    return total + ([1, 4].includes(log_type) ? gross_amount : -gross_amount);
  }, 0);
  assert.equal(sum, 3 * min);
  assert.throws(() => confirmTicket(unconfirmed.package_info), /已过期/);

  creditWallet(PEOPLE.newcomer.id, max, '报名费');
  await assert.rejects(withdraw(max + 1), /最高/);
  confirmTicket((await withdraw(max)).package_info);
  // Takes 201 of the remaining 300 and leaves 99, one cent below the least withdrawal.
  confirmTicket((await withdraw(2 * min + 1)).package_info);
  await assert.rejects(withdraw(min - 1), /最低/);
  moveClock(DAY);
  // What is too little to withdraw does not keep the account open.
  await member('POST /v1/platform/member/deactivate');
});
