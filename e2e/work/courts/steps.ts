import type { Page } from '@playwright/test';

import type { Person } from '../../../backend/core/cast.ts';
import { today } from '../../../backend/core/clock.ts';
import { button, expect, sheet } from '../../testing/test.ts';

export const GRID = '/work/sales/spaces';

/** By its court and start: "1号场 19:00". */
export const block = (page: Page, place: string) => button(page, new RegExp(`^${place}-\\d\\d:\\d\\d `));

export async function openGrid(page: Page, daysAhead: number): Promise<void> {
  await page.goto(GRID);
  for (let step = 0; step < Math.abs(daysAhead); step += 1) {
    await button(page, daysAhead < 0 ? '前一天' : '后一天').click();
  }
  await expect(button(page, /^选择预订日期/)).toContainText(today(daysAhead).slice(5));
}

/** Selects the blocks, and names the member on the booking form. */
export async function startBooking(
  page: Page,
  member: Pick<Person, 'phone'>,
  ...places: string[]
): Promise<void> {
  for (const place of places) await block(page, place).click();
  await button(page, /^(预定选中|补录预定)$/).click();
  await button(page, '选择会员').click();
  await page.getByLabel('手机号或姓名').fill(member.phone);
  await button(sheet(page, '选择会员'), new RegExp(member.phone)).click();
  await expect(sheet(page, '选择会员')).toBeHidden();
}

/** Switches the batch on, for so many weeks from that day. The weekday stays that of the day on the grid. */
export async function repeatWeekly(page: Page, daysAhead: number, weeks: number): Promise<void> {
  await page.getByRole('switch', { name: /^是否批量/ }).click();
  // The calendar opens on the month of the day that was chosen on the grid.
  let shownMonth = today(daysAhead).slice(0, 7);
  for (const day of [today(daysAhead), today(daysAhead + 7 * (weeks - 1))]) {
    if (!day.startsWith(shownMonth)) await button(page, '下个月').click();
    shownMonth = day.slice(0, 7);
    await button(page, day).click();
  }
}
