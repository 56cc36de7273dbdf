/*
 * Walks the ways to sign in: by code, by password, through an invite and after a reset. Most walks
 * type into the real form, then check where the user lands and what the phone has stored. Failures
 * are produced either by the backend or by intercepting requests in the browser, and a promise
 * holds back the login in the walk about a slow reply.
 */
import { answerAlert, button, expect, PEOPLE, test, text } from '../testing/test.ts';
import { askForCode, field, loginByCode, PASSWORD, SMS_CODE, stored } from './steps.ts';

const LOGIN = '/v1/platform/auth/login';

test('a guest signs in by code, wrongly first, and is back where they were', async ({ page }) => {
  await page.goto('/password');
  await button(page, '去登录').click();

  await field(page, '手机号').fill('23800000001');
  await button(page, '获取验证码').click();
  await answerAlert(page, '请输入正确的手机号');

  await field(page, '手机号').clear();
  await page.keyboard.insertText('+86 138 0000 0001'); // pasted from the contacts
  await button(page, '获取验证码').click();
  // The country code and the spaces are dropped, and the field holds the bare number.
  await expect(field(page, '手机号')).toHaveValue(PEOPLE.regular.phone);
  await answerAlert(page, '登录即代表你已阅读并同意', '同意并继续');
  await expect(page.getByRole('checkbox')).toBeChecked();
  // Matches a countdown from 10s to 59s, so the button must be found while two digits are left.
  await expect(button(page, /^[1-5]\ds$/)).toBeDisabled();

  await field(page, '验证码').fill('000');
  await expect(button(page, '登录 / 注册')).toBeDisabled();
  // Three digits leave the button disabled. Four enable it, and only the backend can tell that
  // they are wrong.
  await field(page, '验证码').fill('0000');
  await button(page, '登录 / 注册').click();
  await answerAlert(page, '验证码错误');

  await field(page, '验证码').fill(SMS_CODE);
  await button(page, '登录 / 注册').click();
  await expect(button(page, '修改密码')).toBeVisible();
  await expect(page).toHaveURL(/password$/);
  // A reload empties memory, so the session must come back from what was stored.
  await page.reload();
  await expect(button(page, '修改密码')).toBeVisible();
});

test('an unknown phone becomes a member, who claims the invite that brought them', async ({
  page,
  backend,
}) => {
  await page.goto(`/login?invite_token=${await backend.pull('advisor-invites')}`);
  await loginByCode(page, '13912345678');
  // The new member's name ends in the last four digits of the phone: 13912345678 gives 球友5678.
  expect(await stored(page, 'auth_user')).toContain('球友5678');
  // The claim may be finished after the login is, so storage is asked repeatedly.
  await expect.poll(() => stored(page, 'sales_invite')).toContain('"claimed":true');
});

test('a forgotten password is reset, and other phones are signed out', async ({ page, backend, request }) => {
  // Signed in before the reset, so that its token is one that the reset has to end.
  const otherPhone = await backend.signIn(PEOPLE.regular);
  await page.goto('/login');
  await button(page, '密码登录').click();
  // Typed only to see, after the reset, that the old entry is gone from the field.
  await field(page, '密码').fill('forgotten');
  await button(page, '忘记密码？').click();
  await button(page, '确定').click();
  await answerAlert(page, '请输入手机号码');

  await field(page, '手机号').fill(PEOPLE.regular.phone);
  await askForCode(page);
  await field(page, '验证码').fill(SMS_CODE);
  await field(page, '新密码').fill('abcdefgh1');
  await button(page, '确定').click();
  // abcdefgh1 has small letters and a digit, so the message names just the two kinds that are
  // missing.
  await answerAlert(page, '新密码还需要包含大写字母、特殊字符');
  await field(page, '新密码').fill('Abcdefgh1!');
  await field(page, '确认密码').fill('Abcdefgh1!');
  await button(page, '确定').click();
  await answerAlert(page, '密码已重置', '去登录');

  await expect(field(page, '密码')).toHaveValue('');
  await expect(field(page, '手机号')).toHaveValue(PEOPLE.regular.phone);
  await field(page, '密码').fill('Abcdefgh1!');
  await field(page, '密码').press('Enter');
  await answerAlert(page, '用户协议与隐私政策', '同意并继续');
  await expect(page).toHaveURL('/');

  const headers = { authorization: `Bearer ${otherPhone.accessToken}` };
  // Asks the backend directly with the other phone's token; 401 shows that the reset has ended
  // that session.
  expect((await request.get('/v1/platform/member/profile', { headers })).status()).toBe(401);

  await page.goto('/login');
  await expect(field(page, '密码')).toBeVisible();
  await expect(field(page, '手机号')).toHaveValue(PEOPLE.regular.phone);
});

// The reset takes effect but its reply is lost, so the app cannot know the outcome. It says so and
// points to the new password, which then works.
test('a reset without an answer leads to the new password', async ({ page, backend }) => {
  await page.goto('/login');
  await button(page, '密码登录').click();
  await button(page, '忘记密码？').click();
  await field(page, '手机号').fill(PEOPLE.regular.phone);
  await askForCode(page);
  await field(page, '验证码').fill(SMS_CODE);
  await field(page, '新密码').fill('Abcdefgh1!');
  await field(page, '确认密码').fill('Abcdefgh1!');
  await backend.pull('reply-is-lost', { path: '/v1/platform/auth/password/reset' });
  await button(page, '确定').click();
  await answerAlert(page, '操作结果待确认没有收到答复，可能已经生效。请先用新密码登录', '知道了');

  await button(page, '返回登录').click();
  await field(page, '密码').fill('Abcdefgh1!');
  await button(page, '登录').click();
  await answerAlert(page, '用户协议与隐私政策', '同意并继续');
  await expect(page).toHaveURL('/');
});

test('failures of the backend are explained, and what was typed stays', async ({ page, backend }) => {
  await page.goto('/login');
  await button(page, '密码登录').click();
  await field(page, '手机号').fill(PEOPLE.regular.phone);
  await field(page, '密码').fill(PASSWORD);
  // Ticked beforehand, so that the agreement dialog does not come between a press and the failure
  // it should show.
  await page.getByRole('checkbox').click();

  // Returns a function and sets up nothing yet. Each failure is armed just before its own press;
  // armed together, they would meet the wrong one.
  const fails = (how: object) => () => backend.pull('route-fails', { path: LOGIN, times: 1, ...how });
  const intercept = (handler: Parameters<typeof page.route>[1]) => () =>
    page.route(`**${LOGIN}*`, handler, { times: 1 });
  // Each key is the message that the member should read, and its value brings the cause about. The
  // second failure sends no message, so the app falls back to the status, as in 请求失败 (502). The
  // last reply succeeds but carries no token.
  const troubles = {
    服务器开小差了: fails({ status: 500, message: '服务器开小差了' }),
    '请求失败 (502)': fails({ status: 502 }),
    '网络连接失败，请检查网络后重试': intercept((route) => route.abort()),
    '未返回 token': intercept((route) => route.fulfill({ json: { status: 0, data: [] } })),
  };
  for (const [words, cause] of Object.entries(troubles)) {
    await cause();
    await button(page, '登录').click();
    await answerAlert(page, words);
  }

  // Phone and password were filled in once, before the first failure. This login can succeed only
  // if both are still there.
  await button(page, '登录').click();
  await expect(page).toHaveURL('/');
});

test('a slow login does not close what was opened meanwhile', async ({ page }) => {
  const reply = Promise.withResolvers<void>();
  // Holds the login request until the privacy page is open; it then goes to the backend as usual.
  await page.route(`**${LOGIN}*`, (route) => reply.promise.then(() => route.continue()));
  await page.goto('/password');
  await button(page, '去登录').click();
  await field(page, '手机号').fill(PEOPLE.regular.phone);
  await page.getByRole('checkbox').click();
  await askForCode(page);
  await field(page, '验证码').fill(SMS_CODE);
  await button(page, '登录 / 注册').click();
  await page.getByRole('link', { name: '《隐私政策》' }).click();
  await expect(page.getByRole('heading', { name: '隐私政策', level: 1 })).toBeVisible();

  reply.resolve();
  // The phone is stored when the login has gone through. Without this wait the next check would
  // pass simply because nothing had happened yet.
  await expect.poll(() => stored(page, 'auth_last_phone')).not.toBeNull();
  await expect(page).toHaveURL(/privacy/);
  // The screen under the transparent login page is still drawn, with a back arrow of its own.
  await button(page, '返回').last().click();
  await expect(text(page, '旧密码验证')).toBeVisible();
  await expect(page).toHaveURL('/password');
});
