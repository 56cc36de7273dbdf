/*
 * Holds the moves that the HR walks share: choosing in a sheet, saving a detail with its note, and
 * finding cards. Choices wait until their sheet has closed, so that it cannot cover the next step.
 */
import type { Locator, Page } from '@playwright/test';

import { button, expect, sheet, text, textbox } from '../../testing/test.ts';

/**
 * The button's name goes on with the current value, as in 记录类型：沟通记录, so only its beginning is
 * matched.
 */
const pickBox = (page: Page, label: string) => button(page, new RegExp(`^${label}：`));

export async function pick(page: Page, label: string, choice: string | RegExp): Promise<void> {
  await pickBox(page, label).click();
  await sheet(page, label).getByRole('radio', { name: choice }).click();
  await expect(sheet(page, label)).toBeHidden();
}

/** A date field's calendar opens on today. */
export async function pickToday(page: Page, label: string): Promise<void> {
  await pickBox(page, label).click();
  await button(sheet(page, label), '确认日期').click();
  await expect(sheet(page, label)).toBeHidden();
}

export const noteField = (page: Page) => textbox(page, '处理意见 / 凭证说明');

/** Writes the detail's note, presses one of its buttons, and waits until that is saved. */
export async function act(page: Page, title: string, note = '已核对'): Promise<void> {
  // Filling replaces any note typed earlier, with 已核对 if the caller gives none.
  await noteField(page).fill(note);
  await button(page, title).click();
  await expect(text(page, '已保存，办理结果已更新')).toBeVisible();
}

export const card = (page: Page, title: string, badge: string): Locator =>
  button(page, `${title}，${badge}，查看详情`);

export const closeSheet = (page: Page, title: string) => button(sheet(page, title), '关闭弹窗').click();
