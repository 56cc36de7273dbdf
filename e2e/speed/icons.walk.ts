/*
 * Checks that `icons` is the only font family loaded once the home screen's network is quiet.
 */
import { expect, test } from '../testing/test.ts';

test('the icons come with their own font', async ({ page }) => {
  await page.goto('/', { waitUntil: 'networkidle' });
  const loaded =
    "[...document.fonts].filter(({ status }) => status === 'loaded').map(({ family }) => family)";
  await expect.poll(() => page.evaluate(loaded)).toEqual(['icons']);
});
