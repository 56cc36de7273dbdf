import type { Page } from '@playwright/test';

import { button, expect, text } from '../../testing/test.ts';

/** The lead's row in the list, which on a wide window stands before its detail. */
export const row = (page: Page, name: string) => text(page, name).first();

export async function longPress(page: Page, name: string) {
  // Behind a sheet that is still closing, the click would scroll the list, and scrolling ends a press.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await row(page, name).click({ delay: 1200 });
}

export async function pick(page: Page, field: string, option: string) {
  await button(page, field).click();
  await page.getByRole('radio', { name: option }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}
