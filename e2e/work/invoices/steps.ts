/*
 * Steps for walking the invoice screens in a browser. They go from the waiting list to a request's
 * sheet, and from there to an issuing form that has its picture.
 */
import type { Page } from '@playwright/test';

import { pickFiles } from '../../testing/media.ts';
import { button, expect, sheet } from '../../testing/test.ts';

export const INVOICES = '/work/finance/invoices';
const PICTURE = 'backend/pictures/app-logo.png';

export const rowOf = (page: Page, title: string) => page.getByRole('group', { name: title }).first();

export const tick = (page: Page, words: string) => page.getByRole('checkbox', { name: words }).click();

export async function openWaiting(page: Page, title: string) {
  await page.goto(INVOICES);
  await button(page, '待我办理').click();
  await button(rowOf(page, title), '查看申请与发票').click();
  return sheet(page, '发票详情');
}

/**
 * Leaves the last button unpressed and returns it, so the caller decides when the invoice is
 * issued. The button is sought inside the form because the one that opened it has the same name.
 */
export async function startIssuing(page: Page, title: string) {
  await button(await openWaiting(page, title), '确认开票').click();
  const form = sheet(page, '确认开票');
  await pickFiles(button(form, '选择发票图片'), PICTURE);
  await expect(button(form, '重新选择发票图片')).toBeVisible();
  return button(form, '确认开票');
}
