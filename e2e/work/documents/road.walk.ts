/*
 * Takes documents through their approval with several people, each on a page of their own. The
 * long test follows one reimbursement from its applicant to the profit report, and each stage
 * opens up only when the previous person has decided. The other looks at refusals and withdrawals
 * that reach someone who still has the document open. opensTodo brings a person to the document
 * and decide acts on it, so decide needs the document to be open already.
 */
import type { Page } from '@playwright/test';

import { DOCUMENT } from '../../../backend/work/documents/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  checkbox,
  expect,
  PEOPLE,
  sheet,
  tab,
  TABLET,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';
import { fillReimbursement, pick } from './steps.ts';

const LIST = '/work/finance/documents';
const { advisor, manager, hr, coach, operations, finance, owner } = PEOPLE;

const attach = (page: Page) =>
  pickFiles(button(page, '添加凭证图片').first(), 'backend/pictures/app-logo.png');

/**
 * The opinion goes first, since the buttons can be disabled without one. The button disappearing
 * shows that the screen has caught up with the decision, and is not only reporting it as saved.
 */
async function decide(page: Page, title: string, opinion: string) {
  await page.getByRole('textbox', { name: /^办理意见/ }).fill(opinion);
  await button(page, title).click();
  await expect(text(page, '已保存')).toBeVisible();
  await expect(button(page, title)).toBeHidden();
}

/** This month's other costs in the profit report of the store that this phone works at, in cents. */
async function otherCostsOn(page: Page): Promise<number> {
  // Borrows the headers of a request that the page makes itself, so the report is asked for as the
  // same person at the same store. The wait has to start before the navigation that causes the
  // request.
  const asked = page.waitForRequest(/\/api\/approvals\/financial$/);
  await page.goto(LIST);
  const reply = await page.request.get('/api/finance/stadium-report', { headers: (await asked).headers() });
  return (await reply.json()).data.totals.otherCost;
}

test('a reimbursement is returned, handed over, given signers, paid, and becomes a cost of its store', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  test.slow();
  const reason = '补买吸汗带';
  const details = (on: Page) => button(on, new RegExp(`^详情与办理：.*${reason}`));
  async function opensTodo(on: Page) {
    await on.goto(LIST);
    await tab(on, '待我审批').click();
    await details(on).click();
    return on;
  }

  await signIn(advisor);
  await page.goto(LIST);
  await button(page, '新建').click();
  await expect(text(page, '财务专用')).toBeHidden();
  await button(page, '报销与付款').click();
  await fillReimbursement(page, reason);
  await button(page, '添加费用月份').click();
  await textbox(page, '金额（元）*').fill('300');
  await button(page, '提交审批').click();
  await button(page, '确认提交').click();
  await expect(details(page)).toBeVisible();
  await expect(tab(page, '待我审批')).toBeHidden();

  const managers = await phoneOf(browser, backend, manager);
  // Measured before the cost is confirmed, so the check at the end can look at the difference
  // alone.
  const costsBefore = await otherCostsOn(managers);
  await opensTodo(managers);
  await expect(button(managers, '退回补材料')).toBeDisabled();
  await decide(managers, '退回补材料', '请补上购物小票');
  await expect(text(managers, '等申请人补材料，补交后回到这个节点继续审批。')).toBeVisible();

  await page.reload();
  // One returned document was there already, so this one makes two. Handing in the missing
  // material brings the count back to one.
  await button(page, /^你有 2 张单据被退回/).click();
  await details(page).click();
  await expect(text(page, '缺什么：请补上购物小票')).toBeVisible();
  await attach(page);
  await button(page, '提交补充材料').click();
  await expect(button(page, /^你有 1 张单据被退回/)).toBeVisible();

  // The document returns to the manager who sent it back, and moves on to HR only through the
  // handover.
  await opensTodo(managers);
  await button(managers, '转审').click();
  await pick(managers, '转给谁', hr.name);
  await button(managers, '确认转审').click();
  await expect(text(managers, `由 ${manager.name} 转审`)).toBeVisible();
  await expect(button(managers, '通过当前节点')).toBeHidden();

  const hrs = await opensTodo(await phoneOf(browser, backend, hr));
  await button(hrs, '加签').click();
  await button(hrs, '在我之后').click();
  // Added as operations, then coach. Moving coach up puts that person first, and removing
  // operations leaves the one signer that the confirm button counts.
  for (const { name } of [operations, coach]) await pick(hrs, '加签的人（逐个添加）', name);
  await button(hrs, `上移${coach.name}`).click();
  await expect(text(hrs, `1. ${coach.name}`)).toBeVisible();
  await button(hrs, `移除${operations.name}`).click();
  await button(hrs, '确认加签（1 人）').click();
  await expect(text(hrs, `${hr.name} 加签`)).toBeVisible();
  // The signer was added after HR, so HR has to approve before the coach's turn comes.
  await decide(hrs, '通过当前节点', '同意');
  await hrs.close();

  const finances = await phoneOf(browser, backend, finance);
  // The order is that of the flow: the added signer, then finance, then the owner. The finance
  // page stays open because it is needed again for the payment.
  for (const person of [coach, finance, owner]) {
    const phone = person === finance ? finances : await phoneOf(browser, backend, person);
    await decide(await opensTodo(phone), '通过当前节点', '同意');
    if (phone !== finances) await phone.close();
  }

  // The owner approved after finance had opened the document, so the page is loaded again to offer
  // the next steps.
  await finances.reload();
  await details(finances).click();
  await decide(finances, '财务确认成本入报表', '计入本月');
  await expect(text(finances, /^\d{4}-\d\d · .*朝阳公园店.* · ¥300/)).toBeVisible();
  await button(finances, /^登记实际付款/).click();
  await textbox(finances, '银行流水号').fill('00418274');
  await attach(finances);
  await decide(finances, '凭证核对后登记付款', '已转账');

  // ¥300 are 30,000 cents.
  expect(await otherCostsOn(managers)).toBe(costsBefore + 30_000);
  await page.goto('/work/notifications');
  await expect(text(page, new RegExp(`^已付款：.*${reason}`))).toBeVisible();
  await page.goto(LIST);
  await details(page).click();
  await expect(text(page, '费用归属月份（已确认入报表）')).toBeVisible();
  await expect(text(page, /银行流水 00418274$/)).toBeVisible();
});

test('an opened file is not reported as saved, and a refused decision reloads the document', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // The id in the address opens the document's dialog directly.
  const address = `${LIST}?id=${DOCUMENT.atManager}`;
  await page.setViewportSize(TABLET);
  await signIn(manager);
  await page.goto(address);
  await button(page, /^时间线/).click();
  await button(page, '查看电子发票.png').click();
  // Opening a file offers a way to view it, and must not show the message that a decision gives.
  await expect(text(page, '查看 ›')).toBeInViewport();
  await expect(text(page, '已保存')).toBeHidden();
  await text(page, '查看 ›').click();
  await button(page, '关闭凭证').click();

  const refusal = sheet(page, '训练用球报销').getByRole('alert');
  await textbox(page, '办理意见').fill('同意');
  // Fails one request only, so the next press gets a real answer from the backend.
  await backend.pull('route-fails', { path: '/api/approvals/financial/', message: '请稍后再试', times: 1 });
  await button(page, '通过当前节点').click();
  await expect(refusal).toHaveText('请稍后再试');
  // The opinion outlives the refusal, and the second press below relies on it without filling it
  // in again.
  await expect(textbox(page, '办理意见')).toHaveValue('同意');

  const applicants = await phoneOf(browser, backend, advisor);
  await applicants.goto(address);
  // Withdrawn on another page, while the manager's page still offers to approve it.
  await decide(applicants, '撤回本人申请', '金额填错了');

  await button(page, '通过当前节点').click();
  await expect(text(page, '审批流程 · 已撤回')).toBeVisible();
  // The reason for the refusal must stay in view although the document under it was reloaded.
  await expect(refusal).toBeInViewport();

  await page.getByRole('checkbox', { name: advisor.name }).click();
  await button(page, '添加备注').click();
  await expect(text(page, '备注 (1)')).toBeVisible();

  // A list of what waits no longer has a withdrawn document, whose dialog closes.
  const finances = await phoneOf(browser, backend, finance);
  await finances.goto(LIST);
  await checkbox(finances, '审批中').click();
  await button(finances, /^详情与办理：.*球场灯具更换/).click();
  // The manager is the applicant of this document, so the same page can withdraw it while finance
  // has it open.
  await page.goto(`${LIST}?id=${DOCUMENT.atFinance}`);
  await decide(page, '撤回本人申请', '金额填错了');
  await textbox(finances, '办理意见').fill('同意');
  await button(finances, '通过当前节点').click();
  // Told in an alert, as the dialog that would have shown the refusal is gone.
  await answerAlert(finances, '操作没有成功');
  await expect(finances.getByRole('alertdialog')).toBeHidden();
});
