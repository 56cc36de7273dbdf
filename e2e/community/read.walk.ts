/*
 * Walks the reading side of the community: feed, posts, member pages, follows, blocks and
 * comments. Several tests change something on one screen and look for it on another, after a
 * reload or in the pane beside it, so that a state updated in one place only would be noticed. A
 * post by member 101 serves most of them, read by a guest, a newcomer or the regular member, on
 * narrow and wide windows.
 */
import { POST } from '../../backend/platform/community/cast.ts';
import { loginByCode } from '../session/steps.ts';
import { answerAlert, button, expect, PEOPLE, tab, TABLET, test, text, textbox } from '../testing/test.ts';
import { card } from './steps.ts';

test('the feed pages to its end with few cards drawn, and a category narrows it', async ({ page }) => {
  await page.goto('/discover');
  // Wheel events go to whatever lies under the pointer, so it is put over the list first.
  await page.getByRole('article').first().hover();
  // The whole block is repeated without a pause: each round scrolls another 1500 pixels, until
  // both the end notice and the last card are in view.
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(text(page, '没有更多了')).toBeInViewport({ timeout: 200 });
    // Cards that turn out higher than estimated push the end further down.
    await expect(page.getByRole('article').last()).toBeInViewport({ timeout: 1000 });
  }).toPass({ intervals: [0] });
  // At the end of the feed fewer than 25 cards are in the document, so those scrolled past have
  // been removed.
  expect(await page.getByRole('article').count()).toBeLessThan(25);

  await tab(page, '同城活动').click();
  await expect(card(page, '周末三对三，绝杀！')).toBeVisible();
  await expect(card(page, /夜场打卡/)).toHaveCount(0);
});

test('a follow shows on post and page alike; a block takes the posts away until it is lifted', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto(`/post?id=${POST.nightGame}`);
  // The reload must not overtake the follow request, and the wait for its response has to begin no
  // later than the click.
  await Promise.all([page.waitForResponse(/\/follow$/), button(page, '关注').click()]);
  await page.reload();
  await expect(button(page, '已关注')).toBeVisible();
  await button(page, '更多').click();
  await button(page, '举报内容').click();
  await button(page, '垃圾广告').click();
  await answerAlert(page, '举报已提交');

  await page.getByRole('link', { name: '风一样的老张' }).click();
  await expect(card(page, /夜场打卡/)).toBeVisible();
  await button(page, '更多').click();
  await button(page, '拉黑该用户').click();
  await answerAlert(page, '拉黑用户', '拉黑');
  await answerAlert(page, '已拉黑');
  // The block has ended the follow as well, so the button offers to follow again.
  await expect(button(page, '+ 关注')).toBeVisible();
  await expect(text(page, '已拉黑，不再显示 TA 的笔记')).toBeVisible();
  await expect(card(page, /夜场打卡/)).toHaveCount(0);
  // Goes back to the post that was opened before the block, which must be gone there too.
  await button(page, '返回').click();
  await expect(text(page, '内容不存在')).toBeVisible();

  // A blocked member can still be found by search, which is the way to lift the block here.
  await page.goto('/search?q=老张');
  await button(page, '看看找到的 1 位用户').click();
  await page.getByRole('link', { name: /^风一样的老张/ }).click();
  await button(page, '更多').click();
  await button(page, '取消拉黑').click();
  await card(page, /夜场打卡/).click();
  await expect(button(page, '说点什么…')).toBeVisible();
  await button(page, '更多').click();
  // The second block starts from the post instead of the member's page, and ends on that page.
  await button(page, '拉黑作者').click();
  await answerAlert(page, '确定拉黑吗', '拉黑');
  await answerAlert(page, '已拉黑', '好的');
  await expect(text(page, '已拉黑，不再显示 TA 的笔记')).toBeVisible();
});

test('on a wide window a like and a follow show on both sides', async ({ page, signIn }) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.newcomer);
  await page.goto('/member/101');
  const note = card(page, /夜场打卡/);
  await note.click();
  const pane = page.getByRole('region', { name: '详情' });
  await button(pane, '点赞').click();
  await button(pane, '关注').click();
  await expect(button(pane, '取消点赞')).toBeVisible();
  await expect(button(pane, '已关注')).toBeVisible();
  // One button is in the pane and one on the member's page beside it, so the follow made in the
  // pane has reached both.
  await expect(button(page, '已关注')).toHaveCount(2);
});

test('"关注" does not end a follow that had failed to load', async ({ page, signIn, backend }) => {
  await signIn(PEOPLE.regular);
  // The author's profile fails to load once, so the post offers a follow that in fact exists
  // already. Pressing the button must keep it, not switch it off.
  await backend.pull('route-fails', { path: '/v1/platform/community/members/101/profile', times: 1 });
  await page.goto(`/post?id=${POST.nightGame}`);
  await button(page, '关注').click();
  await page.getByRole('link', { name: '风一样的老张' }).click();
  await expect(button(page, '私信')).toBeVisible();
  await expect(button(page, '已关注')).toBeVisible();
});

test("a guest's comment waits while they sign in", async ({ page }) => {
  await page.goto(`/post?id=${POST.nightGame}`);
  await button(page, '说点什么…').click();
  await expect(textbox(page, '评论')).toBeFocused();
  await textbox(page, '评论').fill('算我一个');
  await button(page, '发送').click();
  await loginByCode(page, PEOPLE.regular.phone);
  // The comment is not typed again, so it must have survived the login.
  await button(page, '发送').click();
  await expect(page.getByRole('listitem').first()).toContainText('林晓雨算我一个');
  await button(page, '关闭弹窗').click();
  // This member had saved the post before, so the page now shows their own state and not the
  // guest's.
  await expect(button(page, '取消收藏')).toBeVisible();
});

test('on a tablet an own post opens beside the list, takes a comment and is deleted', async ({
  page,
  signIn,
  backend,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.regular);
  await page.goto('/my-posts');
  await button(card(page, /死磕发球/), '查看帖子').click();
  const pane = page.getByRole('region', { name: '详情' });
  await expect(pane.getByRole('listitem')).toHaveCount(3);

  // The first attempt fails with its outcome unknown, and the text stays in the field for the
  // second. The list goes from 3 comments to 4, not 5, so the comment is there once.
  await backend.pull('route-fails', { path: `/v1/platform/community/posts/${POST.own}/comments`, times: 1 });
  await textbox(page, '评论').fill('明天继续');
  await button(pane, '发送').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(pane, '发送').click();
  await expect(pane.getByRole('listitem').first()).toContainText('明天继续');
  await expect(text(pane, '共 4 条评论')).toBeVisible();

  await button(pane, '更多').click();
  await button(page, '删除').click();
  await answerAlert(page, '删除帖子', '删除');
  await expect(pane).toBeHidden();
  await expect(card(page, /死磕发球/)).toHaveCount(0);
});
