import { button, expect, test, text } from '../testing/test.ts';

const VENUES = 200;

test('a long list keeps its place beneath another screen, and draws again the rows that it dropped', async ({
  page,
}) => {
  await page.route('**/stadium/search', async (route) => {
    const reply = await (await route.fetch()).json();
    const [model] = reply.data.items;
    const items = Array.from({ length: VENUES }, (_, at) => ({
      ...model,
      stadium_id: at + 1,
      name: `${at + 1} 号馆`,
    }));
    await route.fulfill({ json: { ...reply, data: { ...reply.data, items } } });
  });
  const rows = page.getByRole('link', { name: /号馆/ });
  const last = text(page, `${VENUES} 号馆`);

  await page.goto('/venue-directory');
  await expect(text(page, '15 号馆')).toBeAttached();
  expect(await rows.count()).toBeLessThan(40);

  await page.mouse.move(200, 500);
  await expect
    .poll(() => page.mouse.wheel(0, 5000).then(() => last.isVisible()), { intervals: [50], timeout: 45_000 })
    .toBe(true);
  await last.scrollIntoViewIfNeeded();
  await expect.poll(() => rows.count()).toBeLessThan(60);

  await last.click();
  await button(page, '返回').click();
  await expect(last).toBeInViewport();

  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, -100_000);
  await expect(text(page, '1 号馆')).toBeInViewport();
});
