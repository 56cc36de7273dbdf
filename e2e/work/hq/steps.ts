import type { Locator, Page } from '@playwright/test';

import { button, expect } from '../../testing/test.ts';

/** A tile that opens a list. */
export const tile = (page: Page, label: string) =>
  button(page, new RegExp(`^${label} `)).filter({ visible: true });

/** The first amount that stands in it, once there is one. */
export async function centsIn(element: Locator): Promise<number> {
  const amount = /[\d,]+\.\d\d/;
  await expect(element).toContainText(amount);
  return Number(amount.exec(await element.innerText())?.[0].replace(/\D/g, ''));
}

export async function leaveOutOfScope(page: Page, ...stores: RegExp[]) {
  await button(page, /^门店范围/).click();
  for (const name of stores) await page.getByRole('checkbox', { name }).click();
  await button(page, /^确定/).click();
  await expect(page.getByRole('dialog')).toBeHidden();
}
