/*
 * Checks when the payslip prompt comes up over the staff pages and when it holds back. HR's side
 * is played by the backend, which sends a payslip on demand, and the page's clock is advanced by
 * hand so that its regular question to the server comes without a real wait.
 */
import type { Page } from '@playwright/test';

import { button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';

const prompt = (page: Page) => page.getByRole('dialog', { name: '工资待确认' });

test('a payslip that was put off stays away, and the next one comes within a minute', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.withPayslip);
  // The clock is replaced before the page loads, so that the timers the page sets are under its
  // control.
  await page.clock.install();
  await page.goto('/work');

  await expect(prompt(page)).toContainText('工资税后核算已准备好，请查看明细后确认');
  await button(prompt(page), '稍后处理').click();
  await expect(prompt(page)).toBeHidden();

  await backend.pull('hr-sends-payslip', { phone: PEOPLE.withPayslip.phone, period: '2024-05' });
  // One minute on the page's clock, enough for the next question to the server.
  await page.clock.fastForward('01:00');
  await expect(prompt(page)).toContainText('2024-05 工资税前核算已准备好');
  await button(prompt(page), '关闭弹窗').click();
  await expect(prompt(page)).toBeHidden();
});

test('a prompt does not come up over a sheet in which somebody writes', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.coach);
  await page.clock.install();
  await page.goto('/work/approvals');
  await button(page, '发起审批').click();
  await textbox(page, '标题').fill('周末带队');

  await backend.pull('hr-sends-payslip', { phone: PEOPLE.coach.phone });
  // Listens before the clock moves, as the answer may come at once. The half second afterwards
  // gives the prompt time to appear, without which its absence would prove nothing.
  const asked = page.waitForResponse(/mine-prompts/);
  await page.clock.fastForward('01:00');
  await asked;
  await page.clock.runFor(500);
  await expect(prompt(page)).toBeHidden();
  // The prompt was held back, not dropped: it comes as soon as the sheet is closed.
  await button(sheet(page, '发起审批'), '关闭弹窗').click();
  await expect(prompt(page)).toBeVisible();
});

test('a forced prompt has no way out but to the payslip', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.advisor);
  const overdue = { phone: PEOPLE.advisor.phone, forced: true, daysAgo: 4 };
  await backend.pull('hr-sends-payslip', overdue);
  await page.goto('/work');

  await expect(prompt(page)).toContainText('已过确认截止时间');
  await expect(button(prompt(page), '稍后处理')).toBeHidden();
  // Closing has no effect on a forced prompt; the next press finds its button still there.
  await button(prompt(page), '关闭弹窗').click();
  await button(prompt(page), '查看工资并确认 / 提异议').click();
  await expect(text(page, '待我确认（税前）')).toBeVisible();
  await expect(prompt(page)).toBeHidden();

  // Looking at the payslip without confirming it is not enough, so the prompt returns on leaving.
  await button(page, '返回').click();
  await expect(prompt(page)).toContainText('公司要求先处理这份工资条');
});
