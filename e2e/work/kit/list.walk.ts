import type { Page } from '@playwright/test';

import { test } from '../../testing/gallery.ts';
import { button, expect, tab, text } from '../../testing/test.ts';

const RECEIPTS = '/api/gallery/receipts';
const OUTAGE = { path: RECEIPTS, message: '服务器开小差了' };

const rows = (page: Page) => button(page, /查看详情$/);

async function open(page: Page, ...tabs: string[]) {
  await page.goto('/work/paging');
  await expect(text(page, 'SK0001')).toBeVisible();
  for (const name of tabs) await tab(page, name).click();
  await expect(text(page, 'SK0001')).toBeVisible();
}

async function scrollUntil(page: Page, reached: () => Promise<boolean>) {
  await page.mouse.move(200, 500);
  await expect.poll(() => page.mouse.wheel(0, 1500).then(reached), { intervals: [100] }).toBe(true);
}

test('pages turn, survive a failing backend, and fall back when their rows are gone', async ({
  page,
  backend,
}) => {
  await open(page);
  await expect(text(page, '第 1 / 3 页')).toBeVisible();
  await expect(button(page, '上一页')).toBeDisabled();

  await backend.pull('route-fails', { ...OUTAGE, times: 1 });
  await button(page, '下一页').click();
  await expect(text(page, '服务器开小差了，请重新翻页或下拉刷新')).toBeInViewport();
  await expect(button(page, '下一页')).toBeInViewport({ ratio: 1 });
  await expect(text(page, 'SK0010')).toBeVisible();
  await expect(text(page, '第 1 / 3 页')).toBeVisible();

  await button(page, '下一页').click();
  await expect(text(page, 'SK0011')).toBeInViewport();
  await button(page, '下一页').click();
  await expect(rows(page)).toHaveCount(5);
  await expect(button(page, '下一页')).toBeDisabled();

  await backend.pull('route-fails', { ...OUTAGE, times: 1 });
  await button(page, '重载').click();
  await expect(text(page, '服务器开小差了')).toBeVisible();
  await expect(rows(page)).toHaveCount(0);
  await button(page, '重试').click();
  await expect(text(page, 'SK0021')).toBeVisible();

  await backend.pull('gallery-receipts-vanish', { keep: 15 });
  await button(page, '重载').click();
  await expect(text(page, '第 2 / 2 页')).toBeVisible();
  await expect(text(page, '共 15 条')).toBeVisible();
});

test('a filter or another scope starts at the first page, and a change shows on coming back', async ({
  page,
}) => {
  const onlyUnpaid = page.getByRole('checkbox', { name: '只看待支付' });
  await page.goto('/work/list');
  await button(page, '下一页').click();
  await button(page, /SK0012，查看详情/).click();
  await button(page, '确认收款').click();
  await expect(text(page, '已保存')).toBeVisible();
  await button(page, '返回').click();
  await expect(button(page, /SK0012，查看详情/)).toContainText('已支付');

  await onlyUnpaid.click();
  await expect(text(page, '第 1 / 1 页')).toBeVisible();
  await expect(rows(page)).toHaveCount(5);
  await onlyUnpaid.click();
  await button(page, '下一页').click();
  await expect(text(page, '第 2 / 3 页')).toBeVisible();

  await button(page, /^门店范围/).click();
  await page.getByRole('checkbox', { name: /中关村店/ }).click();
  await button(page, /^确定/).click();
  await expect(text(page, '第 1 / 2 页')).toBeVisible();

  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByLabel('收款项目').fill('游泳');
  await page.keyboard.press('Enter');
  await expect(text(page, '暂无收款记录')).toBeVisible();
  await expect(button(page, '下一页')).toBeHidden();
});

test('the jump box reaches any page that exists, and a failed load can be retried in its line', async ({
  page,
  backend,
}) => {
  await open(page, '分页与跳页', '2000 行');
  const box = page.getByLabel('跳转页码');
  await expect(box).toBeInViewport();

  await box.fill('201');
  await button(page, '跳转').click();
  await expect(page.getByRole('alert')).toHaveText('请输入 1–200 之间的页码');
  await box.fill(' 137 ');
  await expect(page.getByRole('alert')).toBeHidden();
  await box.press('Enter');
  await expect(text(page, 'SK1361')).toBeVisible();
  await expect(text(page, '共 2,000 条')).toBeVisible();
  await expect(box).toHaveValue('');

  await backend.pull('route-fails', { ...OUTAGE, times: 1 });
  await button(page, '刷新').click();
  await expect(text(page, '服务器开小差了')).toBeVisible();
  await button(page, '重试').click();
  await expect(text(page, 'SK1361')).toBeVisible();
});

test('a page that arrives after a reload is dropped', async ({ page }) => {
  await open(page);
  const { promise: held, resolve: release } = Promise.withResolvers<void>();
  await page.route(/receipts.*page=2/, (route) => held.then(() => route.continue()));

  await button(page, '下一页').click();
  await expect(page.getByLabel('正在加载目标页')).toBeVisible();
  await expect(button(page, '下一页')).toBeDisabled();
  await button(page, '重载').click();
  await expect(text(page, '第 1 / 3 页')).toBeVisible();

  const late = page.waitForEvent('requestfinished', (request) => request.url().includes('page=2'));
  release();
  await late;
  await expect(button(page, '上一页')).toBeDisabled();
  await expect(text(page, 'SK0001')).toBeVisible();
});

test('an endless list asks again for a page that failed, once its end is reached anew', async ({
  page,
  backend,
}) => {
  await open(page, '滚动加载');
  await backend.pull('route-fails', OUTAGE);
  let failures = 0;
  page.on('response', (reply) => (failures += Number(reply.status() >= 400)));

  await scrollUntil(page, async () => failures > 0);
  await expect(text(page, 'SK0020')).toBeVisible();
  await expect(page.getByLabel('加载中')).toBeHidden();
  await backend.pull('routes-recover');
  expect(failures).toBe(1);

  await page.mouse.wheel(0, -5000);
  await expect(text(page, 'SK0001')).toBeInViewport();
  await scrollUntil(page, () => text(page, '没有更多了').isVisible());
  await expect(text(page, 'SK0025')).toBeVisible();
});

test('a list of 5,000 rows draws only those near the screen', async ({ page }) => {
  await page.goto('/ui/list');
  await text(page, '5000').click();
  await scrollUntil(page, async () => (await text(page, /^第 [3-9]\d\d 名$/).count()) > 0);
  await expect.poll(() => text(page, /^第 \d+ 名$/).count()).toBeLessThan(150);
});
