/*
 * Picks days and times in several date controls and reads back what each one reports. The days are
 * written out in full, so every test first sets both the browser and the backend to the same
 * Wednesday.
 */
import { test } from '../../testing/gallery.ts';
import { button, expect, group, sheet, text } from '../../testing/test.ts';

/**
 * The offset is written out so that the moment is the same in whatever time zone the tests run.
 */
const WEDNESDAY = Date.parse('2025-03-12T10:00:00+08:00');

test.beforeEach(async ({ page, backend }) => {
  await page.clock.setFixedTime(WEDNESDAY);
  // The backend is moved by the distance from the real time, in whole minutes; from two hours
  // after the target that is -120. Without it the page and the backend would disagree about today.
  await backend.pull('clock-moves', { minutes: Math.round((WEDNESDAY - Date.now()) / 60_000) });
});

test('each date filter reports the same days in its own way', async ({ page }) => {
  await page.goto('/work/dates');

  const board = group(page, 'DateQuick rangeEntry');
  const custom = sheet(page, '自定义日期');
  await button(board, /^选择日期范围/).click();
  await expect(button(custom, '2025-03-13')).toBeDisabled();
  await text(custom, '本周').click();
  // The week starts on Monday the 10th and stops at today, the 12th, since later days cannot be
  // picked here.
  await expect(text(board, 'thisWeek 2025-03-10 2025-03-12')).toBeVisible();

  await button(board, /^选择日期范围/).click();
  await button(custom, '2025-03-03').click();
  await button(custom, '2025-03-09').click();
  await button(custom, '查看 2025-03-03 至 2025-03-09').click();
  await expect(text(board, 'custom 2025-03-03 2025-03-09')).toBeVisible();

  const report = group(page, 'ReportDateRange');
  const bought = sheet(page, '选择购买时间');
  await button(report, /^购买时间/).click();
  await button(bought, '2025-03-03').click();
  await button(bought, '2025-03-09').click();
  await button(bought, /^查看/).click();
  // The first filter calls these same two days custom. This one recognises Monday to Sunday of the
  // week before and names it lastWeek.
  await expect(text(report, 'lastWeek 2025-03-03 2025-03-09')).toBeVisible();
  await button(report, /^购买时间/).click();
  await button(bought, '不限日期').click();
  await expect(button(report, '购买时间：不限，点击修改')).toBeVisible();

  const days = group(page, 'DayRangeFilter');
  await button(days, /^选择日期/).click();
  await text(sheet(page, '选择日期'), '本月').click();
  // Here the month runs to its end, the 31st, past today.
  await expect(text(days, 'custom 2025-03-01 2025-03-31')).toBeVisible();
  await button(days, '回到今天').click();
  await expect(text(days, 'day:2025-03-12 2025-03-12 2025-03-12')).toBeVisible();
  await expect(button(days, '回到今天')).toBeDisabled();
});

test('a period with an open end is checked, confirmed, and untouched by an abandoned change', async ({
  page,
}) => {
  await page.goto('/work/fields');
  const period = sheet(page, '选择补卡时间');

  await button(page, /^补卡时间/).click();
  await button(period, '确定 开始 至 结束').click();
  await expect(period.getByRole('alert')).toHaveText('请选择日期，或把这一端设为「不限」');
  await period.getByRole('checkbox', { name: '结束不限' }).click();
  await expect(period.getByRole('alert')).toBeHidden();
  await button(period, '2025-03-04').click();
  // With the end left open a second day replaces the first instead of closing a range, so the 4th
  // gives way to the 7th.
  await button(period, '2025-03-07').click();
  await button(period, '开始时间：09:00').click();
  await expect(text(period, '30 分')).toBeInViewport({ ratio: 1 });
  await button(period, '08 点').click();
  await text(period, '30 分').click();
  await button(period, '确定 2025-03-07 至 不限').click();

  const field = button(page, '补卡时间：2025-03-07 08:30 至 不限');
  await field.click();
  // Looking at another month and closing must change nothing: the next opening shows March again,
  // with the confirmed day.
  await text(period, '上月').click();
  await expect(text(period, '2025年2月')).toBeVisible();
  await button(period, '关闭弹窗').click();
  await field.click();
  await expect(button(period, '确定 2025-03-07 至 不限')).toBeVisible();
  await expect(text(period, '2025年3月')).toBeVisible();
});
