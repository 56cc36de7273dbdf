import { MOST_REVIEWED } from '../../backend/platform/venue/cast.ts';
import { button, expect, PHONE, sheet, tab, test } from '../testing/test.ts';

test('a browser some years old opens every tab, and a picture to zoom into', async ({ page }) => {
  await page.addInitScript(() => {
    const lacking = [
      [Object, 'hasOwn'],
      [Array.prototype, 'at', 'findLast', 'findLastIndex', 'toSpliced'],
      [Set.prototype, 'difference', 'intersection', 'union'],
    ] as const;
    for (const [owner, ...names] of lacking) for (const name of names) Reflect.deleteProperty(owner, name);
  });
  await page.goto('/');
  for (const name of ['发现', 'Ralvo', '首页']) {
    await tab(page, name).click();
    await expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');
  }

  await page.goto(`/venue/reviews?id=${MOST_REVIEWED.storeId}`);
  await button(page, '查看第 1 张图片').first().click();
  const picture = sheet(page, '图片预览').locator('img').first();
  await expect(picture).toBeVisible();
  await page.mouse.dblclick(PHONE.width / 2, PHONE.height / 2);
  await expect.poll(async () => (await picture.boundingBox())?.width).toBeGreaterThan(PHONE.width * 2);
});
