/*
 * Swaps the venue search reply for 200 made-up venues, scrolls to the last, opens it and comes
 * back, expecting the list where it was left.
 */
import { button, expect, test, text } from '../testing/test.ts';

const VENUES = 200;

test('a long list keeps its place beneath another screen', async ({ page }) => {
  await page.route('**/stadium/search', async (route) => {
    const reply = await (await route.fetch()).json();
    // The first real venue serves as a model, so the copies keep its shape and differ only in id
    // and name.
    const [model] = reply.data.items;
    const items = Array.from({ length: VENUES }, (_, at) => ({
      ...model,
      stadium_id: at + 1,
      name: `${at + 1} 号馆`,
    }));
    await route.fulfill({ json: { ...reply, data: { ...reply.data, items } } });
  });
  const last = text(page, `${VENUES} 号馆`);

  await page.goto('/venue-directory');
  await expect(text(page, '5 号馆')).toBeAttached();

  await page.mouse.move(200, 500);
  // Turns the wheel again until the last row is in view, since one turn may not reach the end.
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(last).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [50] });

  await last.click();
  await button(page, '返回').click();
  await expect(last).toBeInViewport();

  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, -100_000);
  await expect(text(page, '1 号馆')).toBeInViewport();
});
