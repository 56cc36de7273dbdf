/*
 * Signs in, opens a coming booking from the profile to reach its order, then signs out and expects
 * no booking card to remain.
 */
import { answerAlert, button, expect, PEOPLE, test, text } from '../testing/test.ts';

test('a coming booking leads to its order, and disappears at sign-out', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/profile');
  const cards = page.getByRole('region', { name: '进行中' }).getByRole('article');
  await expect(cards).toHaveCount(6);
  await cards.filter({ hasText: '已订场' }).first().click();
  await expect(page).toHaveURL(/\/orders\/\d+/);

  await page.goBack();
  await button(page, '退出登录').click();
  await answerAlert(page, /退出/, '退出');
  await expect(text(page, '未登录')).toBeVisible();
  // A locator is looked up afresh at each use, so this counts the cards of the signed-out screen.
  await expect(cards).toHaveCount(0);
});
