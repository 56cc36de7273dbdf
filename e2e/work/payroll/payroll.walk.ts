/*
 * Follows the payslips of last month from review to payment. The long test hands one record
 * between three people, each on a page of their own: HR reviews, the coach disputes and confirms,
 * finance pays in two parts. The helpers hold the steps that recur in that exchange, and a page
 * that was loaded before somebody else acted is reloaded, except where its stale state is the
 * point. Two shorter tests cover the owner's settings and a payslip confirmed beside its list.
 */
import type { Locator, Page } from '@playwright/test';

import { thisMonth } from '../../../backend/core/clock.ts';
import { pictureFile } from '../../../backend/core/pictures.ts';
import { PAYSLIP } from '../../../backend/work/payroll/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  sheet,
  TABLET,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { pickToday } from '../hr/steps.ts';
import { fact, phoneOf } from '../finance/steps.ts';

const LAST_MONTH = `/work/hr/payroll?period=${thisMonth(-1)}`;

/**
 * A person's panel in the payroll list, matched by the exact name so that a longer name containing
 * it is not taken.
 */
const panelOf = (page: Page, { name }: { name: string }) => page.getByRole('group', { name, exact: true });

/** HR opens the coach's record again, and closes it after `work`. */
async function inDetail(page: Page, work: (detail: Locator) => Promise<void>) {
  // The sheet is opened afresh for each round, since the coach acts between them and the record
  // has moved on.
  await button(panelOf(page, PEOPLE.coach), '查看明细与审核').click();
  const detail = sheet(page, '工资明细与人事审核');
  await work(detail);
  await button(detail, '关闭弹窗').click();
}

/**
 * Passes one of the two stages. The wait for the new state matters: the coach's page may be
 * reloaded right afterwards and has to find the payslip ready to confirm.
 */
async function pass(detail: Locator, stage: '税前' | '税后') {
  await button(detail, `通过${stage}审核，交员工确认`).click();
  await expect(detail).toContainText(`待员工${stage}确认`);
}

/**
 * Presses the button and answers the question that follows; what comes after differs, so the
 * caller checks it.
 */
async function confirm(page: Page) {
  await button(page, '确认无误').click();
  await answerAlert(page, '确认工资条', '确认无误');
}

/**
 * Fills in a successful transfer up to the point of saving, which is left to the caller.
 */
async function fillTransfer(page: Page, reference: string) {
  await textbox(page, '银行流水号').fill(reference);
  await textbox(page, '核对说明').fill('已与银行回单核对');
  // Reference and note are in at this point, so the disabled button shows that the picture is
  // required as well.
  await expect(button(page, '保存发放结果')).toBeDisabled();
  await pickFiles(button(page, '添加凭证图片'), pictureFile('/pictures/app-logo.png'));
}

test("a month's pay is reviewed, disputed, confirmed, handed to finance and paid out in parts", async ({
  page: hr,
  browser,
  backend,
  signIn,
}) => {
  // Three people's pages and two rounds of review need more than the usual time limit.
  test.slow();
  await signIn(PEOPLE.hr);
  await hr.goto(LAST_MONTH);
  await inDetail(hr, async (detail) => {
    await button(detail, '明细').click();
    await expect(text(detail, '一致')).toBeVisible();
    await expect(detail).toContainText('到课人数');
    await button(detail, '‹ 返回工资明细').click();
    await pass(detail, '税前');
  });

  const coach = await phoneOf(browser, backend, PEOPLE.coach);
  await coach.goto('/work');
  await button(coach, '查看工资并确认 / 提异议').click();
  await button(coach, '有疑问，反馈').click();
  await textbox(coach, '反馈内容').fill('带队比赛的补贴没有算');
  await button(coach, '提交反馈').click();
  await expect(text(coach, /待人事处理$/)).toBeVisible();
  // While the dispute waits for HR, the coach cannot confirm.
  await expect(button(coach, '确认无误')).toBeDisabled();

  await inDetail(hr, async (detail) => {
    await button(detail, '调整工资金额').click();
    // Three decimals, to be refused below: amounts take two at most. The dispute is answered in
    // between, so the reply goes through without the adjustment being saved.
    await textbox(hr, '奖励（元）').fill('200.005');
    await textbox(hr, '调整说明').fill('补发带队补贴');
    await textbox(hr, '异议处理回复').fill('已补上');
    await button(detail, '回复并标记已处理').click();
    await expect(detail).toContainText('处理回复：已补上');

    // The coach still looks at the old figures while HR changes them.
    await coach.reload();
    await expect(text(coach, '人事答复')).toBeVisible();
    await button(detail, '保存工资调整').click();
    await expect(detail.getByRole('alert')).toHaveText('金额应为非负数，最多两位小数');
    await textbox(hr, '奖励（元）').fill('200');
    await button(detail, '保存工资调整').click();
    await pass(detail, '税前');
  });
  // The coach's page was loaded before the adjustment, so the first confirmation is turned down
  // and brings the new figures. The second one, made with ¥200.00 in view, counts.
  await confirm(coach);
  await answerAlert(coach, '工资条已更新');
  await expect(fact(coach, '奖励')).toContainText('¥200.00');
  await confirm(coach);
  await expect(text(coach, '待公司确认')).toBeVisible();

  // The same exchange once more for the stage after tax; the coach reloads because the page still
  // stands at the first stage.
  await inDetail(hr, (detail) => pass(detail, '税后'));
  await coach.reload();
  await confirm(coach);
  await expect(text(coach, '已确认')).toBeVisible();
  await expect(coach.getByRole('alertdialog')).toBeHidden();
  // HR's list dates from before the last confirmation, and the hand-over to finance becomes
  // possible with it.
  await hr.reload();
  await button(panelOf(hr, PEOPLE.coach), '提交财务').click();
  await expect(panelOf(hr, PEOPLE.coach)).toContainText('待财务接收');

  const finance = await phoneOf(browser, backend, PEOPLE.finance);
  const panel = panelOf(finance, PEOPLE.coach);
  await finance.goto(LAST_MONTH);
  await button(panel, '接收工资交接').click();
  await button(panel, '登记上午那笔发放结果').click();
  // The form starts out at "paid", so the failure has to be chosen, and it asks for a reason
  // instead of a bank reference.
  await button(finance, '发放结果：发放成功').click();
  await text(sheet(finance, '发放结果'), '发放失败').click();
  await textbox(finance, '失败原因').fill('银行卡号有误');
  await button(finance, '保存发放结果').click();
  await expect(text(panel, /^上午那笔 .* · 发放失败$/)).toBeVisible();

  // A failed transfer can be entered again: the same button is still there and now takes the
  // successful result.
  await button(panel, '登记上午那笔发放结果').click();
  await fillTransfer(finance, 'AM001');
  await button(finance, '保存发放结果').click();
  await expect(text(panel, /^上午那笔 .* · 已发放$/)).toBeVisible();
  // Once one part is paid, the record can no longer be sent back to HR.
  await expect(button(panel, '退回人事')).toBeHidden();

  await button(panel, '登记下午那笔发放结果').click();
  // The form announces the last part, with which the record is settled.
  await expect(text(finance, /这是最后一笔/)).toBeVisible();
  await fillTransfer(finance, 'PM001');
  await button(finance, '保存发放结果').click();
  await expect(text(panel, '已结算')).toBeVisible();

  await button(panel, '交接记录').click();
  // The list must match in number and order: one reference for each paid part and none for the
  // attempt that failed.
  await expect(text(panel, /^银行流水：/)).toHaveText(['银行流水：AM001', '银行流水：PM001']);
  await button(panel, '查看工资发放凭证').first().click();
  await expect(text(panel, '工资发放凭证')).toBeVisible();

  await coach.reload();
  await expect(text(coach, '分两笔发放')).toBeVisible();
});

test('the owner returns a record, reminds staff, sets the rules and adds a template value', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.owner);
  await page.goto(`${LAST_MONTH}&filter=handoff`);
  await expect(button(page, '待财务接收')).toBeInViewport();
  await button(page, '退回人事').click();
  await textbox(page, '退回原因').fill('开户行不对');
  // The route fails once, so the same press is repeated in the open form; the reason is not typed
  // again and must have survived the error.
  await backend.pull('route-fails', { path: '/api/salary-workflow/return', message: '请稍后再试', times: 1 });
  await button(page, '确认退回').click();
  await expect(page.getByRole('alert')).toHaveText('请稍后再试');
  await button(page, '确认退回').click();
  // The returned record was the one under this filter, so the list is empty and the record counts
  // among those to be handed over again.
  await expect(text(page, '当前筛选下没有工资记录')).toBeVisible();
  await expect(text(page, /待交财务 2$/)).toBeVisible();

  await button(page, '确认安排与提醒').click();
  const arrangement = sheet(page, '确认安排与提醒');
  await button(page, '提醒全部待确认员工').click();
  await expect(arrangement).toContainText('已提醒 2 人（重复提醒自动跳过）');
  // The timed prompt is switched off first, so that the start shown at the end comes from the day
  // picked here.
  await button(page, '关闭本月定时弹窗').click();
  await expect(arrangement).toContainText('弹窗开始：未设置');
  await pickToday(page, '弹窗开始');
  await button(page, '保存弹窗开始时间').click();
  await expect(text(arrangement, /^弹窗开始：.* 09:00$/)).toBeVisible();
  await button(page, '开启强制确认').click();
  await expect(button(page, '关闭强制确认')).toBeEnabled();
  await button(arrangement, '关闭弹窗').click();

  await button(page, '模板数值管理').click();
  await button(page, '类型：销售').click();
  await text(sheet(page, '类型'), '教练').click();
  await button(page, '系统业务指标：请选择').click();
  await text(page, '授课时长（小时）').click();
  await button(page, '保存参数').click();
  await expect(text(page, '授课时长 · 教练 · 系统公式')).toBeVisible();
});

test("a payslip confirmed beside its list changes its row, and a colleague's cannot be opened", async ({
  page,
  signIn,
}) => {
  // On a tablet the list and a payslip stand side by side, so the confirmation is made without
  // opening a row, and the row has to follow.
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.withPayslip);
  await page.goto('/work/salary');
  await confirm(page);
  await expect(button(page, new RegExp(`^${thisMonth(-1)}`))).toContainText('已确认');

  // A payslip of somebody else is answered as one that does not exist, which gives nothing away
  // about it.
  await page.goto(`/work/salary/${PAYSLIP.toPay}`);
  await expect(page.getByRole('alert')).toHaveText('工资条不存在');
});
