import type { Page } from '@playwright/test';

import { expect, tab, test } from '../testing/test.ts';

const loadedFonts = (page: Page) => () =>
  page.evaluate(
    "[...document.fonts].filter((font) => font.status === 'loaded').map((font) => font.family).sort()",
  );

test('the cut font draws the icons of the source; any other name brings the whole font', async ({ page }) => {
  await page.goto('/', { waitUntil: 'networkidle' });
  await expect.poll(loadedFonts(page)).toEqual(['icons']);

  await page.route('**/entry-*.js', async (route) => {
    const code = await (await route.fetch()).text();
    await route.fulfill({ contentType: 'text/javascript', body: code.replace(/"mail-outline":\d+,/, '') });
  });
  await page.reload();
  await expect.poll(loadedFonts(page)).toEqual(['icons', 'ionicons']);
  await expect(tab(page, '消息')).toContainText(/\p{Private_Use}/u);
});
