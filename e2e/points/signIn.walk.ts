/*
 * Walks the daily sign-in of the points page: a refusal, a double press, an answer that arrives
 * after the page was left, and a second store with its own balance. Troubles are set up through
 * the backend before the press that is to meet them.
 */
import { answerAlert, button, expect, PEOPLE, test, text } from '../testing/test.ts';

const SIGN = '/v1/platform/other/shop/sign/add';

test('a sign-in that is pressed twice is sent once', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.regular);
  await backend.pull('route-fails', { path: SIGN, status: 400, message: '未找到签到配置', times: 1 });
  await page.goto('/score');
  await button(page, '每日签到').click();
  await answerAlert(page, '该门店暂未开启签到活动');

  // The refusal above was for one request only, so this press gets through. The delay of a second
  // keeps the first request open while the second click lands.
  await backend.pull('route-is-late', { path: SIGN, ms: 1000 });
  // Recording starts after the refused attempt, which would otherwise count as a second request.
  const sent: string[] = [];
  page.on('request', (request) => sent.push(request.url()));
  await button(page, '每日签到').dblclick();
  await answerAlert(page, '获得 10 积分，已连签 4 天');
  await expect(button(page, '今日已签')).toBeDisabled();
  await expect(text(page, '4,460')).toBeVisible();
  expect(sent.filter((url) => url.includes(SIGN))).toHaveLength(1);
});

test('a sign-in is told after its page was left, though its connection broke', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto('/score');
  await backend.pull('connection-breaks', { path: SIGN, times: 1 });
  // The connection breaks once, so a later attempt can succeed; the delay leaves time to go back
  // before its answer is there.
  await backend.pull('route-is-late', { path: SIGN, ms: 1500 });
  await button(page, '每日签到').click();
  await button(page, '返回').filter({ visible: true }).click();
  await answerAlert(page, '签到成功获得 10 积分');
});

test('each store has its own points, sign-in and mall', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/score');
  await text(page, /中关村店/).click();
  await expect(text(page, '1,260')).toBeVisible();
  await expect(button(page, '每日签到')).toBeHidden();
  await button(page, '积分商城').click();
  await expect(text(page, '我的积分 1,260')).toBeVisible();
  await expect(button(page, /^训练用网球/)).toBeVisible();
});
