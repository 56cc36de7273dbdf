/*
 * Runs two tabs of one browser context, which share localStorage, through expired tokens, a change
 * of account and a logout. What one tab does to the session must reach the other without a reload
 * there. The steps build on each other, so their order matters.
 */
import { button, expect, PEOPLE, test, text } from '../testing/test.ts';
import { field, loginByCode, logOut, stored } from './steps.ts';

const { regular, newcomer } = PEOPLE;

test('one tab renews the session for all, and nobody is left in another account', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(regular);
  const other = await page.context().newPage();
  for (const tab of [page, other]) {
    await tab.goto('/settings');
    await expect(button(tab, '修改密码')).toBeVisible();
  }

  await backend.pull('access-tokens-expire');
  await button(page, '修改密码').click();
  await expect(field(page, '旧密码')).toBeVisible();
  // By now the backend no longer accepts the old refresh token.
  await backend.pull('clock-moves', { minutes: 2 });
  await button(other, '修改密码').click();
  await expect(field(other, '旧密码')).toBeVisible();

  // Taken before the other tab logs in, because that login replaces the stored token and the old
  // one could no longer be tried.
  const token = await stored(page, 'secure:auth_token');
  await other.goto('/login');
  await loginByCode(other, newcomer.phone);
  await expect(field(page, '验证码（发送到 138****0003）')).toBeVisible();
  const profile = await page.request.get('/v1/platform/member/profile', {
    headers: { Authorization: `Bearer ${token}` },
  });
  expect(profile.status(), 'the session that was signed in over').toBe(401);

  await other.goto('/settings');
  await logOut(other);
  await expect(text(page, '去登录')).toBeVisible();
});
