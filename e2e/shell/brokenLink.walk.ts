/*
 * Checks what a visitor sees when an address matches no screen, or when a screen's script fails to
 * load. The failures are staged by aborting requests for script files, so each route is set before
 * the page is opened.
 */
import { button, expect, TABLET, test, text } from '../testing/test.ts';

test('a link to nowhere says so and leads home', async ({ page }) => {
  // `%E0` on its own is not valid UTF-8, and decodeURIComponent throws on it.
  await page.goto('/no/such/screen?id=%E0');
  await expect(text(page, '页面不存在')).toBeVisible();
  await button(page, '回到首页').click();
  await expect(page.getByRole('tab', { name: '首页', selected: true })).toBeVisible();
});

test('a screen whose code does not arrive can be tried again, and its back arrow leads home', async ({
  page,
}) => {
  await page.route('**/article-*.js', (route) => route.abort());
  await page.goto('/article?type=terms');
  await expect(text(page, '页面没能打开')).toBeVisible();
  // Otherwise the second attempt would be aborted too.
  await page.unrouteAll();
  await button(page, '重新加载').click();
  await expect(text(page, '用户协议')).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByRole('tab', { name: '首页', selected: true })).toBeVisible();
});

test('a pane whose code does not arrive leaves its list standing', async ({ page }) => {
  await page.setViewportSize(TABLET);
  await page.route(/\/(\[|%5B)id(\]|%5D)-\w+\.js$/, (route) => route.abort());
  await page.goto('/venue-directory');
  await expect(text(page.getByRole('region', { name: '详情' }), '页面没能打开')).toBeVisible();
  await expect(page.getByRole('link', { name: /中关村店/ })).toBeVisible();
});
