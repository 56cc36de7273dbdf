/*
 * Covers a scheduled lesson from the enrollment to the roll call, with cancelling, waiting,
 * transferring and collecting in between, and the lists and menus that lead there. Most tests
 * start at the desk and open further phones for the coach, the manager or the member, to see that
 * one person's act reaches the others. Where the hour matters, the backend's clock is moved before
 * the pages are opened. Some routes are made to fail once, so that the way out of an error is
 * walked too. The steps shared with other lesson tests, such as picking a member or finding a
 * seat, are imported.
 */
import type { Page } from '@playwright/test';

import { MINUTE, momentOf, now, today } from '../../../backend/core/clock.ts';
import { CARD } from '../../../backend/platform/cards/cast.ts';
import { COURSE, LESSON, lessonIdOf } from '../../../backend/platform/course/cast.ts';
import { CLASS } from '../../../backend/work/classes/cast.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import { PLAN, STUDENT } from '../../../backend/work/plans/cast.ts';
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
import { fact, phoneOf } from '../finance/steps.ts';
import { answerOf, chooseFromMenu, pickMember, planCard, seatOf } from './steps.ts';

const { academic, coach, regular } = PEOPLE;
const planPage = (id: number) => `/work/store/schedule/${id}`;

test('a member is enrolled from her card, called with 40 others, and sees it on her phone', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Moves the clock up to 07:00 but not back: at 05:30 it goes 90 minutes ahead, while at 09:00
  // the difference is -120 and becomes 0.
  const minutesToStart = (momentOf(today(), 7 * 60) - Date.now()) / MINUTE;
  await backend.pull('clock-moves', { minutes: Math.max(0, minutesToStart) });
  await signIn(academic);
  await page.goto('/work/store/schedules');
  await text(page, '网球体能晨训营').click();
  await pickMember(page, regular);
  // The card that fits the lesson is chosen beforehand, so the enrollment can be submitted without
  // touching it.
  await expect(page.getByRole('radio', { name: '网球课时卡', checked: true })).toBeVisible();
  await button(page, '提交并扣卡').click();
  await answerAlert(page, '报名成功已扣卡');
  await expect(text(page, '报名列表 · 41 人')).toBeVisible();

  const court = await phoneOf(browser, backend, coach);
  await court.goto(`/work/coach/schedule/${PLAN.camp}`);
  await expect(button(court, '添加报名')).toBeHidden();
  // A second press on the same answer takes it back, which the count shows: 41 waiting, 40 with
  // one on leave, then 41 again.
  await answerOf(court, '安思齐', '请假').click();
  await expect(planCard(court)).toContainText('40人待点到');
  await answerOf(court, '安思齐', '请假').click();
  await expect(planCard(court)).toContainText('41人待点到');
  await button(court, '批量点到').click();
  await button(court, '全选').click();
  const latecomer = court.getByRole('checkbox', { name: '勾选 岑溪' });
  // The wheel turns whatever lies under the pointer, so the pointer is put over the list first.
  await text(court, '安思齐').hover();
  // With 41 names one turn may not reach the row, so the wheel is turned again until it is in
  // view; the short limit keeps each try quick.
  await expect(async () => {
    await court.mouse.wheel(0, 1500);
    await expect(latecomer).toBeInViewport({ timeout: 300 });
  }).toPass();
  // Everybody was ticked, so this press leaves one out: 40 are marked as present and the warning
  // below speaks of 1.
  await latecomer.click();
  await button(court, '勾选的学员标为已到').click();
  await answerAlert(court, '操作成功');
  await court.mouse.wheel(0, -20_000);
  await button(court, '完成课程').click();
  await answerAlert(court, '还有 1 人未点到，建议补点。', '去补点');
  // Accepting the offer leads straight to the one who is missing, though the lesson is completed
  // already.
  await expect(answerOf(court, '岑溪', '签到')).toBeInViewport();
  await expect(text(planCard(court), '已完成')).toBeVisible();
  await court.close();

  // The desk's page does not know yet that the coach completed the lesson. Its press is refused,
  // and the card must catch up with the real state.
  await button(page, '完成课程').click();
  await answerAlert(page, '操作失败课程已完成');
  await expect(text(planCard(page), '已完成')).toBeVisible();

  const phone = await phoneOf(browser, backend, regular);
  await phone.goto('/course/my');
  await expect(phone.getByRole('group', { name: /^网球体能晨训营/ })).toContainText(/已签到|已结课/);
  await phone.close();
});

test('a lesson is cancelled once its student was given her lessons back', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(academic);
  await page.goto('/work/store/schedules');
  // Takes the first day whose button carries a weekday and a date, such as 周三 5/14. The address
  // checked below proves that its lesson is the empty plan.
  await page
    .getByRole('button', { name: /^周. \d+\/\d+$/ })
    .first()
    .click();
  await text(page, '网球体能晨训营').click();
  await expect(page).toHaveURL(planPage(PLAN.empty));
  await pickMember(page, regular);
  const card = page.getByRole('radio', { name: '网球课时卡' });
  // Remembers the balance before anything is deducted, to compare it after the cancellation.
  const balance = /剩余 \S+ 次/.exec(await card.innerText())?.[0] ?? '';
  // One more place for the same member: two places at one lesson each make the deduction of 2.
  await button(page, '增加名额').click();
  await button(page, '提交并扣卡').click();
  await answerAlert(page, '已扣卡，共添加 2 个名额');
  await expect(seatOf(page, regular.name)).toContainText('扣 2 课时');
  await chooseFromMenu(page, '取消课程');
  // As long as somebody is enrolled, cancelling the lesson is refused before any reason is asked
  // for.
  await answerAlert(page, '有人报名或候补');

  await button(page, '取消报名').click();
  await answerAlert(page, '用卡支付的会自动退回卡内', '取消报名');
  await expect(text(page, '还没有人报名')).toBeVisible();
  // The picker is opened again just to read the card, then closed without enrolling.
  await pickMember(page, regular);
  await expect(card).toContainText(balance);
  await button(sheet(page, '添加报名'), '关闭弹窗').click();

  // The copy is made while the plan still stands, since the plan is cancelled right after.
  await chooseFromMenu(page, '复制计划');
  await button(page, '下周同日').click();
  await button(page, '复制到 1 个日期').click();
  await answerAlert(page, '已复制到 1 个日期');

  await chooseFromMenu(page, '取消课程');
  await button(page, '确定取消').click();
  await expect(text(page, '请输入备注')).toBeVisible();
  await textbox(page, '备注').fill('教练出差');
  // The first attempt with a reason fails on purpose. The second press sends it again without
  // retyping, so the form must have kept the reason.
  await backend.pull('route-fails', {
    path: `/api/schedules/${PLAN.empty}/cancel`,
    message: '请稍后再试',
    times: 1,
  });
  await button(page, '确定取消').click();
  await answerAlert(page, '取消失败请稍后再试');
  await button(page, '确定取消').click();
  // After the cancellation the list of that day is back, with its other lesson still there.
  await expect(text(page, '网球一对一私教')).toBeVisible();
  await expect(text(page, '网球体能晨训营')).toBeHidden();

  const phone = await phoneOf(browser, backend, regular);
  await phone.goto('/notifications?category=system');
  await expect(text(phone, /网球体能晨训营」报名已由门店取消/)).toBeVisible();
  await expect(text(phone, /网球体能晨训营.*已退回会员卡/)).toBeVisible();
  await phone.close();
});

test('a full lesson takes members onto its waitlist, and gives a transferred seat to the first of them', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(academic);
  await page.goto(planPage(PLAN.awaited));
  // The cards fail to load once. The sheet must say so instead of claiming that no card fits, and
  // must not submit until the retry has brought them.
  await backend.pull('route-fails', {
    path: '/api/cards/payment-candidates',
    status: 500,
    message: '服务器开小差了',
    times: 1,
  });
  await pickMember(page, regular);
  const waiting = sheet(page, '候补报名');
  await expect(waiting).toContainText('服务器开小差了');
  await expect(waiting).not.toContainText('没有可用');
  await expect(button(page, '提交候补')).toBeDisabled();
  await button(waiting, '重试').click();
  await button(page, '提交候补').click();
  await answerAlert(page, '20:00 前仍未递补成功将自动取消');
  // Somebody waits already, so the new member comes second.
  await expect(seatOf(page, `候补 ${regular.name}`)).toContainText('候补第 2 位');

  await button(page, '名额转让').click();
  await button(page, '挂出转让').click();
  // The seat goes to the first in line at once, not to the member added last, and the one who gave
  // it up leaves the list.
  await answerAlert(page, /转让已成交.*原学员已移出名单，原报名已退回。/);
  await expect(seatOf(page, STUDENT.waiting.name)).toContainText('候补转正');
  await expect(seatOf(page, STUDENT.seated.name)).toBeHidden();

  // Takes the last waiting member off the list, which sets up the next transfer: with nobody to
  // take the seat, the offer stays open until it is withdrawn.
  await button(page, '取消候补').click();
  await textbox(page, '备注').fill('改约别的时间');
  await button(page, '确定取消候补').click();
  await expect(planCard(page)).toContainText(`取消报名（${regular.name}）：改约别的时间`);

  await button(page, '名额转让').click();
  await button(page, '挂出转让').click();
  await answerAlert(page, '仍无人接手会自动撤回');
  await button(page, '撤回转让').click();
  await answerAlert(page, '撤回后名额继续为该学员保留', '撤回转让');
  await expect(planCard(page)).toContainText('0人候补');
});

// Four lessons, each with another state of payment or another obstacle: a seat still to be paid by
// card, one left unpaid at the till, one that needs a refund first, and one past the time for
// cancelling.
test('an unpaid seat is collected; a refused cancellation offers another way', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(academic);
  await page.goto(planPage(lessonIdOf(COURSE.beginners, 5)));
  await button(seatOf(page, regular.name), '收款').click();
  const collecting = sheet(page, `收款 · ${regular.name}`);
  await collecting.getByText(/^网球课时卡/).click();
  await button(collecting, '用会员卡支付').click();
  await answerAlert(page, '支付这节课', '确认扣卡');
  await answerAlert(page, '已扣卡');
  // A lesson may cost a fraction of a unit; the details then lead on to the very card that was
  // charged.
  await expect(seatOf(page, regular.name)).toContainText('扣 1.5 课时');
  await button(seatOf(page, regular.name), '扣课详情').click();
  await button(page, /^查看这张会员卡/).click();
  await expect(page).toHaveURL(`/work/store/member-card/${CARD.lessons}`);

  await page.goto(planPage(PLAN.empty));
  await pickMember(page, MEMBER.cardless);
  await button(page, '提交，去收款').click();
  await expect(page).toHaveURL(/order-pay\?kind=schedule/);
  await expect(text(page, new RegExp(MEMBER.cardless.name)).first()).toBeVisible();
  // Leaving the payment screen does not undo the enrollment: the seat is kept and waits for its
  // ¥180.00.
  await page.goBack();
  await expect(seatOf(page, MEMBER.cardless.name)).toContainText('待支付 ¥180.00');

  await page.goto(planPage(LESSON.full));
  await button(page, '取消报名').first().click();
  await answerAlert(page, '确定取消', '取消报名');
  // The alert offers the transfer in place of the refund, but this lesson has no waitlist, so that
  // way ends in a refusal as well.
  await answerAlert(page, '需先退款', '名额转让');
  await button(page, '挂出转让').click();
  await answerAlert(page, '转让失败本节课未开启候补');

  await page.goto(planPage(PLAN.running));
  await button(page, '取消报名').click();
  await answerAlert(page, '确定取消', '取消报名');
  // The deadline has passed, so the cancellation becomes a request with a reason, which the
  // manager decides on a phone of their own.
  await answerAlert(page, '已超过可取消时限', '申请取消');
  await textbox(page, '取消原因').fill('家长临时有事');
  await button(page, '提交给店长审批').click();
  await answerAlert(page, '已提交申请');
  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  await manager.goto('/work/approvals?type=enrollment_cancel');
  await expect(manager.getByRole('group', { name: /^取消.+的报名$/ })).toContainText('家长临时有事');
  await button(manager, '通过').click();
  await button(manager, '确认通过').click();
  await expect(text(manager, '没有待你审批的申请')).toBeVisible();
  await manager.close();
  // The approval was given on another page, so this one is loaded again to show the empty list.
  await page.reload();
  await expect(text(page, '还没有人报名')).toBeVisible();
});

test('after the roll call the desk, which may give no discounts, collects what the manager has reduced', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const student = MEMBER.cardless;
  // Jumps to 07:00 on the day after tomorrow: from 19:00 today that is 36 hours, or 2160 minutes.
  await backend.pull('clock-moves', { minutes: (momentOf(today(2), 7 * 60) - now()) / MINUTE });
  await signIn(PEOPLE.manager);
  await page.goto(planPage(PLAN.empty));
  await pickMember(page, student);
  await button(page, '提交，去收款').click();
  await page.getByRole('switch', { name: '使用优惠' }).click();
  await textbox(page, '优惠金额').fill('10');
  await button(page, '应用优惠').click();
  // The manager takes 10 off the price of 180 and leaves without collecting, so the seat stays
  // unpaid at 170.
  await expect(fact(page, '已用优惠')).toContainText('立减10.00元');

  const court = await phoneOf(browser, backend, coach);
  await court.goto(`/work/coach/schedule/${PLAN.empty}`);
  await answerOf(court, student.name, '签到').click();
  await expect(answerOf(court, student.name, '签到')).toBeChecked();
  // The coach may mark the student as present but gets no button to collect the money.
  await expect(button(seatOf(court, student.name), '收款')).toBeHidden();
  await button(court, '完成课程').click();
  await answerAlert(court, '课程已完成', '稍后');
  await court.close();
  await backend.pull('clock-moves', { minutes: 90 });

  const desk = await phoneOf(browser, backend, academic);
  await desk.goto(planPage(PLAN.empty));
  await button(seatOf(desk, student.name), '收款').click();
  // The desk has to find the reduced price, though it did not enter the discount itself.
  await expect(sheet(desk, `收款 · ${student.name}`)).toContainText('应收 ¥170.00');
  await desk.goto(`/work/store/lesson-records?scheduleId=${PLAN.empty}`);
  // Presses near the corner of the row, away from whatever controls stand further inside it.
  await desk.getByRole('group', { name: student.name }).click({ position: { x: 20, y: 20 } });
  await button(desk, '支付').click();
  await button(desk, '现金').click();
  await button(desk, '立即支付').click();
  await answerAlert(desk, '支付成功', '好');
  await desk.goto(planPage(PLAN.empty));
  await expect(seatOf(desk, student.name)).toContainText('实付 ¥170.00');
  await desk.close();
});

test('the coach says which of two children came', async ({ page, signIn }) => {
  await signIn(coach);
  await page.goto('/work/coach/schedules');
  await button(page, '私教').click();
  await expect(text(page, '网球体能晨训营')).toBeHidden();
  await text(page, '网球一对一私教').click();
  const child = (name: string) => sheet(page, '选择实际上课学员').getByRole('button', { name });
  // The seat is under the parent's name until a child is chosen; from then on it is found under
  // the child's.
  await answerOf(page, STUDENT.parent.name, '签到').click();
  await child('程一诺').click();
  await answerOf(page, '程一诺', '签到').click();
  // A second press takes the attendance back, so the child can be asked for again.
  await expect(answerOf(page, '程一诺', '签到')).not.toBeChecked();
  // Holds the answer with the enrollments until it is released by hand. In the meantime the
  // children are shown but cannot be chosen; the press after the release waits for them to be
  // enabled.
  const list = Promise.withResolvers<void>();
  await page.route('**/enrollments', (route) => list.promise.then(() => route.continue()));
  await answerOf(page, '程一诺', '签到').click();
  await expect(child('程一航')).toBeDisabled();
  list.resolve();
  await child('程一航').click();
  await expect(answerOf(page, '程一航', '签到')).toBeChecked();

  // Whoever opens the lesson anew is not asked for the child that the enrollment names.
  await answerOf(page, '程一航', '签到').click();
  await expect(answerOf(page, '程一航', '签到')).not.toBeChecked();
  // Loading the page anew drops what it remembered, so the child must now come from the enrollment
  // itself.
  await page.reload();
  await answerOf(page, '程一航', '签到').click();
  await expect(answerOf(page, '程一航', '签到')).toBeChecked();
});

test('head office filters the list, and a chosen court is dropped when the store changes', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.owner);
  await page.goto('/work/store/schedules');
  await button(page, /^切换门店/).click();
  await page.getByRole('radio', { name: '全部门店' }).click();
  // The list of coaches fails once, and its error line serves as the button to try again.
  await backend.pull('route-fails', {
    path: '/api/rbac/staff/by-role',
    status: 500,
    message: '服务器开小差了',
    times: 1,
  });
  await button(page, '选择教练，当前全部教练').click();
  await button(page, '服务器开小差了 · 点击重试').click();
  await page.getByRole('checkbox', { name: '顾清' }).click();
  await button(page, '确定（已选 1 项）').click();
  await expect(text(page, '午间网球一小时')).toBeVisible();
  await expect(text(page, '成人网球入门班')).toBeHidden();

  await button(page, '选择场地，当前全部场地').click();
  // With all stores in view the name may stand for more than one court, so the first is taken.
  await page.getByRole('checkbox', { name: '中心球场' }).first().click();
  await button(page, '确定（已选 1 项）').click();
  await expect(text(page, '午间网球一小时')).toBeHidden();

  await button(page, '切换门店，当前全部门店').click();
  await page.getByRole('radio', { name: '中关村店' }).click();
  // The lesson was hidden by the court filter alone, so its return shows that the change of store
  // dropped the court. The coach filter is kept, as the next check tells.
  await expect(text(page, '午间网球一小时')).toBeVisible();
  await expect(button(page, '选择教练，当前顾清')).toBeVisible();
  await expect(text(page, '双打战术训练营')).toBeHidden();

  await button(page, '更多入口').click();
  await button(sheet(page, '更多'), '班级任务').click();
  await expect(page).toHaveURL('/work/store/class-tasks');
});

test("a member's file leads to the lessons that still take a trial", async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto(`/work/sales/member/${MEMBER.keen.id}`);
  await button(page, '预约体验').click();
  await button(page, /明天$/).click();
  await expect(page.getByRole('group', { name: /^成人网球入门班/ })).toContainText('报名 2/6');
  await expect(text(page, '少儿网球启蒙班')).toBeHidden();
  // The filter is on from the start: pressing it turns it off, and the lesson that takes no trial
  // appears.
  await page.getByRole('checkbox', { name: '仅看可预约体验' }).click();
  await expect(text(page, '少儿网球启蒙班')).toBeVisible();
  await expect(button(page, '转发')).toHaveCount(0);
});

test('every way out of the list and of a plan leads to its screen', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // One test goes through a dozen screens, which needs more than the usual time limit.
  test.slow();
  // Presses the buttons in turn, checks the heading of the screen they lead to and goes back, so
  // that the next call starts from the same place.
  async function follow(on: Page, presses: string[], title: string) {
    for (const name of presses) await button(on, name).first().click();
    await expect(on.getByRole('heading', { name: title, exact: true }).first()).toBeVisible();
    await on.goBack();
  }

  await signIn(PEOPLE.manager);
  await page.goto('/work/store/schedules');
  await follow(page, ['新建排课或教学计划', '新建排课'], '新建排课');
  await follow(page, ['新建排课或教学计划', '新建教学计划'], '新增教学计划');
  for (const entry of ['教学日历', '上课记录', '候补列表']) await follow(page, ['更多入口', entry], entry);
  // In the evening today's lessons are over.
  await button(page, /明天$/).click();
  await button(page, '转发').first().click();
  await expect(sheet(page, '转发邀约').getByRole('textbox')).toHaveValue(/还有\d+个学位/);

  await page.goto(planPage(PLAN.short));
  await follow(page, ['预约体验'], '预约体验');
  await follow(page, ['更多', '教学反馈'], '本节教学反馈');

  const court = await phoneOf(browser, backend, coach);
  await court.goto(`/work/coach/schedule/${PLAN.empty}`);
  await follow(court, ['修改教学计划'], '修改教学计划');
  await follow(court, ['本节反馈'], '本节教学反馈');
  await button(court, '本节体验').click();
  // Checked by its address instead of a heading, because what matters is that the lesson's id goes
  // along.
  await expect(court).toHaveURL(`/work/coach/trials?scheduleId=${PLAN.empty}`);
  await court.close();
});

test("a plan that is cancelled beside the class tasks cancels its day's task", async ({ page, signIn }) => {
  // A class may have tasks on several days, so the date narrows it to the one whose plan is
  // cancelled.
  const task = page.getByRole('group', { name: CLASS.intensive.name }).filter({ hasText: today(2) });
  // The tablet's width keeps the task in sight beside its plan, which lets the test watch it
  // disappear.
  await page.setViewportSize(TABLET);
  await signIn(academic);
  await page.goto('/work/store/class-tasks');
  await page.getByRole('checkbox', { name: '已创建待加学员' }).click();
  await task.getByRole('button', { name: '教学计划' }).click();
  await expect(planCard(page)).toContainText(CLASS.intensive.name);
  await expect(task).toBeVisible();
  await chooseFromMenu(page, '取消课程');
  await textbox(page, '备注').fill('场地维护');
  await button(page, '确定取消').click();
  await expect(planCard(page)).toBeHidden();
  // The task leaves the list without a reload, together with the closing of the plan.
  await expect(task).toBeHidden();
});
