import { button, expect, PEOPLE, test } from '../testing/test.ts';

test('a screen opened while a busy browser still steps back stays open', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (delta) => void setTimeout(() => go(delta), 1500);
  });
  await page.goto('/work/sales/customers');
  const name = page.getByRole('textbox', { name: '姓名', exact: true });

  await button(page, '新增客资').click();
  await expect(name).toBeVisible();
  const step = page.evaluate(() => new Promise<void>((done) => addEventListener('popstate', () => done())));
  await button(page, '返回').click();
  await button(page, '新增客资').click();
  await name.fill('钱多多');
  await step;
  await expect(name).toHaveValue('钱多多');
  await expect(page).toHaveURL(/customer-new/);
});
