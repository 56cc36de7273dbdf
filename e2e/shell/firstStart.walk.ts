/*
 * Covers the welcome question at a first start: accepting it, refusing it, and answering it where
 * the browser denies storage. An accepted answer outlives a reload, a refusal does not.
 */
import { button, expect, test, text } from '../testing/test.ts';

test.use({ consented: false });

test('a newcomer reads the privacy policy, accepts, and is not asked again', async ({ page }) => {
  await page.goto('/');
  const welcome = text(page, '欢迎使用Ralvo');
  await page.getByRole('link', { name: '《隐私政策》' }).press('Enter');
  await expect(page.getByRole('heading', { level: 2 }).first()).toBeVisible();
  await button(page, '关闭').click();
  // Escape must not count as an answer: the accept button is still there to be pressed afterwards.
  await page.keyboard.press('Escape');
  await button(page, '同意并继续').click();
  await expect(welcome).toBeHidden();

  await page.reload();
  await expect(page.getByRole('tab')).toContainText(['首页', '发现', 'Ralvo', '消息', '我的']);
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(page).toHaveURL('/profile');
  await expect(welcome).toBeHidden();
});

test('refusing closes the app, and the next start asks again', async ({ page }) => {
  await page.goto('/');
  await button(page, '不同意并退出').click();
  await expect(page.locator('body')).toHaveText('已退出，可以关闭此页面');
  await page.reload();
  await expect(button(page, '同意并继续')).toBeVisible();
});

test('with storage that can be neither read nor written, the app runs for a guest', async ({ page }) => {
  // An init script runs before the page's own scripts, so the app never gets hold of the real
  // storage. The getter throws as soon as `localStorage` is mentioned, before any `getItem` or
  // `setItem`.
  await page.addInitScript(() => {
    Object.defineProperty(globalThis, 'localStorage', {
      get() {
        throw new Error('Access is denied');
      },
    });
  });
  await page.goto('/');
  await button(page, '同意并继续').click();
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(text(page, /登录/).first()).toBeVisible();
});
