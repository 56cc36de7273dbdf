/*
 * Walks hiring through the browser, from a request for staff to a signed contract, and then
 * through rejected results, refused follow-ups and slow or broken replies. The first test strings
 * the helpers together, and their order matters: later ones open or link the records that earlier
 * ones left, such as the request, the candidate and the staff account. HIRE ties these together,
 * since they are looked up by its name and the login uses its phone. People act on pages of their
 * own, so a page has to navigate or reload before it shows what somebody else has done.
 */
import type { Page } from '@playwright/test';

import { CANDIDATE, HIRING_REQUEST } from '../../../backend/work/hr/cast.ts';
import { scribble } from '../../esign/scribble.ts';
import { loginByCode } from '../../session/steps.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  leaveInStorage,
  PEOPLE,
  PHONE,
  sheet,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';
import { act, card, closeSheet, noteField, pick, pickToday } from './steps.ts';

/**
 * The candidate and the staff account both get this name and phone. Change them here alone,
 * because hireFromBoard picks the account by name and the hire later signs in with the number.
 */
const HIRE = { name: '江一帆', phone: '13700002001' };
const STORE_NAME = '中关村店';

/**
 * Submits once without a store to meet the refusal, then again with one. The reason is typed
 * before the refusal and expected on the card afterwards, so a refusal must leave the form as it
 * was.
 */
async function askForCoach(manager: Page) {
  await manager.goto('/work/hr/hiring');
  await button(manager, '新增').click();
  await textbox(manager, '申请原因').fill('周末青少年班缺人');
  await button(manager, '提交').click();
  await expect(manager.getByRole('alert')).toHaveText('请选择门店');
  await pick(manager, '门店', STORE_NAME);
  // The chain has to be on screen before the second submit, so the request goes out with its
  // approvers known.
  await expect(text(manager, /^1\. 人事负责人审批 · 李婉/)).toBeVisible();
  await button(manager, '提交').click();
  await expect(card(manager, '教练', '审批中')).toContainText('周末青少年班缺人');
}

/**
 * Serves one approver at a time. The card still reads 审批中 after the first approval, which lets the
 * same steps work for the next person in the chain.
 */
async function approveHiring(page: Page) {
  await page.goto('/work/hr/hiring?status=5');
  await card(page, '教练', '审批中').click();
  // Passing a node needs a note: the button is locked until act has filled one in.
  await expect(button(page, '通过当前节点')).toBeDisabled();
  await act(page, '通过当前节点', '同意');
}

/**
 * Takes the candidate from 已投递 through 筛选中, 面试中 and Offer 已发出 to 已接受 Offer, with a save for each
 * move. The detail stays open all the while, so each pick works on what the save before it left
 * behind. The score of 90 is read again in hireFromBoard.
 */
async function interviewAndOffer(hr: Page) {
  await hr.goto('/work/hr/candidates');
  await button(hr, '新增').click();
  await pick(hr, '门店', STORE_NAME);
  await textbox(hr, '姓名').fill(HIRE.name);
  await textbox(hr, '手机号').fill(HIRE.phone);
  await button(hr, '教练').click();
  // The request is offered with its open places: one wanted and nobody hired yet gives 缺 1 人.
  await pick(hr, '关联招聘需求', '教练 · 缺 1 人');
  await button(hr, '提交').click();
  await card(hr, HIRE.name, '已投递').click();

  await pick(hr, '跟进阶段', '筛选中');
  await act(hr, '保存跟进');
  await pick(hr, '跟进阶段', '面试中');
  await pick(hr, '记录类型', '面试预约 / 评价');
  await pickToday(hr, '时间');
  await textbox(hr, '评分 0–100（选填）').fill('90');
  await act(hr, '保存跟进', '试课表现好');

  await pick(hr, '跟进阶段', 'Offer 已发出');
  await pick(hr, '记录类型', 'Offer 凭证');
  await textbox(hr, 'Offer 岗位').fill('网球教练');
  await textbox(hr, '税前月薪（元）').fill('6500');
  await pickToday(hr, '预计入职');
  await pickToday(hr, '实际发送时间');
  await act(hr, '保存跟进');
  await pick(hr, '跟进阶段', '已接受 Offer');
  // An ordinary note files no second offer.
  await expect(button(hr, '记录类型：沟通记录')).toBeVisible();
  await act(hr, '保存跟进');
}

/**
 * Has to run before hireFromBoard, which links the candidate to an account that already exists.
 */
async function openAccount(hr: Page) {
  await hr.goto('/work/hq/staff');
  await button(hr, '新增员工账号').click();
  const form = sheet(hr, '新增员工账号');
  await textbox(hr, '姓名').fill(HIRE.name);
  await textbox(hr, '登录手机号').fill(HIRE.phone);
  // Labels match by substring unless exact is set, so a longer label holding the same words would
  // match too.
  await form.getByLabel('初始密码', { exact: true }).fill('Tennis#2024go');
  await button(form, '教练').click();
  await form.getByText(STORE_NAME).click();
  await button(form, '保存配置').click();
  await answerAlert(hr, '已保存');
}

/**
 * Reaches the candidate by way of the board and the offer ledger instead of the list, which shows
 * that both carry what interviewAndOffer saved. Choosing 已入职 goes together with the account from
 * openAccount.
 */
async function hireFromBoard(hr: Page) {
  await hr.goto('/work/hr/candidates');
  await button(hr, '招聘工作台').click();
  await expect(hr.getByRole('group', { name: HIRE.name })).toContainText('待确认到场面试评分 90');
  await tab(hr, 'Offer 台账').click();
  await button(hr.getByRole('group', { name: HIRE.name }), '查看 Offer 与跟进').click();
  await pick(hr, '跟进阶段', '已入职');
  await pick(hr, '关联已开通员工', HIRE.name);
  await act(hr, '保存跟进', '已到店报到');
}

/**
 * The badge is part of the card's name, so opening the case also proves its state. Navigating
 * first fetches the list anew, with whatever another person has just changed.
 */
async function openOnboarding(page: Page, badge: string) {
  await page.goto('/work/hr/cases');
  await card(page, `入职 · ${HIRE.name}`, badge).click();
}

test('a request is approved, and a candidate is interviewed, hired, signs in and signs the contract', async ({
  page: hr,
  browser,
  backend,
  signIn,
}) => {
  // Triples the time limit, as the walk goes through four people's pages in turn.
  test.slow();
  await signIn(PEOPLE.hr);
  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  const owner = await phoneOf(browser, backend, PEOPLE.owner);

  await askForCoach(manager);
  // The order follows the chain: HR is named as its first approver in askForCoach, and the owner
  // comes after.
  await approveHiring(hr);
  await approveHiring(owner);
  // The owner's detail is still open from approveHiring. The task goes to HR, whose page accepts
  // it next.
  await pick(owner, '派工接手人', PEOPLE.hr.name);
  await act(owner, '分配执行专员并通知');
  await hr.goto('/work/hr/hiring?status=1');
  await text(hr, '周末青少年班缺人').click();
  await button(hr, '接收招聘任务').click();
  await expect(text(hr, '已接收')).toBeVisible();

  await interviewAndOffer(hr);
  await openAccount(hr);
  await hireFromBoard(hr);
  // This page still holds the list from before the hire. One wanted and one arrived leaves a gap
  // of 0.
  await manager.reload();
  await expect(card(manager, '教练', '招聘中').first()).toContainText('需求1已到岗1缺口0');

  await hr.goto('/work/hr/cases');
  await button(hr, '新增').click();
  await pick(hr, '员工', HIRE.name);
  await textbox(hr, '申请原因').fill('已到店报到');
  await expect(text(hr, /^1\. 直属上级审批 · 王丽娜/)).toBeVisible();
  await button(hr, '提交').click();
  await expect(card(hr, `入职 · ${HIRE.name}`, '审批中')).toBeVisible();
  await openOnboarding(manager, '审批中');
  await act(manager, '通过当前节点', '欢迎');
  await openOnboarding(hr, '执行中');
  await act(hr, '执行生效');

  // A page made by the browser itself has its own storage and no session, so the hire really has
  // to log in. The consent flag is put there before the first navigation, for the login page to
  // find.
  const hire = await browser.newPage({ baseURL: backend.url, viewport: PHONE });
  await leaveInStorage(hire, { privacy_consent_accepted_v2: '1' });
  await hire.goto('/login');
  await loginByCode(hire, HIRE.phone);
  await hire.goto('/work');
  await tab(hire, '我的').click();
  await text(hire, '有待签署的合同').click();
  await text(hire, '去签署').click();
  await hire.getByRole('checkbox').click();
  await scribble(hire);
  await button(hire, '确认签署').click();
  await answerAlert(hire, '你已签署');

  // Comes after the signature, because the proof chosen for this task is the signed contract
  // itself.
  await openOnboarding(hr, '执行中');
  await pick(hr, '办理任务', '签订劳动合同');
  await pick(hr, '关联凭证（可选）', '已签署《劳动合同》');
  await act(hr, '完成所选任务');
  await expect(hr.getByRole('group', { name: '签订劳动合同' })).toContainText('凭证：已签署《劳动合同》');
});

test('a result is rejected, submitted anew and confirmed, which closes the request', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // The manager and HR open the same request by its id, each on a page of their own.
  const address = `/work/hr/hiring?id=${HIRING_REQUEST.resultInReview}`;
  // Loads the request again on every call, so the second review reads the result that HR submitted
  // in between.
  async function review(title: string) {
    await page.goto(address);
    await textbox(page, '处理意见').fill('已核对到岗情况');
    await button(page, title).click();
  }
  await signIn(PEOPLE.manager);
  await review('驳回结果');
  await expect(text(page, '已驳回 · 招满核销 · 到岗 1/1')).toBeVisible();

  const hr = await phoneOf(browser, backend, PEOPLE.hr);
  await hr.goto(address);
  await button(hr, '提交招聘结果').click();
  await textbox(hr, '结果总结 / 终止原因').fill('已补充到岗记录');
  // With its last node removed the review has nobody to go to, and submitting stays locked until a
  // reviewer is chosen. It must be the manager, whose page confirms the result below.
  await button(hr, '移除此节点').last().click();
  await expect(button(hr, '提交结果复核')).toBeDisabled();
  await pick(hr, '复核人', PEOPLE.manager.name);
  await button(hr, '提交结果复核').click();
  // The withdraw button shows that the result has arrived; without this wait the manager's page
  // could load too early.
  await expect(button(hr, '撤回结果')).toBeVisible();

  await review('通过当前复核');
  await expect(text(page, '已确认 · 招满核销 · 到岗 1/1')).toBeVisible();
  await closeSheet(page, '招聘需求');
  await expect(card(page, '销售', '已完成')).toBeVisible();
});

test('a candidate gets a picture and is archived; a refused follow-up keeps what was typed', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.hr);
  await page.goto(`/work/hr/candidates?id=${CANDIDATE.interviewing}`);
  await pick(page, '记录类型', '面试预约 / 评价');
  // 120 is above the limit of 100, so the save is refused. The button is pressed directly because
  // act would wait for a success that does not come.
  await textbox(page, '评分 0–100（选填）').fill('120');
  await noteField(page).fill('二面');
  await button(page, '保存跟进').click();
  await expect(page.getByRole('alert')).toHaveText('评分应为 0 至 100 的整数');
  // The message has to be within the visible part of the page, not merely present in it.
  await expect(page.getByRole('alert')).toBeInViewport();
  await expect(noteField(page)).toHaveValue('二面');

  await button(page, '孟思琪简历.pdf').click();
  await expect(page.getByRole('alert')).toHaveText('此文件为 PDF，请在网页版下载查看');
  await pickFiles(button(page, '上传图片凭证'), 'backend/pictures/app-logo.png');
  await button(page, 'app-logo.png').click();
  await expect(page.getByRole('img', { name: '附件预览' })).toBeVisible();

  await button(page, '人才档案与 Offer').click();
  await pick(page, '人才归档', '归档保留');
  await textbox(page, '修改原因').fill('暂缓到明年');
  await button(page, '保存档案与变更记录').click();
  await expect(text(page, '已归档，保留投递历史')).toBeVisible();
  await closeSheet(page, '招聘跟进');
  await button(page, '已归档').click();
  // Given a list, toHaveText checks number and order as well: exactly two archived candidates, the
  // new one first.
  await expect(button(page, /查看详情$/)).toHaveText([/孟思琪/, /贺子轩/]);
});

test('a cost is filed once, though its user typed on while it was sent', async ({ page, signIn }) => {
  await signIn(PEOPLE.hr);
  await page.goto(`/work/hr/candidates?id=${CANDIDATE.interviewing}`);
  const typedOn = Promise.withResolvers<void>();
  // Holds the request back until typedOn is resolved, so the change made further down surely falls
  // between sending and reply, without relying on timing.
  await page.route('**/events', (route) => typedOn.promise.then(() => route.continue()));
  await pick(page, '记录类型', '面试预约 / 评价');
  await textbox(page, '本次招聘费用（元，选填）').fill('300');
  await noteField(page).fill('二面');
  await button(page, '保存跟进').click();
  await pick(page, '到场情况', '已到场');
  typedOn.resolve();
  await expect(text(page, '已保存，办理结果已更新')).toBeVisible();

  // What was picked during the sending stays, while the 300 that was sent is cleared. Left in
  // place, it would be filed again with the next save.
  await expect(button(page, '到场情况：已到场')).toBeVisible();
  await expect(textbox(page, '本次招聘费用（元，选填）')).toHaveValue('');
});

test('a stage that a colleague has ruled out meanwhile is not sent again with the next note', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const address = `/work/hr/candidates?id=${CANDIDATE.interviewing}`;
  await signIn(PEOPLE.hr);
  await page.goto(address);
  // Chosen but not saved, so the choice is out of date once the owner has ruled the candidate out.
  await pick(page, '跟进阶段', 'Offer 已发出');

  const owner = await phoneOf(browser, backend, PEOPLE.owner);
  await owner.goto(address);
  await pick(owner, '跟进阶段', '未录用');
  await act(owner, '保存跟进');
  await owner.close();

  await noteField(page).fill('已发邮件');
  // Pressed without act, since this save is refused and act waits for a success.
  await button(page, '保存跟进').click();
  await expect(page.getByRole('alert')).toContainText('候选人当前为「未录用」');
  // The refusal sets the stage back to adding a note only. Were the old stage still sent, the save
  // that follows would be refused as well.
  await expect(button(page, '跟进阶段：仅追加记录')).toBeVisible();
  await act(page, '保存跟进', '已电话致歉');
});

test('approvers are chosen by hand once the proposal of a chain was refused, not while it is unread', async ({
  page,
  backend,
  signIn,
}) => {
  const path = '/api/hiring-requests/flow';
  await signIn(PEOPLE.manager);
  // A broken connection leaves open whether a chain is proposed, so the page offers a retry and no
  // field for choosing approvers.
  await backend.pull('connection-breaks', { path });
  await page.goto('/work/hr/hiring');
  await button(page, '新增').click();
  await textbox(page, '申请原因').fill('周末青少年班缺人');
  await pick(page, '门店', STORE_NAME);
  const retry = button(page, /重试$/);
  await expect(retry).toBeVisible();
  // Checked after the retry button has appeared, because while the page is still loading the field
  // would be absent anyway.
  await expect(textbox(page, '审批节点 1')).toHaveCount(0);

  // The connection has to work again before the route can answer with 403. That is a definite
  // refusal, after which the approver is picked by hand.
  await backend.pull('routes-recover');
  await backend.pull('route-fails', { path, status: 403, message: '没有操作权限' });
  await retry.click();
  await expect(page.getByRole('alert')).toContainText('没有操作权限');
  await pick(page, '审批人', PEOPLE.hr.name);
  await button(page, '提交').click();
  await expect(card(page, '教练', '审批中')).toContainText('周末青少年班缺人');
});
