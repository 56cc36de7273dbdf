/*
 * Follows addresses, titles and selected days through reloads and the app's own back arrow. The
 * first test stacks up home, directory, venue and login, then unwinds them one by one; the second
 * reloads two booking grids.
 */
import { loginByCode } from '../session/steps.ts';
import { button, expect, PEOPLE, STORE, tab, test, text } from '../testing/test.ts';

test("after a reload the app's arrow and a sign-in on the way lead back, and each page has its title", async ({
  page,
}) => {
  await page.goto('/');
  await expect(page).toHaveTitle('首页 · Ralvo');
  await tab(page, '我的').click();
  await expect(page).toHaveTitle('我的 · Ralvo');

  await page.goto('/venue-directory');
  await text(page, /朝阳公园店/)
    .first()
    .click();
  await expect(page).toHaveTitle(/朝阳公园店.* · Ralvo$/);
  await button(page, '收藏').click();
  await expect(page).toHaveURL(/login/);
  // A reload discards everything held in script memory, so the way back to the venue has to
  // survive elsewhere.
  await page.reload();
  await loginByCode(page, PEOPLE.regular.phone);
  await expect(page).toHaveURL(/venue\/\d+$/);

  await page.reload();
  await button(page, '返回').click();
  await expect(page).toHaveURL('/venue-directory');
  await expect(page).toHaveTitle('场馆 · Ralvo');
  await button(page, '返回').click();
  await expect(page).toHaveURL('/');
});

test('the chosen day of both court grids outlives a reload', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/venue/book?id=${STORE.chaoyang}`);
  const chosen = tab(page, '7/17 周五');
  await chosen.click();
  await page.reload();
  await expect(chosen).toHaveAttribute('aria-selected', 'true');

  await page.goto('/work/sales/spaces');
  // Matches 07-10 to 07-19, so the same locator follows the button as its day changes.
  const day = button(page, /07-1\d/);
  await button(page, '后一天').click();
  await expect(day).toContainText('07-16');
  await page.reload();
  await expect(day).toContainText('07-16');
  await button(page, '前一天').click();
  // A string must match the whole address, so no query may remain on the day the grid opened with.
  await expect(page).toHaveURL('/work/sales/spaces');
});
