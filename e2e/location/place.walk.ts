/*
 * Gives a note a district, then a search result, then no place, and checks that none of them is
 * stored as the member's own location.
 */
import { button, expect, PEOPLE, sheet, test, text } from '../testing/test.ts';

test("a note's place is a district, a search result or none, and is never the member's own", async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/publish?text=发球');
  const places = sheet(page, '添加地点');

  await button(page, '添加地点').click();
  await text(places, '上海').click();
  await text(places, '徐汇区').click();
  await expect(places).toBeHidden();
  // The button now bears the chosen place, and opens the same sheet again.
  await button(page, '徐汇区').click();
  await places.getByPlaceholder('搜索地点（北京）').fill('国家网球');
  await text(places, '国家网球中心').click();
  await expect(places).toBeHidden();
  await button(page, '国家网球中心').click();
  await button(places, '不显示位置').click();
  await expect(button(page, '添加地点')).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('location_state_v2'))).toBeNull();
});
