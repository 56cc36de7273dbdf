/*
 * Walks the profile editor and the closing of an account. The first walk makes single calls for
 * the match profile fail and then reads the saved values back. The others run one script over a
 * table of members and outcomes, and compare what the backend and the phone's storage hold
 * afterwards.
 */
import { avatarPicture, pictureFile } from '../../backend/core/pictures.ts';
import { pickFiles } from '../testing/media.ts';
import { answerAlert, button, expect, leaveInStorage, PEOPLE, test, text } from '../testing/test.ts';

const MATCH_PROFILE = '/v1/platform/member/match_profile';
const DRAFT = { id: 'draft', title: '', content: '写了一半的笔记', media: [], topics: [], updatedAt: 1 };

test('the editor says when the bio was not saved, and never overwrites one that it could not read', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto('/profile');
  await button(page, '编辑').click();
  await pickFiles(button(page, '点击更换头像'), pictureFile(avatarPicture(9)));
  await expect(page.locator('img[src*="/files/"]')).toBeVisible();
  await page.getByLabel('个人简介').fill('周末都在球场');
  await page.getByLabel('球龄').first().fill('75');
  await backend.pull('route-fails', { path: MATCH_PROFILE, method: 'PATCH', times: 1 });
  await button(page, '保存修改').click();

  await expect(text(page, '138****0001')).toBeVisible();
  // Now the editor opens without the match profile, which is why it offers 重试. Saving the nickname
  // from this state must not write an empty bio over the stored one; the last lines read it back.
  await backend.pull('route-fails', { path: MATCH_PROFILE, times: 1 });
  await button(page, '编辑').click();
  await expect(button(page, '重试')).toBeVisible();
  await page.getByLabel('昵称').fill(' 小雨 ');
  await button(page, '保存修改').click();
  await expect(text(page, '小雨')).toBeVisible();

  await button(page, '编辑').click();
  await expect(page.getByLabel('个人简介')).toHaveValue('周末都在球场');
  // 75 was typed above and 60 comes back, so the number of years is capped on the way.
  await expect(page.getByLabel('球龄').first()).toHaveValue('60');
});

// The third value is the message that the member gets when the account stays. An empty one means
// that the account does close, and the walk branches on that.
for (const [person, outcome, answer] of [
  [PEOPLE.regular, 'stays while there are open orders', '你还有未完成的订单'],
  [PEOPLE.newcomer, 'stays on a platform that closes none', '账号仍然存在'],
  [PEOPLE.newcomer, 'is closed for good', ''],
] as const) {
  test(`an account ${outcome}`, async ({ page, signIn, backend }) => {
    const closes = !answer;
    if (answer === '账号仍然存在') {
      // A 404 on this path plays a platform that has no way to close accounts.
      await backend.pull('route-fails', { path: '/v1/platform/member/deactivate', status: 404 });
    }
    await signIn(person);
    // Plants traces under keys that end in the member's id and under shared keys, before the app
    // is opened. The draft's words go into two of them.
    await leaveInStorage(page, {
      [`community-drafts:v1:${person.id}`]: JSON.stringify({ version: 1, items: [DRAFT] }),
      mock_caddie_orders: JSON.stringify([{ orderId: 1, userId: person.id, studentMessage: DRAFT.content }]),
      [`orders:hidden:${person.id}`]: '[4301]',
      auth_last_phone: person.phone,
    });
    await page.goto('/profile');
    await button(page, '设置与帮助').click();
    await button(page, /注销账号/).click();
    await expect(button(page, '确认注销账号')).toBeDisabled();
    await page.getByRole('checkbox').click();
    await button(page, '确认注销账号').click();
    await answerAlert(page, '此操作不可恢复', '确认注销');

    if (answer) await answerAlert(page, answer);
    // The newcomer ends signed out in both cases, even where the account itself stays.
    if (person === PEOPLE.newcomer) await expect(text(page, '未登录')).toBeVisible();
    // Signing in at the backend directly shows the account's real state: a closed one has an empty
    // phone.
    expect((await backend.signIn(person)).member.phone).toBe(closes ? '' : person.phone);
    const onDevice = await page.evaluate(() => JSON.stringify({ ...localStorage }));
    // The last alternative finds keys that end in the member's id, since the quote that closes a
    // key follows it. If the account stays, the words still occur twice, and splitting at two
    // places gives three parts.
    if (closes) expect(onDevice).not.toMatch(new RegExp(`${DRAFT.content}|${person.phone}|:${person.id}"`));
    else expect(onDevice.split(DRAFT.content), 'what the member wrote').toHaveLength(3);
  });
}
