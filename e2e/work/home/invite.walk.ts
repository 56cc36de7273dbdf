/*
 * Forwards a lesson and a day's free courts from the sales screens, and follows an invitation
 * through to a member's booking. What was forwarded is read back from the clipboard, or from the
 * address of the publishing screen. The second test changes from staff to member halfway, with the
 * post's review in between, because the member looks for it in the community.
 */
import type { Page } from '@playwright/test';

import { today } from '../../../backend/core/clock.ts';
import { addMedia, card, PICTURES } from '../../community/steps.ts';
import { answerAlert, button, expect, link, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';

// Without these permissions the clipboard could be neither written by the page nor read back by
// `copied`.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText());

test('a lesson is forwarded with copy from the AI, and with one tracked link for each channel', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work/sales/schedules');
  await text(page, '明天').click();
  await button(page, '转发').first().click();
  const invite = sheet(page, '转发邀约');
  const words = textbox(page, '邀约文案');
  await expect(words).toHaveValue(/欢迎联系我预约上课/);

  // The link request fails once, so this copy ends in a plain address with `stadium_id` and no
  // token. Forwarding must still work.
  await backend.pull('route-fails', { path: '/api/workbench/invite-link', times: 1 });
  // Blank copy is not sent as it is: the text on the clipboard still has the standard closing
  // words.
  await words.fill(' ');
  await button(invite, '微信好友').click();
  await answerAlert(page, '当前环境不支持微信分享，可粘贴到微信发送');
  expect(await copied(page)).toMatch(/名额以报名时为准）。\n\S+\?stadium_id=\d+$/);

  await button(invite, '小红书').click();
  await answerAlert(page, '请打开小红书发布笔记时粘贴');
  await expect(words).toHaveValue(/#运动打卡/);
  const note = await copied(page);
  expect(note).toMatch(/#运动打卡.*\n\S+invite_token=/);
  // A second press for the same channel has to give the same text and the same token, which the
  // comparison with `note` shows.
  await button(invite, '小红书').click();
  await answerAlert(page, '请打开小红书发布笔记时粘贴');
  expect(await copied(page)).toBe(note);

  await button(invite, '复制链接').click();
  await answerAlert(page, '邀约文案和链接已复制');
  await expect(invite).toBeHidden();
  // Another channel gives another text than the note's.
  expect(await copied(page)).not.toBe(note);

  await button(page, '转发').first().click();
  await expect(words).toHaveValue(/欢迎联系我预约上课/);
  await button(invite, 'Ralvo动态').click();
  await expect(page).toHaveURL(/\/publish\?text=.*invite_token/);
});

test("Saturday's free courts are forwarded into the community, and lead a member there to Saturday", async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  const saturday = today(3);
  await page.goto(`/work/sales/spaces?date=${saturday}`);
  await button(page, '转发').click();
  await button(sheet(page, '转发邀约'), 'Ralvo动态').click();
  await addMedia(page, '选择图片', PICTURES);
  await button(page, '发布笔记').click();
  await answerAlert(page, '已提交审核', '查看我的发布');
  // The post has only been handed in for review so far, and is published before the member looks
  // for it.
  await backend.pull('post-is-reviewed', { state: 'published' });

  await signIn(PEOPLE.rival);
  await page.goto('/discover');
  await card(page, /个可预约时段/).click();
  await expect(text(page, /（以下单时为准）。$/)).toBeVisible();
  await link(page, '查看详情').click();
  await button(page, /立即预订/).click();
  await button(page, /^1号场 19:00 ¥/).click();
  await button(page, '下一步').click();
  const booking = page.waitForRequest('**/space/book');
  await button(page, '确认下单').click();
  // The member never picked a day, so the date must have come along with the link, as did the
  // token.
  expect((await booking).postDataJSON()).toMatchObject({
    date: saturday,
    invite_token: expect.any(String),
  });
});
