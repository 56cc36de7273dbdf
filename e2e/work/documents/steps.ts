/*
 * Holds the steps that the document walks share for filling in a form. Rows are found by the label
 * before their colon, each picker is opened from its row, and the helpers return once the result
 * is visible, so the next step does not click into a closing sheet.
 */
import type { Locator, Page } from '@playwright/test';

import { pickFiles } from '../../testing/media.ts';
import { button, expect, sheet, textbox } from '../../testing/test.ts';

export const NEW_DOCUMENT = '/work/finance/document-new';

/** A form's row, whatever it shows. */
export const row = (within: Page | Locator, label: string) => button(within, new RegExp(`^${label}：`));

/**
 * Uses the last row with the label, the newest where rows repeat. Choosing closes the sheet
 * without a confirm button.
 */
export async function pick(page: Page, label: string, choice: string | RegExp) {
  await row(page, label).last().click();
  await sheet(page, label).getByRole('radio', { name: choice }).click();
  await expect(sheet(page, label)).toBeHidden();
}

/**
 * Each click toggles, so naming a choice that is already checked clears it. Nothing is confirmed
 * until the button is pressed.
 */
export async function pickMany(page: Page, label: string, ...choices: string[]) {
  await row(page, label).click();
  for (const name of choices) await sheet(page, label).getByRole('checkbox', { name }).click();
  await button(sheet(page, label), /^确定/).click();
  await expect(sheet(page, label)).toBeHidden();
}

export async function attachPicture(page: Page) {
  await pickFiles(button(page, '添加凭证图片'), 'backend/pictures/app-logo.png');
  // The remove button shows that the picture has been attached.
  await expect(button(page, '移除')).toBeVisible();
}

/** ¥300 for 朝阳公园店, to an account that was used before: for `PEOPLE.advisor`, on the open form. */
export async function fillReimbursement(page: Page, reason = '补买吸汗带') {
  // Waits for the region that the form fills in by itself, before the fields that follow.
  await expect(row(page, '区域')).toContainText('东区');
  await button(page, '1-线下批准').click();
  await pickMany(page, '成本中心', '朝阳公园');
  await pick(page, '费用类别', /日常报销/);
  await textbox(page, '报销或付款事由 *').fill(reason);
  await pick(page, '实际费用类型（不打印）', /日常报销/);
  await textbox(page, '特殊情况说明（不打印） *').fill('无');
  await pick(page, '收款账户', /招商银行/);
  await textbox(page, '金额 *').fill('300');
  await pick(page, '付款公司名称（发票所属公司）', /晨光朝阳/);
  await attachPicture(page);
}
