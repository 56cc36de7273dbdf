/*
 * Walks the profile tab as a guest, who is sent to the login page only for personal things, and as
 * a member whose follower count changes while the tab is out of sight.
 */
import { button, expect, PEOPLE, test, text } from '../testing/test.ts';

test('a guest is asked to sign in for what is personal, and not for the rest', async ({ page }) => {
  await page.goto('/profile');
  await button(page, '我的主页').click();
  await expect(page).toHaveURL(/\/login/);
  await page.goBack();
  await button(page, '设置与帮助').click();
  await expect(page).toHaveURL(/\/settings/);
});

test('the counts are read anew on every return, and stay when that fails', async ({
  page,
  signIn,
  backend,
}) => {
  async function leaveAndReturn() {
    await button(page, '设置与帮助').click();
    await button(page, '返回').click();
  }
  // The parent of the label holds the number too, so both are compared as one text, such as 0粉丝.
  const followers = text(page, '粉丝').locator('..');

  await signIn(PEOPLE.newcomer);
  await page.goto('/profile');
  await expect(followers).toHaveText('0粉丝');
  // Another member follows through the backend, not through this page, so only a fresh read can
  // bring the 1.
  await backend.callAs(PEOPLE.rival, `POST /v1/platform/community/members/${PEOPLE.newcomer.id}/follow`, {});
  await leaveAndReturn();
  await expect(followers).toHaveText('1粉丝');

  await backend.pull('route-fails', { path: '/v1/platform/community/members' });
  // The wait starts before the return, so that the failed reply cannot slip by. Without it the
  // last check could pass on the old count before the failure arrives.
  const failure = page.waitForResponse((reply) => reply.status() >= 400);
  await leaveAndReturn();
  await failure;
  await expect(followers).toHaveText('1粉丝');
});
