/*
 * Starts without a position, then puts one into storage and opens the buddy list and the map with
 * it. The sport chosen in the list has to carry over to the map and on to a venue.
 */
import { button, expect, leaveInStorage, PEOPLE, test, text } from '../testing/test.ts';

test('buddies are shuffled and greeted, and the map follows the chosen sport to a venue', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto('/buddy-map');
  await expect(text(page, '还没有你的位置')).toBeVisible();

  // Written before the next page is opened, so that the page finds the position when it starts.
  await leaveInStorage(page, {
    location_state_v2: JSON.stringify({ lat: 39.99, lon: 116.46, manual: true }),
  });
  await page.goto('/buddy');
  const cards = page.getByRole('article');
  await expect(cards).toHaveCount(12);
  const before = await cards.allTextContents();
  await button(page, '换一批').click();
  await expect(cards).toHaveCount(12);
  // One card that differs is enough to pass, so a new batch may repeat some of the buddies.
  await expect(cards).not.toHaveText(before);

  await button(cards.first(), '打招呼').click();
  await expect(page).toHaveURL(/\/chat\?role=member&peerId=\d+/);
  await page.goBack();

  await button(page, '羽毛球').click();
  await text(page, /等 2 个球场 · 最近 \d+m/).click();
  await expect(text(page, '球友分布')).toBeVisible();
  await page.getByRole('link', { name: /望京店/ }).click();
  await expect(page).toHaveURL(/\/venue\/\d+/);
});
