/*
 * Walks the venue rankings, the venue directory with its map, and the members' sport board. The
 * first two need no sign-in; the last signs a member in and checks that a like survives a reload
 * and that a refused change is taken back.
 */
import { button, expect, PEOPLE, tab, test, text } from '../testing/test.ts';

test('a board narrows to a sport and opens its venues', async ({ page }) => {
  await page.goto('/rank');
  await tab(page, '热门榜').click();
  await button(page, '台球').click();
  await expect(text(page, '最近还没有足够的到店记录，过几天再来看看')).toBeVisible();
  await button(page, '羽毛球').click();
  await expect(page.getByRole('article').first()).toHaveAccessibleName('晨光羽毛球馆（望京店）');
  await page.getByRole('article').first().click();
  await expect(page).toHaveURL('/venue/3');
});

test('the directory’s map leads to the venues of one district', async ({ page }) => {
  await page.goto('/venue-directory');
  await text(page, '查看地图').click();
  await expect(page.getByRole('img', { name: '场馆分布图' })).toBeVisible();
  await page.getByRole('link', { name: /^通州区/ }).click();
  await expect(text(page, '运河湾网球公园')).toBeVisible();
  // The park above is awaited first, so the list is already drawn when the other venue is found
  // missing.
  await expect(text(page, '奥森北园网球场')).toHaveCount(0);
});

test('a like on the members’ board stays, unless it is refused', async ({ page, signIn, backend }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/sport-rank');
  await expect(page.getByRole('region', { name: '我的排名' })).toContainText('还没有记录');
  const leader = page.getByRole('listitem').first();
  // Listening begins before the click, and the reload waits for the reply; reloading earlier could
  // cut the request off.
  const liked = page.waitForResponse(/\/like/);
  await button(leader, '点赞').click();
  await liked;

  await page.reload();
  await backend.pull('route-fails', { path: '/v1/platform/sport-rank/', message: '稍后再试' });
  const refused = page.waitForResponse(/\/like/);
  // That the button now reads 取消点赞 after a reload shows that the first like was stored.
  await button(leader, '取消点赞').click();
  await refused;
  // Checked only after the refusal has come in. Before that, the old label could still be on
  // screen and prove nothing.
  await expect(button(leader, '取消点赞')).toBeVisible();
});
