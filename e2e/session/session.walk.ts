/*
 * Walks what happens to a session over time: its token runs out, a renewal goes unanswered, it is
 * ended elsewhere, or another member takes the phone. The backend is told to bring these about,
 * and the walks check requests, screens and storage.
 */
import { answerAlert, button, expect, leaveInStorage, PEOPLE, test, text } from '../testing/test.ts';
import { field, loginByCode, logOut, stored } from './steps.ts';

const REFRESH = '/v1/platform/auth/refresh';

test('a token that has run out is renewed once for all requests', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.regular);
  await backend.pull('access-tokens-expire');
  // Half a second keeps the renewal open while the page's other requests find their token expired.
  // Those have to wait for it and not start their own.
  await backend.pull('route-is-late', { path: REFRESH, ms: 500 });
  let refreshes = 0;
  // Adds 1 for a renewal and 0 for any other request. It is registered before the page opens, so
  // the first one counts.
  page.on('request', (request) => (refreshes += Number(request.url().endsWith(REFRESH))));

  await page.goto('/settings');
  await expect(button(page, '修改密码')).toBeVisible();
  expect(refreshes).toBe(1);
  await expect(page.getByRole('alertdialog')).toBeHidden();
});

test('a refresh whose reply is lost keeps the member signed in', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.regular);
  await backend.pull('access-tokens-expire');
  await backend.pull('reply-is-lost', { path: REFRESH });
  await page.goto('/password');
  // A lost renewal shows as a failed request with a retry and must not sign the member out.
  await expect(text(page, '请求失败 (502)')).toBeVisible();

  await backend.pull('routes-recover');
  await button(page, '重试').click();
  await expect(field(page, '旧密码')).toBeVisible();
});

test('a session that was ended elsewhere leads to the login screen', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.newcomer);
  // Both start together, since the exchange could be answered before goto returns. Ending the
  // session only afterwards makes sure that a page already in use meets it.
  await Promise.all([page.waitForResponse('**/api/auth/app-exchange'), page.goto('/password')]);
  await expect(button(page, '获取验证码')).toBeVisible();
  await backend.pull('sessions-end', { phone: PEOPLE.newcomer.phone });

  await button(page, '获取验证码').click();
  await answerAlert(page, '登录已过期，请重新登录');
  await button(page, '去登录').click();
  await expect(field(page, '手机号')).toBeVisible();
});

test("the next member on a phone gets nothing of the last one's", async ({ page, signIn }) => {
  await signIn(PEOPLE.owner);
  // A key without a member's id in it, to see that such entries are cleared as well.
  await leaveInStorage(page, { 'chat:1': '[]' });
  await page.goto('/settings');
  await expect(button(page, '修改密码')).toBeVisible();
  await logOut(page);
  await expect(button(page, '修改密码')).toBeHidden();

  await page.goto('/password');
  await button(page, '去登录').click();
  await loginByCode(page, PEOPLE.newcomer.phone);
  await expect(field(page, '验证码（发送到 138****0003）')).toBeVisible();
  const left = await page.evaluate(() => JSON.stringify({ ...localStorage }));
  expect(left).not.toContain(PEOPLE.owner.name);
  expect(left).not.toContain('晨光体育');
  // Checked apart from the names above, as the planted value holds no word to search for.
  expect(await stored(page, 'chat:1')).toBeNull();
});
