/*
 * Walks the home screens of an advisor, a coach and HR, and checks that a figure on a tile agrees
 * with the list behind it. Numbers are read from the page and then compared with the rows of a
 * sheet, with the reply to the list's request, or with another report. Some walks do the work
 * behind a tile and see its count fall. Others make one block fail, to check that it is neither
 * shown as zero nor takes the rest along.
 */
import type { Page } from '@playwright/test';

import { LEAD } from '../../../backend/work/leads/cast.ts';
import { PLAN } from '../../../backend/work/plans/cast.ts';
import { answerAlert, button, expect, PEOPLE, radio, sheet, tab, test, text } from '../../testing/test.ts';
import { signAtDesk } from '../checkout/sale/steps.ts';
import { centsIn, tile } from '../hq/steps.ts';
import { answerOf } from '../plans/steps.ts';
import { openFigures, section } from './steps.ts';

async function countIn(page: Page, label: string): Promise<number> {
  const figure = new RegExp(`^${label}\\s*(\\d+)`);
  // Waits until a number follows the label, since a tile still loading or failed has none and
  // would be read as NaN.
  await expect(tile(page, label)).toHaveText(figure);
  return Number(figure.exec(await tile(page, label).innerText())?.[1]);
}

/** The reply to the request that the list behind a press makes. */
async function listedAfter(page: Page, press: () => Promise<unknown>, address: RegExp) {
  // The wait is set up before the press, so the reply cannot arrive unnoticed. The address must
  // match the list's own request, as the first matching reply is taken.
  const [reply] = await Promise.all([page.waitForResponse(address), press()]);
  return (await reply.json()).data;
}

test("an advisor's tiles open the lists that they count, and the review has the same figures", async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await openFigures(page);
  await button(page, '上月').click();
  await expect(text(page, '上月业绩')).toBeVisible();
  for (const label of ['销售金额', '退款金额', '会员金额', '零售金额']) {
    // Amounts are compared in whole cents, so neither formatting nor fractions can make equal sums
    // differ.
    const cents = await centsIn(tile(page, label));
    const detail = sheet(page, `${label}明细`);
    await tile(page, label).click();
    expect(await centsIn(text(detail, /^合计/))).toBe(cents);
    await button(detail, '关闭弹窗').click();
  }

  for (const label of ['体验反馈待跟进', '待退费处理', '客户续费提醒', '今日待跟进']) {
    const count = await countIn(page, label);
    await tile(page, label).click();
    // These four tiles count entries, so the number on the tile must equal the rows in its sheet.
    await expect(sheet(page, label).getByRole('listitem')).toHaveCount(count);
    await button(sheet(page, label), '关闭弹窗').click();
  }
  const due = await countIn(page, '今日待跟进');
  await tile(page, '今日待跟进').click();
  // The sheet's button leads to a list on another screen, whose reply must hold as many customers
  // as the tile said.
  expect(await listedAfter(page, () => button(page, '去处理').click(), /customers\/todo/)).toHaveLength(due);
  await page.goBack();

  const target = await centsIn(page.getByRole('group', { name: /朝阳公园店/ }));
  await button(page, '结果复盘').click();
  await expect(text(page, '我的销售成果')).toBeVisible();
  const storeRow = text(page, '晨光网球中心（朝阳公园店）').locator('..');
  // The store's figure is read on the home screen before leaving it, and must come out the same in
  // the review.
  expect(await centsIn(storeRow)).toBe(target);
  await expect(section(page, '考核排名')).toContainText(/岗位得分\d+ \/ \d+岗位排名/);
});

test("a contract that waits is signed from the advisor's home", async ({ page, signIn }) => {
  const { id, phone } = LEAD.overdue;
  await signIn(PEOPLE.advisor);
  // A card sale is taken as far as the code for payment, which leaves one contract waiting for the
  // customer's signature.
  await page.goto(`/work/sales/customer/${id}?phone=${phone}&scope=mine`);
  await button(page, '办卡').click();
  await radio(page, /24 课时/).click();
  await button(page, '下一步').click();
  await button(page, '确定充值').click();
  await button(page, '微信支付（扫码支付）').click();
  await expect(button(page, '客户当面签字')).toBeVisible();

  await openFigures(page);
  expect(await countIn(page, '合同待签署')).toBe(1);
  await tile(page, '合同待签署').click();
  await button(page, '分享签署').click();
  await signAtDesk(page, '4,080');
  await button(sheet(page, '客户合同签署'), '关闭弹窗').click();
  // The home screen refreshes its figures in its own time after the signing, so the count is
  // polled until it falls from 1 to 0.
  await expect.poll(() => countIn(page, '合同待签署')).toBe(0);
});

test("an advisor's figures that fail are not shown as zeros, and the others stay", async ({
  page,
  backend,
  signIn,
}) => {
  // The failure lasts for a single request, so the block's own button can load it again further
  // down.
  await backend.pull('route-fails', { path: '/api/reports/sales-today', times: 1 });
  await signIn(PEOPLE.advisor);
  await openFigures(page);
  await expect(text(page, '目标加载失败，请刷新重试')).toBeVisible();
  // A dash stands for a figure that is not known; a zero would say that there is nothing to do.
  await expect(text(page, '今日待跟进').locator('..')).toHaveText('今日待跟进—');
  await expect(tile(page, '销售金额')).toContainText('元');
  // The button is looked for in the block around the heading, two levels up, so no other block's
  // button is pressed.
  await page.getByRole('heading', { name: '本月销售目标' }).locator('../..').getByRole('button').click();
  await expect(tile(page, '今日待跟进')).toContainText('人');
});

test("a coach's tiles open their lists, and change with the work done there", async ({ page, signIn }) => {
  await signIn(PEOPLE.coach);
  await openFigures(page);
  const uncalled = await countIn(page, '待点名');
  const feedback = await countIn(page, '待教学反馈');

  // The tile adds up two kinds of feedback that open as separate lists, so their totals are
  // summed: 3 for lessons and 2 for trials would need a 5 on the tile.
  let listed = 0;
  for (const [choice, address] of [
    [/^课程反馈/, /api\/growth\/records/],
    [/^体验反馈/, /api\/trials\?/],
  ] as const) {
    await tile(page, '待教学反馈').click();
    listed += (await listedAfter(page, () => answerAlert(page, '待教学反馈', choice), address)).total;
    // Back on the home screen, where the next round presses the same tile again.
    await page.goBack();
  }
  expect(listed).toBe(feedback);

  await tile(page, '待点名').click();
  await button(page.getByRole('dialog'), /应到 40 人 40 人未点/).click();
  await expect(page).toHaveURL(`/work/coach/schedule/${PLAN.camp}`);
  // Marking one of the 40 pupils leaves 39, yet it is enough to take the whole lesson off the
  // tile, which falls by one below.
  await answerOf(page, '安思齐', '签到').click();
  await expect(page.getByText('39人待点到').filter({ visible: true })).toBeVisible();
  await page.goBack();
  await expect.poll(() => countIn(page, '待点名')).toBe(uncalled - 1);

  await button(page, /^转发./)
    .last()
    .click();
  await expect(sheet(page, '转发邀约').getByRole('textbox')).toHaveValue(/还有\d+个学位/);
});

test("a coach's review and statistics count the same lessons", async ({ page, signIn }) => {
  await signIn(PEOPLE.coach);
  await page.goto('/work/coach/review');
  await button(page, '上月').click();
  await button(page, /^上课明细/).click();
  await expect(page.getByRole('dialog').getByRole('listitem').first()).toContainText(/\d\d-\d\d 周.*课消 ¥/);

  // Opening the screen again drops the choice of last month and its open dialog, so the current
  // period is read.
  await page.goto('/work/coach/review');
  const sessions = text(page, '授课节数').locator('..');
  await expect(sessions).toContainText(/\d节/);
  // Keeps just the digits, so "授课节数12节" becomes "12" and can be compared with the total as text.
  const taught = (await sessions.innerText()).replace(/\D/g, '');
  await page.goto('/work/coach/coach-stats');
  await tab(page, '上课次数').click();
  await button(page, '按课程统计').click();
  // On the morning of the 1st no lesson has been taught yet.
  if (taught === '0') await expect(text(page, '所选日期没有上课数据')).toBeVisible();
  else await expect(page.getByRole('listitem').last()).toHaveText(`总计${taught}`);
});

test("HR's tiles open their lists with the filter set, and a failed block is loaded again alone", async ({
  page,
  backend,
  signIn,
}) => {
  // One block fails on the first load. It is loaded again in the middle of the first round, after
  // the count of the approvals has been read, which shows that this link worked beside the failed
  // block.
  await backend.pull('route-fails', { path: '/api/workbench/hr-today', times: 1 });
  await signIn(PEOPLE.hr);
  await openFigures(page);
  for (const title of ['等待审批', '逾期流程']) {
    const task = page.getByRole('link', { name: new RegExp(`^${title}：\\d+`) });
    const count = Number((await task.innerText()).replace(/\D/g, ''));
    if (title === '等待审批') await button(page, '重新加载').click();
    // The list is paged, so its total is compared and not the number of rows on the first page.
    expect((await listedAfter(page, () => task.click(), /cases\/page\?page=1/)).total).toBe(count);
    await page.goBack();
  }
  await expect(page.getByRole('link', { name: /招聘进度/ })).toContainText(/\d待招/);
  await page.getByRole('link', { name: /^工资异议/ }).click();
  // The link carries its filter in the address, together with a month in the form 2026-01.
  await expect(page).toHaveURL(/payroll\?period=\d{4}-\d\d&filter=feedback/);
});
