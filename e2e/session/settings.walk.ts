/*
 * Walks the settings page and the password form: unlocking the developer options, setting a first
 * password by code, and changing one with the old password. The two password walks share the new
 * password and need a signed-in member; the first runs as a guest.
 */
import { answerAlert, button, expect, PEOPLE, test } from '../testing/test.ts';
import { askForCode, field, PASSWORD, SMS_CODE } from './steps.ts';

const NEW_PASSWORD = 'Tennis#2027';

test('five taps in one visit unlock the developer options for good', async ({ page }) => {
  await page.goto('/settings');
  await button(page, /^应用版本/).click({ clickCount: 4 });
  // The reload starts a new visit. Were the taps counted across visits, the second four would pass
  // five and show the options too soon.
  await page.reload();
  await button(page, /^应用版本/).click({ clickCount: 4 });
  await expect(button(page, '开发者选项')).toBeHidden();
  await expect(button(page, '退出登录')).toBeHidden();

  // The fifth tap of this visit, after four since the reload. The second reload then shows that
  // the unlocking is stored.
  await button(page, /^应用版本/).click();
  await answerAlert(page, '开发者选项已开启');
  await page.reload();
  await expect(button(page, '开发者选项')).toBeVisible();
});

test('a member sets a first password by code', async ({ page, signIn }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/settings');
  await button(page, '设置密码').click();
  await askForCode(page);
  await field(page, /^验证码/).fill(SMS_CODE);
  await field(page, '新密码').fill('abc');
  // abc meets only the rule for small letters, and the form counts four more to go.
  await expect(page.getByRole('alert')).toContainText('密码还差 4 项才能设置');
  await field(page, '新密码').fill(NEW_PASSWORD);
  await field(page, '确认密码').fill(NEW_PASSWORD);
  await button(page, '设置密码').click();
  await answerAlert(page, '设置成功', '好的');
  await expect(button(page, '修改密码')).toBeVisible();
});

test('a changed password leaves this phone signed in, even on an old token', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto('/password');
  await field(page, '旧密码').fill('wrong');
  await field(page, '新密码').fill(NEW_PASSWORD);
  await field(page, '确认密码').fill(NEW_PASSWORD);
  await button(page, '修改密码').click();
  await answerAlert(page, '旧密码不正确');

  // The token expires after the page has loaded, so the change itself has to get a new one on the
  // way.
  await backend.pull('access-tokens-expire');
  await field(page, '旧密码').fill(PASSWORD);
  await button(page, '修改密码').click();
  await answerAlert(page, '修改成功', '好的');
  // Loading the page afresh shows that the session outlived the change: a guest would not see the
  // field for the old password.
  await page.goto('/password');
  await expect(field(page, '旧密码')).toBeVisible();
});
