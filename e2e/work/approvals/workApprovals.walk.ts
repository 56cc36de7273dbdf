/*
 * Walks the work approvals screen in a browser, from raising a request to reviewing it,
 * withdrawing it, adding an approver and handing a case over. Each test signs one person in on
 * `page`; where someone else must act, phoneOf gives that person a page of their own on the same
 * backend, so what one does can be checked with the other. Failures and delays are staged with
 * backend.pull or a page route, before the step that is to meet them.
 */
import { today } from '../../../backend/core/clock.ts';
import { avatarPicture, pictureFile } from '../../../backend/core/pictures.ts';
import { APPROVAL } from '../../../backend/work/approvals/cast.ts';
import { HIRING_REQUEST, HR_CASE } from '../../../backend/work/hr/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  group,
  PEOPLE,
  sheet,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';
import { pick } from '../hr/steps.ts';

const APPROVALS = '/work/approvals';

test('an advisor asks for leave, is refused, and reads why', async ({ page, browser, backend, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto(APPROVALS);
  await button(page, '发起审批').click();
  await expect(button(sheet(page, '发起审批'), '付款')).toBeHidden();
  await textbox(page, '标题').fill('回老家');
  // Sent without times on purpose: the refusal must leave the form open with its title, which is
  // not typed again.
  await button(page, '提交申请').click();
  await answerAlert(page, '请假需填写开始和结束时间');
  await button(page, /^请假时间/).click();
  // The first click sets the start and the second the end, so the leave covers one day.
  await button(page, today()).click();
  await button(page, today()).click();
  await button(page, /^确定 /).click();
  await pickFiles(button(page, '添加图片附件'), pictureFile(avatarPicture(3)));
  await expect(button(page, '移除附件 1')).toBeVisible();
  // With times: 1 only the next POST fails, so the same form goes through when it is sent again.
  await backend.pull('route-fails', {
    path: '/api/approvals',
    method: 'POST',
    message: '稍后再试',
    times: 1,
  });
  await button(page, '提交申请').click();
  await answerAlert(page, '提交失败稍后再试');
  await button(page, '提交申请').click();
  // No hours were picked; 09:00 and 18:00 are filled in for a leave given in days.
  await expect(group(page, '回老家')).toContainText(`${today()} 09:00 ~ ${today()} 18:00`);

  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  await manager.goto(`${APPROVALS}?type=leave`);
  await button(group(manager, '回老家'), '查看附件 1').click();
  await button(manager, '关闭预览').click();
  await button(group(manager, '回老家'), '拒绝').click();
  await textbox(manager, '审核意见').fill('当天有地推');
  await button(manager, '确认拒绝').click();
  // Waits until the refusal has gone through, since the withdrawal below must come too late.
  await expect(group(manager, '回老家')).toBeHidden();

  // This page has not been reloaded since the refusal, so it still offers to withdraw. The attempt
  // fails, and the row must then show the refusal and its reason without a reload.
  await button(group(page, '回老家'), '撤回').click();
  await answerAlert(page, '撤回「回老家」？', '撤回');
  await answerAlert(page, '撤回失败该申请已处理');
  await expect(group(page, '回老家')).toContainText(/已拒绝.*审批：王丽娜.*当天有地推/);
});

test('a request that is left on a slow line is told of, and the next one stays as it is typed', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto(APPROVALS);
  // Holds the reply back until the test calls answer.resolve().
  const answer = Promise.withResolvers<void>();
  await page.route('**/api/approvals', async (route) => {
    // Other methods on the same path, such as a GET, pass through untouched.
    if (route.request().method() !== 'POST') return route.fallback();
    // The request reaches the backend at once and only its reply is held, so the application may
    // exist while the screen still waits.
    const reply = await route.fetch();
    await answer.promise;
    await route.fulfill({ response: reply });
  });

  await button(page, '发起审批').click();
  await button(page, '其他').click();
  await textbox(page, '标题').fill('买水');
  await textbox(page, '说明').fill('两箱');
  await button(page, '提交申请').click();
  await expect(sheet(page, '发起审批')).toContainText('还在等待答复');
  await button(page, '关闭弹窗').click();
  await button(page, '发起审批').click();
  // The second form is filled before the first reply is let go; its title must survive the late
  // success message.
  await textbox(page, '标题').fill('买球拍线');
  answer.resolve();
  await answerAlert(page, /提交成功.*不用再次提交/, '知道了');
  await expect(textbox(page, '标题')).toHaveValue('买球拍线');
});

test('opened by its address, the screen asks again for rights that failed, and shows what waits', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  // The reply with the profile would load the rights once more by itself, perhaps before the retry.
  await backend.pull('route-is-late', { path: '/v1/platform/member/profile', ms: 90_000 });
  // Without a times limit this goes on failing until routes-recover, so the message stays up until
  // the retry.
  await backend.pull('route-fails', { path: '/api/rbac/my-access', message: '权限服务繁忙' });
  await page.goto(APPROVALS);
  await expect(text(page, '权限服务繁忙')).toBeVisible();
  await backend.pull('routes-recover');
  await button(page, '重试').click();
  await expect(tab(page, '待我审批')).toHaveAttribute('aria-selected', 'true');
});

test('a consent whose reply is lost counts, and a withdrawn request waits for nobody', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`${APPROVALS}?type=payment`);
  await button(group(page, '器材仓库下月租金'), '通过').click();
  await expect(text(page, /自动计入门店财务/)).toBeVisible();
  // The review is to take effect although the page gets no answer to it, so the page can only say
  // that it may have.
  await backend.pull('reply-is-lost', { path: `/api/approvals/${APPROVAL.rent}/review`, times: 1 });
  await button(page, '确认通过').click();
  await answerAlert(page, '上次提交没有收到答复，可能已经生效', '查看工作审批');
  // Had the consent not counted, the rent request would still be waiting in this list.
  await expect(text(page, '没有待你审批的申请')).toBeVisible();

  await tab(page, '我发起的').click();
  await button(group(page, '场地灯光改造尾款'), '撤回').click();
  await answerAlert(page, '撤回申请', '撤回');
  await expect(group(page, '场地灯光改造尾款')).toContainText('已撤回');
});

test('a hiring request gets an approver before HR, who needs no HR rights, and comes back', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Opened three times: by HR before adding the approver, by the coach once done, and by HR again
  // to see the outcome.
  const link = `${APPROVALS}?hr=hiring:${HIRING_REQUEST.inReview}`;
  await signIn(PEOPLE.hr);
  await page.goto(link);
  await button(page, '加一位审批人').click();
  await textbox(page, '加审原因').fill('请先确认用人需求');
  // Sent first without a person chosen; the refusal must be scrolled wholly into view, hence ratio
  // 1.
  await button(page, '确认加审').click();
  await expect(text(page, '请选择要加审的人')).toBeInViewport({ ratio: 1 });
  await button(page, /^加审的人/).click();
  await page.getByRole('radio', { name: PEOPLE.coach.name }).click();
  await button(page, '确认加审').click();
  // The added approver comes first, so HR has nothing to decide until the coach has answered.
  await expect(text(page, '没有轮到你审批的人事流程')).toBeVisible();

  const coach = await phoneOf(browser, backend, PEOPLE.coach);
  await coach.goto(APPROVALS);
  await button(coach, '人事审批 1').click();
  await button(coach, /查看并审批$/).click();
  await expect(coach.getByRole('listitem').filter({ hasText: '轮到我' })).toContainText('加审 · 马骁');
  await textbox(coach, '审批意见').fill('确实缺人');
  await button(coach, '通过').click();
  // The count falls from 1 to 0 once the coach has decided.
  await expect(sheet(coach, '人事审批（0）')).toBeVisible();
  await coach.goto(link);
  await expect(text(coach, '这条流程已经不在你的待办里')).toBeVisible();

  await page.goto(link);
  await expect(page.getByRole('listitem').filter({ hasText: '马骁：确实缺人' })).toContainText('已通过');
});

test('a case that is handed over waits for its new approver alone', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.owner);
  await page.goto(`${APPROVALS}?hr=case:${HR_CASE.onboarding}`);
  await button(page, '转给别人审').click();
  await textbox(page, '转审原因').fill('本周出差，请店长代审');
  await pick(page, '接手人', PEOPLE.manager.name);
  await button(page, '确认转审').click();
  // The detail closes and the case leaves the owner's list, so it does not wait for both people.
  await expect(button(page, '‹ 返回列表')).toBeHidden();
  await expect(button(page, /的入职，查看并审批$/)).toBeHidden();

  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  await manager.goto(APPROVALS);
  await button(manager, /^人事审批 /).click();
  await button(manager, /的入职，查看并审批$/).click();
  await expect(manager.getByRole('listitem').filter({ hasText: '轮到我' })).toContainText(
    PEOPLE.manager.name,
  );
});
