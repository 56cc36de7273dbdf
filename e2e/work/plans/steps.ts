/*
 * Finds and operates the parts of a plan's page that several walks share: its card, its seats, the
 * enrollment sheet and the menu.
 */
import type { Page } from '@playwright/test';

import { button, sheet, textbox } from '../../testing/test.ts';

export const planCard = (page: Page) => page.getByRole('group', { name: '计划信息' });

/**
 * `exact` keeps a name that is part of a longer one from matching both seats.
 */
export const seatOf = (page: Page, name: string) => page.getByRole('group', { name, exact: true });

export const answerOf = (page: Page, name: string, answer: '签到' | '未到' | '请假') =>
  seatOf(page, name).getByRole('radio', { name: answer });

/** Opens the enrollment sheet and finds the member by their number. */
export async function pickMember(page: Page, { phone }: { phone: string }) {
  // Ends with the member chosen; confirming the enrollment is left to the caller.
  await button(page, '添加报名').click();
  await button(page, '选择会员').click();
  await textbox(page, '手机号或姓名').fill(phone);
  await sheet(page, '选择会员').getByRole('button', { name: phone }).click();
}

export async function chooseFromMenu(page: Page, entry: string) {
  await button(page, '更多').click();
  await button(sheet(page, '更多操作'), entry).click();
}
