import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { DAY, moveClock } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';
import { confirmTicket, issueAuthCode } from '../../services/wechat/model.ts';
import { creditWallet } from './rules.ts';

const member = connect(PEOPLE.newcomer);
const withdraw = (amount: number) =>
  member<{ package_info: string }>('POST /v1/payment/withdraw', { amount });

async function figures() {
  const { available, frozen, total_out } = await member('GET /v1/payment/balance');
  return [available, frozen, total_out];
}

test('a withdrawal is frozen, then arrives if it is confirmed and returns if it is not', async () => {
  creditWallet(PEOPLE.newcomer.id, 35_000, '报名费');
  await assert.rejects(withdraw(1000), /绑定微信/);
  await member('POST /v1/user/wechat/bind', { code: issueAuthCode() });

  confirmTicket((await withdraw(20_000)).package_info);
  const unconfirmed = await withdraw(5000);
  for (const amount of [-100, 99, 100.5, 10_001, 20_001]) await assert.rejects(withdraw(amount));
  assert.deepEqual(await figures(), [10_000, 25_000, 0]);

  moveClock(DAY);
  assert.deepEqual(await figures(), [15_000, 0, 20_000]);
  const { list } = await member<{ list: { log_type: number; gross_amount: number }[] }>(
    'GET /v1/payment/balance/logs',
  );
  const sum = list.reduce((total, { log_type, gross_amount }) => {
    return total + ([1, 4].includes(log_type) ? gross_amount : -gross_amount);
  }, 0);
  assert.equal(sum, 15_000);
  assert.throws(() => confirmTicket(unconfirmed.package_info), /已过期/);

  confirmTicket((await withdraw(14_950)).package_info);
  await withdraw(50);
});
