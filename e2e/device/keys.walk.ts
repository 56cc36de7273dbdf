import { expect, PEOPLE, tab, test } from '../testing/test.ts';

test('Space presses a checkbox and a tab', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/orders');
  await tab(page, '待支付').press('Space');
  await expect(tab(page, '待支付')).toHaveAttribute('aria-selected', 'true');

  await page.goto('/mall/address-edit');
  const standard = page.getByRole('checkbox').or(page.getByRole('switch')).first();
  await standard.press('Space');
  await expect(standard).toBeChecked();
});
