import type { Page } from '@playwright/test';

import { button, expect, sheet, text } from '../../../testing/test.ts';

/** The id of the order on the checkout, which is the end of the order's number. */
export const orderOnDesk = async (page: Page) => Number((await text(page, /^RV\d+$/).innerText()).slice(-6));

/** The customer reads the contract on the desk's device, finds the `amount` in it, and signs. */
export async function signAtDesk(page: Page, amount: string) {
  await button(page, '客户当面签字').click();
  const contract = page.locator('iframe').contentFrame();
  await expect(contract.getByText(new RegExp(`金额：${amount.replace(',', ',?')}`))).toBeVisible();
  const pad = contract.getByRole('img', { name: '签名区' });
  await pad.scrollIntoViewIfNeeded();
  // The page may still be scrolling, and the stroke would miss the pad.
  await expect(async () => {
    const place = await pad.boundingBox();
    await page.waitForTimeout(100);
    expect(await pad.boundingBox()).toEqual(place);
  }).toPass();
  await pad.hover({ position: { x: 40, y: 90 } });
  await page.mouse.down();
  await pad.hover({ position: { x: 140, y: 30 } });
  await page.mouse.up();
  await button(contract.locator('body'), '确认签署').click();
  await expect(pad).toBeHidden();
  // The desk closes it by itself if it learns of the signature first.
  const signing = sheet(page, '合同签署');
  await expect(async () => {
    if (await signing.isVisible()) await button(signing, '返回').click({ timeout: 1000 });
  }).toPass();
}
