/*
 * Opens the web pages for shared venues and for the agreements, and follows an invite token into
 * the link to the app.
 */
import { expect, STORE, test } from '../testing/test.ts';

const SHARED = '/v1/platform/share/page';

test('a shared link shows the venue, and carries its invite into the app as text only', async ({ page }) => {
  // Written unescaped, this would end the `href` attribute and start a script.
  const invite = '"><script>throw 1</script>';
  await page.goto(`${SHARED}/venue/${STORE.chaoyang}?invite_token=${encodeURIComponent(invite)}`);
  await expect(page.getByRole('heading')).toHaveText('晨光网球中心（朝阳公园店）');
  const link = new URL((await page.getByRole('link', { name: '在 App 中打开' }).getAttribute('href')) ?? '');
  expect([link.pathname, link.searchParams.get('invite_token')]).toEqual(['/venue/1', invite]);

  // Plain JavaScript objects inherit `constructor`, so a simple lookup by key would find it as a
  // kind of page.
  for (const gone of ['venue/999', 'constructor/1']) {
    expect((await page.goto(`${SHARED}/${gone}`))?.status()).toBe(404);
  }
});

test('the agreements are web pages too, with every name filled in', async ({ page }) => {
  for (const document of ['terms', 'privacy']) {
    await page.goto(`/v1/platform/legal/${document}`);
    await expect(page.getByRole('article')).toContainText('北京Tessmoor科技有限公司');
    await expect(page.getByRole('article')).not.toContainText('{');
  }
});
