import { button, expect, PEOPLE, sheet, tab, test, textbox } from '../testing/test.ts';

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

test('Escape takes back the word that is being composed, and only then closes the sheet', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto('/tournament/1/partners');
  await button(page, '发布搭档需求').click();
  const publish = sheet(page, '发布搭档需求');
  await expect(publish).toBeVisible();
  const title = textbox(page, '标题');
  await title.fill('寻找搭档');

  const keyboard = await page.context().newCDPSession(page);
  const compose = (text: string) =>
    keyboard.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
  const key = { code: 'Escape', key: 'Escape' };
  await compose('shuang');
  await keyboard.send('Input.dispatchKeyEvent', { ...key, type: 'rawKeyDown', windowsVirtualKeyCode: 229 });
  await compose('');
  await keyboard.send('Input.dispatchKeyEvent', { ...key, type: 'keyUp', windowsVirtualKeyCode: 27 });
  // Slowly, since a sheet that closes can still be typed into for a moment.
  await title.pressSequentially('打双打', { delay: 200 });
  await expect(title).toHaveValue('寻找搭档打双打');

  await page.keyboard.press('Escape');
  await expect(publish).toBeHidden();
});
