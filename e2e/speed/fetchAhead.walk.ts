/*
 * Interferes with the script of the venue directory, which the home screen requests before anyone
 * goes there. One test makes that early request fail, the other holds the script back until the
 * spinner has been seen.
 */
import { button, expect, test, text } from '../testing/test.ts';

const DIRECTORY_CODE = '**/venue-directory-*.js';

test('the next screen’s code is fetched ahead, and a failure to do so harms nothing', async ({ page }) => {
  // Only the first request is aborted, so the press below can fetch the script again.
  await page.route(DIRECTORY_CODE, (route) => route.abort(), { times: 1 });
  const failed = page.waitForEvent('requestfailed', (request) => request.url().includes('venue-directory'));
  await page.goto('/');
  await failed;

  await button(page, '场馆').click();
  await expect(text(page, '场馆都分布在哪')).toBeVisible();
});

test('a screen whose code is still on its way shows a spinner', async ({ page }) => {
  const code = Promise.withResolvers<void>();
  await page.route(DIRECTORY_CODE, (route) => code.promise.then(() => route.continue()));
  await page.goto('/');
  await button(page, '场馆').click();
  await expect(page.getByRole('progressbar', { name: '加载中' })).toBeVisible();

  code.resolve();
  await expect(text(page, '场馆都分布在哪')).toBeVisible();
});
