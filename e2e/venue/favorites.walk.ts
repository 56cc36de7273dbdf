/*
 * Checks that follows and likes end up as the backend has them, when requests fail as well as when
 * they succeed. The first test follows a venue, finds it under the favourites past failed loads,
 * and unfollows it again. The second holds back a failing like to see the count before and after
 * the failure.
 */
import { answerAlert, button, expect, PEOPLE, STORE, tab, test, text } from '../testing/test.ts';

test('a follow that fails is taken back; one that succeeds is among the favourites until it ends', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto(`/venue/${STORE.fengtai}`);
  await expect(text(page, '已授权')).toBeVisible();
  // Fails a single request, so the second press below goes through.
  await backend.pull('route-fails', { path: '/v1/stadium/follow', status: 400, message: '请稍后', times: 1 });
  await button(page, '收藏').click();
  await answerAlert(page, '操作失败');
  // The wait starts along with the click so that a quick answer is not missed. The page is left
  // only after that answer.
  await Promise.all([page.waitForResponse(/stadium\/follow/), button(page, '收藏').click()]);

  // Both lists fail once. The notes recover by the retry button, the venues by leaving their tab
  // and coming back.
  await backend.pull('route-fails', { path: '/v1/member/follows', times: 1 });
  await backend.pull('route-fails', { path: '/v1/platform/community/favorites', times: 1 });
  await page.goto('/favorites');
  await button(page, '重试').click();
  await expect(text(page, '去发现里收藏喜欢的笔记吧')).toBeVisible();
  await tab(page, '场馆').click();
  await expect(text(page, '加载失败')).toBeVisible();
  await tab(page, '帖子').click();
  await tab(page, '场馆').click();
  await expect(page.getByRole('link')).toHaveText([/丰台店/]);
  await expect(text(page, '没有更多了')).toBeVisible();

  await page.getByRole('link').click();
  await button(page, '取消收藏').click();
  await page.goBack();
  await expect(text(page, '去场馆页收藏常去的球馆吧')).toBeVisible();
});

test('a like shows at once, and is put back when it fails', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/favorites');
  const post = page.getByRole('article', { name: /^朝阳公园夜场打卡/ });
  // Keeps the request open until the raised count has been seen; an immediate failure could put 12
  // back before 13 is checked.
  const refusal = Promise.withResolvers<void>();
  await page.route(/\/like$/, (route) => refusal.promise.then(() => route.abort()), { times: 1 });

  await button(post, '点赞').click();
  await expect(button(post, '取消点赞')).toContainText('13');
  refusal.resolve();
  await expect(button(post, '点赞')).toContainText('12');

  // Reloading before the answer could cut the request off, and the 13 expected below would not be
  // certain.
  await Promise.all([page.waitForResponse(/\/like$/), button(post, '点赞').click()]);
  await page.reload();
  await expect(button(post, '取消点赞')).toContainText('13');
});
