import { today } from '../../backend/core/clock.ts';
import { button, expect, PEOPLE, STORE, test, text } from '../testing/test.ts';

test('a phone whose clock is weeks ahead opens on the days that the backend has', async ({
  page,
  signIn,
}) => {
  const firstDay = page.getByRole('tablist', { name: '日期' }).getByRole('tab').first();
  await page.clock.install({ time: Date.now() + 40 * 24 * 3_600_000 });
  await page.goto('/tournament/calendar');
  await expect(text(page, `${today()} 赛事`)).toBeVisible();

  await signIn(PEOPLE.regular);
  for (const path of ['/venue/book?id', '/course/browse?sid']) {
    await page.goto(`${path}=${STORE.chaoyang}`);
    await expect(firstDay).toHaveAttribute('aria-selected', 'true');
  }
  await page.goto('/coach/book?id=1');
  await expect(text(page, today(1))).toBeVisible();
  await page.goto('/ai/group');
  await expect(button(page, new RegExp(`^日期 (${today()}|${today(1)})`))).toBeVisible();
});
