/*
 * Turns the pages of a member card list through a failure, a jump by number and a reply that comes
 * too late. The first row's text, read on page 1, is the yardstick: the same text means page 1 is
 * still shown, another text means the page has turned.
 */
import { button, expect, PEOPLE, test, text } from '../../testing/test.ts';

const OUTAGE = { path: '/api/cards/member-cards', message: '服务器开小差了', times: 1 };

test('pages can be turned, stay when the backend fails, and can be jumped to if they exist', async ({
  page,
  backend,
  signIn,
}) => {
  const firstRow = page.getByRole('link').filter({ hasText: '购买价格' }).first();
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/member-cards');
  await expect(text(page, /^第 1 \/ \d+ 页$/)).toBeVisible();
  const first = await firstRow.innerText();

  await backend.pull('route-fails', OUTAGE);
  await button(page, '下一页').click();
  await expect(text(page, '服务器开小差了，请重新翻页或下拉刷新')).toBeInViewport();
  // The text was read with innerText, so it is compared the same way; the default textContent
  // ignores layout and could differ in line breaks.
  await expect(firstRow).toHaveText(first, { useInnerText: true });
  await button(page, '下一页').click();
  await expect(text(page, /^第 2 \//)).toBeVisible();
  await expect(firstRow).not.toHaveText(first, { useInnerText: true });

  const box = page.getByLabel('跳转页码');
  await box.fill('999');
  await button(page, '跳转').click();
  await expect(page.getByRole('alert')).toHaveText(/^请输入 1–\d+ 之间的页码$/);
  // The spaces around the number must not matter, and Enter must work like the button.
  await box.fill(' 1 ');
  await box.press('Enter');
  await expect(text(page, /^第 1 \//)).toBeVisible();
  await expect(box).toHaveValue('');
  await expect(firstRow).toHaveText(first, { useInnerText: true });

  // A page that arrives after a reload is dropped.
  const { promise: held, resolve: release } = Promise.withResolvers<void>();
  await page.route(/member-cards\?.*page=2/, (route) => held.then(() => route.continue()));
  await button(page, '下一页').click();
  await expect(page.getByLabel('正在加载目标页')).toBeVisible();
  await button(page, '刷新').click();
  await expect(text(page, /^第 1 \//)).toBeVisible();
  // The wait is set up before the release, or the request could finish unnoticed. Awaiting it
  // matters too: the last check would otherwise pass before the late page had a chance to replace
  // the rows.
  const late = page.waitForEvent('requestfinished', (request) => request.url().includes('page=2'));
  release();
  await late;
  await expect(firstRow).toHaveText(first, { useInnerText: true });
});
