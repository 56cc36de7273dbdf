/*
 * Checks that a withdrawal moves money once, whatever happens to its request: a double press, a
 * lost or cut reply, a broken connection, or a sign-out in between. The tests start signed in on
 * the wallet page. They judge by the frozen amount (提现中), which shows what the backend really
 * took. When an outcome is unknown, the page must say so and ask before the next attempt.
 */
import type { Page } from '@playwright/test';

import { WITHDRAW_LIMITS } from '../../backend/platform/wallet/rules.ts';
import { loginByCode, logOut } from '../session/steps.ts';
import { answerAlert, button, expect, PEOPLE, tab, test, text } from '../testing/test.ts';

/** The smallest withdrawal, in yuan. */
const LEAST = WITHDRAW_LIMITS.min / 100;

/**
 * Gets the binding out of the way, so that a later withdrawal goes straight to the WeChat receipt.
 */
async function bindWechat(page: Page) {
  await button(page, /去绑定/).click();
  await answerAlert(page, '微信授权', '允许');
  await expect(button(page, /提现需先绑定微信/)).toBeHidden();
}

test.beforeEach(async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/wallet');
  await expect(text(page, '收支明细')).toBeVisible();
});

test('a first withdrawal, pressed twice, binds WeChat and moves the money once', async ({
  page,
  backend,
}) => {
  const amount = page.getByLabel('提现金额');
  // The second amount is read as 1000 despite its comma and unit, and so exceeds the limit of 200.
  // The third ends in the letter O, not a zero, and is no number.
  for (const [typed, refusal] of Object.entries({
    '0.5': '单笔最低 1.00 元',
    '1,000元': '单笔最高 200.00 元',
    '10O': '请输入正确的提现金额',
  })) {
    await amount.fill(typed);
    await button(page, '提现').click();
    await answerAlert(page, refusal);
  }

  await button(page, '全部提现').click();
  await expect(amount).toHaveValue('200.00');
  // The binding's reply goes missing, yet the withdrawal is expected to carry on to the receipt.
  await backend.pull('reply-is-lost', { path: '/v1/user/wechat/bind', method: 'POST', times: 1 });
  // Both presses land before the screen is drawn again.
  await button(page, '提现').evaluate((element: HTMLElement) => {
    // Clicks made inside the page follow each other directly, whereas two clicks sent by
    // Playwright would leave time between them.
    element.click();
    element.click();
  });
  await answerAlert(page, '微信授权', '允许');
  // The member receives 200.00 less the fee of 1.20, which is 0.6%.
  await answerAlert(page, '¥198.80', '确认收款');
  await answerAlert(page, '提现已提交');

  await expect(page.getByLabel('提现中 200.00')).toBeVisible();
  // One freeze in the log means that the second press took nothing.
  await expect(text(page, '提现冻结')).toHaveCount(1);
  await expect(text(page, '去绑定')).toBeHidden();
  await expect(amount).toHaveValue('');

  // Two minutes later the transfer is complete, and a refresh moves the 200.00 from frozen to
  // withdrawn.
  await backend.pull('clock-moves', { minutes: 2 });
  await button(page, '刷新').click();
  await expect(text(page, '提现 · 微信手续费 ¥1.20')).toBeVisible();
  await expect(page.getByLabel('累计提现 200.00')).toBeVisible();
});

test('a withdrawal that is answered after its member has signed out is asked about before the next', async ({
  page,
}) => {
  const answer = Promise.withResolvers<void>();
  await page.route('**/v1/payment/withdraw', async (route) => {
    // The backend carries out the withdrawal here; its reply is then held until the test releases
    // it.
    const reply = await route.fetch();
    await answer.promise;
    await route.fulfill({ response: reply });
  });
  async function withdraw() {
    await page.getByLabel('提现金额').fill(String(LEAST));
    await button(page, '提现').click();
  }
  // Waiting starts before the press, so the request cannot slip by unnoticed.
  const asked = page.waitForRequest('**/v1/payment/withdraw');
  await withdraw();
  await answerAlert(page, '微信授权', '允许');
  // Signing out earlier could happen before the request was sent, and there would be no late reply
  // to test.
  await asked;
  await button(page, '返回').click();
  await tab(page, '我的').click();
  await text(page, '设置与帮助').click();
  await logOut(page);
  answer.resolve();

  await page.goto('/wallet');
  await button(page, '去登录').click();
  await loginByCode(page, PEOPLE.regular.phone);
  await withdraw();
  // The new attempt is cancelled, so the frozen amount below is that of the first withdrawal
  // alone.
  await answerAlert(page, '上次的结果还没有确认', '取消');
  await expect(page.getByLabel(`提现中 ${LEAST.toFixed(2)}`)).toBeVisible();
});

test('a transfer that is not confirmed or not answered shows as frozen, and a failed reload keeps the figures', async ({
  page,
  backend,
}) => {
  await bindWechat(page);

  await page.getByLabel('提现金额').fill(String(LEAST));
  await button(page, '提现').click();
  // Declining the receipt does not release the money: it stays frozen while the transfer is open.
  await answerAlert(page, '微信收款', '取消');
  await answerAlert(page, '提现处理中');
  await expect(page.getByLabel(`提现中 ${LEAST.toFixed(2)}`)).toBeVisible();

  // This failure carries no message, and the page reports its outcome as unknown.
  const withdrawal = { path: '/v1/payment/withdraw', method: 'POST', times: 1 };
  await backend.pull('route-fails', withdrawal);
  await page.getByLabel('提现金额').fill(String(LEAST));
  await button(page, '提现').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  // The amount is not typed again, so it must have stayed in the field; after a success the field
  // is emptied.
  await button(page, '提现').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await answerAlert(page, '微信收款', '确认收款');
  await answerAlert(page, '提现已提交');
  await expect(page.getByLabel('提现金额')).toHaveValue('');

  // Without `times` the route goes on failing, so the reload cannot succeed by a repeated request.
  await backend.pull('route-fails', { path: '/v1/payment/balance/logs', message: '服务器开小差了' });
  await button(page, '刷新').click();
  await expect(page.getByRole('alert')).toContainText('服务器开小差了');
  // With a least amount of 1.00 this is 2.00: the unconfirmed transfer and the resubmitted one.
  // The failed request added nothing.
  await expect(page.getByLabel(`提现中 ${(2 * LEAST).toFixed(2)}`)).toBeVisible();
});

test('a withdrawal whose reply is cut short is not called a failure', async ({ page }) => {
  await page.route('**/v1/payment/withdraw', async (route) => {
    // Sends the request on, so the money is really taken before the page gets a broken answer.
    await route.fetch();
    // The body stops in the middle of the JSON and cannot be parsed, although the status is 200.
    await route.fulfill({ status: 200, body: '{"status":0,"da' });
  });
  await page.getByLabel('提现金额').fill(String(LEAST));
  await button(page, '提现').click();
  await answerAlert(page, '微信授权', '允许');
  await answerAlert(page, '操作结果待确认', '知道了');
  await expect(page.getByLabel(`提现中 ${LEAST.toFixed(2)}`)).toBeVisible();
});

test('money is withdrawn once, though the browser sends the request again when its connection breaks', async ({
  page,
  backend,
}) => {
  await bindWechat(page);
  await page.getByLabel('提现金额').fill(String(LEAST));
  await backend.pull('connection-breaks', { path: '/v1/payment/withdraw', method: 'POST', times: 1 });
  await button(page, '提现').click();
  await answerAlert(page, '微信收款', '确认收款');
  await answerAlert(page, '提现已提交');
  await expect(page.getByLabel(`提现中 ${LEAST.toFixed(2)}`)).toBeVisible();
  // The request may arrive twice, but it must leave a single freeze in the log.
  await expect(text(page, '提现冻结')).toHaveCount(1);
});
