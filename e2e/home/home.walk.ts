import type { Locator, Page } from '@playwright/test';

import { loginByCode } from '../session/steps.ts';
import { answerAlert, button, expect, PEOPLE, tab, TABLET, test, text } from '../testing/test.ts';

const FEED = '/v1/platform/home/feed';

const cards = (page: Page, words: string | RegExp) => page.getByRole('article').filter({ hasText: words });

/** Cards are drawn only near the screen. */
async function scrollTo(page: Page, card: Locator) {
  await page.mouse.move(190, 400);
  await expect(async () => {
    if ((await card.count()) === 0) await page.mouse.wheel(0, 500);
    await expect(card).toBeVisible({ timeout: 200 });
  }).toPass({ intervals: [50] });
}

test('a court of the chosen sport opens the booking with its hour chosen', async ({ page }) => {
  await page.goto('/');
  const narrowed = page.waitForResponse(/sport_type_id=2/);
  await button(page, '羽毛球').click();
  await narrowed;
  await expect(cards(page, '网球场地可订')).toHaveCount(0);

  const court = cards(page, '羽毛球场地可订').first();
  const [start] = /\d\d:\d\d/.exec(await court.innerText()) ?? [];
  await court.click();
  await expect(page).toHaveURL(/\/venue\/book/);
  await expect(page.getByRole('button', { name: start, pressed: true }).first()).toBeVisible();
});

test('while the backend is down the feed comes from the cache, and without a cache it shows the failure', async ({
  page,
  backend,
}) => {
  await backend.pull('route-fails', { path: FEED, times: 1 });
  await page.goto('/');
  await button(page, '重试').click();
  await expect(cards(page, '预订场地').first()).toBeVisible();

  await backend.pull('route-fails', { path: FEED });
  await page.reload();
  await expect(button(page, '重试')).toBeVisible();
  await expect(cards(page, '预订场地').first()).toBeVisible();
});

test('scrolling brings the next pages, and leaves few cards drawn', async ({ page }) => {
  await page.goto('/');
  await expect(cards(page, '预订场地').first()).toBeVisible();
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await page.mouse.move(190, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 1200);
    expect(asked.join()).toContain('page=4');
  }).toPass({ intervals: [50] });
  expect(await page.getByRole('article').count()).toBeLessThan(30);
});

test('the usual venue disappears at sign-out', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/');
  await expect(text(page, '我的常订')).toBeVisible();
  await expect(page.getByRole('region', { name: '进行中' })).toBeVisible();

  await tab(page, '我的').click();
  await button(page, '退出登录').click();
  await answerAlert(page, /退出/, '退出');
  await expect(text(page, '未登录')).toBeVisible();
  await tab(page, '首页').click();
  await text(page, '口碑指南').click();
  await expect(page).toHaveURL('/rank');
  await expect(page.getByText('我的常订')).toHaveCount(0);
});

test('a review beside the feed is liked, answered, and the answer deleted', async ({
  page,
  signIn,
  backend,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.newcomer);
  await page.goto('/');
  const review = cards(page, '场地维护得很好');
  await scrollTo(page, review);
  await review.click({ position: { x: 60, y: 60 } });
  const pane = page.getByRole('region', { name: '详情' });
  await button(pane, '有用').click();
  await expect(button(pane, '取消有用')).toBeVisible();
  await scrollTo(page, review);
  await expect(button(review, '取消有用')).toBeVisible();

  await button(pane, /工作日晚上人多吗/).click();
  const field = pane.getByPlaceholder(/^回复 /);
  await field.fill('周三晚上还好');
  await backend.pull('route-fails', {
    path: '/v1/platform/community/reviews',
    method: 'POST',
    message: '说得太快了',
    times: 1,
  });
  await button(pane, '发送').click();
  await answerAlert(page, '说得太快了');
  await expect(field).toHaveValue('周三晚上还好');
  await button(pane, '发送').click();
  await expect(text(pane, '3 条回复')).toBeVisible();
  await expect(pane.getByPlaceholder('说点什么…')).toHaveValue('');

  await button(pane, /许安然 回复 .*周三晚上还好/).hover();
  await page.mouse.down();
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await page.mouse.up();
  await answerAlert(page, '删除这条回复？', '删除');
  await expect(text(pane, '2 条回复')).toBeVisible();
});

test("a guest who signs in to like a review finds the member's own earlier like", async ({
  page,
  backend,
}) => {
  const words = '场地维护得很好';
  const { items } = await backend.callAs<{ items: { comment?: { id: number; content: string } }[] }>(
    PEOPLE.newcomer,
    'GET /v1/platform/home/feed?tab=recommend&page=1&page_size=60',
  );
  const liked = items.find(({ comment }) => comment?.content.includes(words))?.comment;
  await backend.callAs(PEOPLE.newcomer, `POST /v1/platform/community/reviews/${liked?.id}/like`);

  await page.goto('/');
  const review = cards(page, words);
  await scrollTo(page, review);
  await button(review, '有用').click();
  await loginByCode(page, PEOPLE.newcomer.phone);
  await scrollTo(page, review);
  await expect(button(review, '取消有用')).toBeVisible();
});

test('a talent is found by city, and a guest signs in before writing to them', async ({ page }) => {
  await page.goto('/');
  await button(page, '达人').click();
  await button(page, '广州').click();
  await expect(page.getByRole('article')).toHaveText([/梁一鸣认证明星/]);
  await page.getByRole('article').click();
  await expect(text(page, '平台认证退役专业运动员')).toBeVisible();
  await button(page, '私信').click();
  await expect(page).toHaveURL(/\/login/);
});
