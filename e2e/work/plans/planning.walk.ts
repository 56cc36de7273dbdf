/*
 * Walks the staff app through the life of a lesson plan, from making it to changing it, calling
 * the roll and copying a whole week. The tests sign in as the academic, then reach the form
 * through the court grid, the list, a class or a direct address. The helpers fill that form, and
 * `save` presses its button and leaves the resulting alert open for `answerAlert`. What other
 * people do arrives through a second browser session or through `backend.pull`, which has to
 * happen before the step that depends on it.
 */
import type { Page } from '@playwright/test';

import { today, weekdayOf } from '../../../backend/core/clock.ts';
import { courtIdOf } from '../../../backend/platform/booking/cast.ts';
import { LESSON } from '../../../backend/platform/course/cast.ts';
import { COACH } from '../../../backend/services/workSession/cast.ts';
import { CLASS, LAPSING } from '../../../backend/work/classes/cast.ts';
import { PLAN, STUDENT } from '../../../backend/work/plans/cast.ts';
import {
  answerAlert,
  button,
  checkbox,
  expect,
  PEOPLE,
  sheet,
  STORE,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { block, openGrid } from '../courts/steps.ts';
import { phoneOf } from '../finance/steps.ts';
import { planCard, seatOf } from './steps.ts';

const { academic, coach, regular, rival, withPayslip } = PEOPLE;
/**
 * Typed over the course's own name, so that later lookups by this text find the plan made here and
 * not another lesson of the same course.
 */
const NAME = '上午加练课';

/**
 * Playwright matches a plain string name as a case-insensitive substring, so a group whose label
 * merely contains the name is found too. `seatOf` demands the whole label instead.
 */
const row = (page: Page, name: string) => page.getByRole('group', { name });

/** The form as the court grid would open it if `LESSON.open` had not taken the court. */
const FORM_ON_TAKEN_COURT =
  `/work/store/schedule-new?stadiumId=${STORE.chaoyang}&date=${today(1)}&startMin=600&endMin=660` +
  `&spaceIds=${courtIdOf(STORE.chaoyang, 6)}`;

/**
 * The name is filled last, once the dialog has closed, so the course is settled before its name is
 * typed over.
 */
async function pickCourse(page: Page) {
  await button(page, '课程类型：请选择课程类型').click();
  await page.getByRole('radio', { name: '成人网球入门班' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await textbox(page, '课程名称').fill(NAME);
}

/**
 * The click flips the checkbox, so a second call for the same coach would take that coach out
 * again.
 */
async function tapCoach(page: Page, { name }: { name: string }) {
  await textbox(page, '搜索教练 / 老师姓名').fill(name);
  await checkbox(page, name).click();
}

async function addStudent(page: Page) {
  await button(page, '添加学员').click();
  await textbox(page, '手机号或姓名').fill(STUDENT.seated.phone);
  await sheet(page, '选择会员').getByRole('button', { name: STUDENT.seated.phone }).click();
  // Waiting for the remaining balance on the seat keeps a following `save` from running before the
  // student's card has appeared.
  await expect(seatOf(page, STUDENT.seated.name)).toContainText('剩余');
}

/** Depending on the day of the month, the coach counts as tired, and the app asks first. */
async function save(page: Page) {
  await button(page, '确定').click();
  // `isVisible` on the next line answers at once without waiting, so some alert has to be on
  // screen first. When the coach is not tired, that alert is already the outcome and stays for the
  // caller to answer.
  await expect(page.getByRole('alertdialog')).toBeVisible();
  if (await button(page, '仍然保存').isVisible()) await button(page, '仍然保存').click();
}

test("a plan is made with a student, holds its court, and is booked from a member's phone", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(academic);
  await openGrid(page, 1);
  await block(page, '1号场 11:00').click();
  await button(page, '开课').click();
  await pickCourse(page);
  // Confirmed directly because the form is still incomplete: a missing coach is refused here, and
  // the same form is then carried on with.
  await button(page, '确定').click();
  await answerAlert(page, '请输入教练老师');
  await expect(textbox(page, '满班人数')).toHaveValue('6');
  await tapCoach(page, COACH.gu);
  await addStudent(page);
  await save(page);
  await answerAlert(page, '已为 1 位学员扣卡报名', '查看详情');
  await expect(text(page, '报名列表 · 1 人')).toBeVisible();

  // The member works in a separate session, so the academic's page stays signed in and is picked
  // up again below.
  const phone = await phoneOf(browser, backend, rival);
  await phone.goto(`/course/browse?sid=${STORE.chaoyang}`);
  await text(phone, '明天').click();
  await text(phone, NAME).click();
  await button(phone, '立即报名').click();
  await button(phone, '确认下单').click();
  // The address is read only once, so this wait must come first; before the payment page opens
  // there is no order number in it.
  await expect(phone).toHaveURL(/payment\?orderId=\d+/);
  await backend.pull('customer-pays', { orderId: Number(new URL(phone.url()).searchParams.get('orderId')) });
  await phone.goto(`/venue/book?id=${STORE.chaoyang}&dateIndex=1`);
  await expect(button(phone, /1号场 11:00/)).toBeDisabled();
  await phone.close();

  await button(page, '上课记录').click();
  // One row is for the student enrolled at the desk, the other for the place bought on the phone.
  await expect(row(page, NAME)).toHaveCount(2);
  await expect(row(page, NAME).last()).toContainText('220.00元');
  await openGrid(page, 1);
  await expect(block(page, '1号场 11:00')).toContainText(NAME);
});

test('a new lesson asks for its start, lasts as long as its course, and is charged once', async ({
  page,
  signIn,
}) => {
  await signIn(academic);
  await page.goto('/work/store/schedules');
  await button(page, '新建排课或教学计划').click();
  await button(page, '新建排课').click();
  await pickCourse(page);
  await button(page, '确定').click();
  await answerAlert(page, '请输入上课时间');
  // Only the start is chosen; the end is accepted as the form proposes it.
  await button(page, '选择上课时间').click();
  await button(page, '15时').click();
  await button(page, '确认开始时间').click();
  await button(page, '确认').click();
  await tapCoach(page, COACH.gu);
  await addStudent(page);
  await save(page);
  await answerAlert(page, '已为 1 位学员扣卡报名', '查看详情');
  // The 16:30 was never entered: it is 15:00 plus the course's 90 minutes. The same 90 minutes
  // make the 1.5 lesson hours charged below.
  await expect(planCard(page)).toContainText('15:00-16:30');
  await expect(seatOf(page, STUDENT.seated.name)).toContainText('扣 1.5 课时');
});

test('a clash of coach or court is refused, and what was typed stays', async ({ page, signIn }) => {
  await signIn(academic);
  // The address counts minutes from midnight, so 600 to 660 is the 10:00-11:00 that the last alert
  // repeats.
  await page.goto(FORM_ON_TAKEN_COURT);
  await pickCourse(page);
  await tapCoach(page, coach);
  // The coach's clash is reported on the tap itself, before any save, whereas the court's clash
  // comes only from saving.
  await answerAlert(page, '在该时段已有课程');
  await tapCoach(page, COACH.gu);
  await save(page);
  await answerAlert(page, '创建失败场地冲突');
  await expect(textbox(page, '课程名称')).toHaveValue(NAME);

  await button(page, /^上课地点/).click();
  // The address had put the taken court into the form. This click takes it out, so the next save
  // no longer collides.
  await checkbox(page, '成人网球入门班占用').click();
  await button(page, '完成').click();
  await save(page);
  await answerAlert(page, `${NAME} · ${today(1)} 10:00-11:00`, '继续修改');
  await expect(text(page, '修改教学计划')).toBeVisible();
  await expect(textbox(page, '课程名称')).toHaveValue(NAME);
});

test('a tired coach is asked about before the plan is saved', async ({ page, signIn }) => {
  // The route is set before the form opens, since it catches only requests made afterwards. It
  // fetches the real answer and turns every "normal" or "red" into "orange", so the warning
  // appears whatever the day of the month.
  await page.route('**/coach-recommendations', async (route) => {
    const body = await (await route.fetch()).text();
    await route.fulfill({
      contentType: 'application/json',
      body: body.replace(/"normal"|"red"/g, '"orange"'),
    });
  });
  await signIn(academic);
  await page.goto(`/work/store/schedule-edit?id=${PLAN.awaited}`);
  await expect(checkbox(page, coach.name)).toContainText('疲劳橙色预警');
  await button(page, 'AI 分析排课建议').click();
  await expect(text(page, /^建议优先安排/)).toBeVisible();
  // `save` would accept the warning by itself, so the button is pressed directly. The first answer
  // backs out, and the second press must raise the same question again before the plan is stored.
  for (const answer of ['再看看', '仍然保存']) {
    await button(page, '确定').click();
    await answerAlert(page, `${coach.name} 本月课时已达预警线`, answer);
  }
  await answerAlert(page, '操作成功');
  await page.goto(`/work/store/schedule/${PLAN.awaited}`);
  await expect(button(page, '查看全部 4 条操作日志')).toBeVisible();
});

test('a coach who has left is taken out of a lesson that a colleague has just moved', async ({
  page,
  backend,
  signIn,
}) => {
  await backend.pull('staff-account-is-disabled', { phone: withPayslip.phone });
  await signIn(academic);
  await page.goto(`/work/store/schedule-edit?id=${LESSON.awaited}`);
  await checkbox(page, withPayslip.name).click();
  // Installed after the form has loaded, so the form still holds the old time and only a later
  // read sees the move. Reads get 1260 to 1320 minutes, which is 21:00-22:00; other methods go
  // through to the backend untouched.
  await page.route(`**/api/schedules/${LESSON.awaited}`, async (route) => {
    if (route.request().method() !== 'GET') return route.continue();
    const { data } = await (await route.fetch()).json();
    await route.fulfill({ json: { ok: true, data: { ...data, startMin: 1260, endMin: 1320 } } });
  });
  await save(page);
  // The form never held this time, so seeing it here shows that the lesson was read again during
  // the save.
  await answerAlert(page, /操作成功.* 21:00-22:00/);
  await page.goto(`/work/store/schedule/${LESSON.awaited}`);
  await expect(planCard(page)).toContainText(COACH.gu.name);
  await expect(planCard(page)).not.toContainText(withPayslip.name);
});

test('a waiting member gets the place that a change makes, and another is taken off the waitlist', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(academic);
  await page.goto(`/work/store/schedule/${LESSON.awaited}`);
  await button(page, '修改教学计划').click();
  // Seven is refused as fewer than the members present at once. Nine makes room, the waiting
  // member moves up, and the lesson is full again at 9 / 9.
  await textbox(page, '满班人数').fill('7');
  await save(page);
  await answerAlert(page, '保存失败满班人数不能小于同时在场人数');
  await textbox(page, '满班人数').fill('9');
  await save(page);
  await answerAlert(page, '操作成功');
  await page.goBack();
  await expect(planCard(page)).toContainText('9 / 9');
  await page.mouse.wheel(0, 1500);
  await expect(seatOf(page, regular.name)).toContainText('候补转正');
  await button(page, '候补列表').click();
  await expect(text(page, '没有等待中的候补')).toBeVisible();
  await text(page, '候补成功').click();
  // Playwright clicks the centre by default; the offset aims at the row's top left corner, away
  // from whatever sits in the middle.
  await row(page, regular.name).click({ position: { x: 20, y: 20 } });
  await expect(sheet(page, '候补详情')).toContainText('已支付');

  const phone = await phoneOf(browser, backend, regular);
  await phone.goto('/notifications?category=system');
  await expect(text(phone, /双打战术训练营」已为你留出名额/)).toBeVisible();
  await phone.close();

  await page.goto('/work/store/waitlist');
  await button(row(page, STUDENT.waiting.name), '取消候补').click();
  await textbox(page, '备注').fill('改约下周');
  await button(page, '确定取消候补').click();
  await expect(row(page, STUDENT.waiting.name)).toBeHidden();
  // The cancelled wait leaves the waiting view and is found under this filter, together with its
  // remark.
  await text(page, '取消').click();
  await expect(row(page, STUDENT.waiting.name)).toContainText('备注：改约下周');
});

test('in the lesson records the roll is called, and a seat is given to a waiting member', async ({
  page,
  signIn,
}) => {
  await signIn(academic);
  await page.goto(`/work/store/lesson-records?scheduleId=${PLAN.awaited}`);
  await text(page, '网球一对一私教').click();
  await button(page, '转让名额').click();
  // Two alerts follow one another: the first confirms the offer, the second reports that a waiting
  // member has already taken the place.
  await answerAlert(page, '挂出给候补会员接手');
  await answerAlert(page, '转让已成交');
  await expect(row(page, STUDENT.seated.name)).toBeHidden();
  const present = row(page, STUDENT.waiting.name).getByRole('radio', { name: '已到' });
  await present.click();
  await expect(present).toBeChecked();

  // Seen by member instead of by plan, the roll cannot be called; the alert leads to the plan.
  await page.goto(`/work/store/lesson-records?memberId=${STUDENT.parent.id}`);
  await page.getByRole('radio', { name: '已到' }).first().click();
  await answerAlert(page, '请到教学计划详情里点到', '去教学计划');
  await expect(planCard(page)).toBeVisible();
});

test("a class's day is opened through the form, once", async ({ page, signIn }) => {
  await signIn(academic);
  await page.goto(`/work/store/class-detail?id=${CLASS.intensive.id}`);
  await button(page, '立即开课').click();
  await expect(seatOf(page, LAPSING.name)).toBeVisible();
  // A count of zero also holds before anything is drawn, so the seat is awaited first. Only then
  // does this prove that the cards have finished loading.
  await expect(text(page, '加载会员卡…')).toHaveCount(0);
  // Kept because saving leads away from the form, and the second attempt must open the very same
  // one.
  const address = page.url();
  await save(page);
  // The `s` flag lets the dot cross line breaks between the message and the name.
  await answerAlert(page, new RegExp(`没有报上名.*${LAPSING.name}`, 's'), '查看详情');
  await expect(planCard(page)).toContainText(CLASS.intensive.name);

  await page.goto(address);
  // Without the student who could not be enrolled, the only thing left to refuse is the second
  // opening of the same day.
  await button(page, `删除学员${LAPSING.name}`).click();
  await save(page);
  await answerAlert(page, '已经开过课了');
});

test('a week of 150 plans is looked through and copied once', async ({ page, backend, signIn }) => {
  const weeksAhead = 14;
  // Sunday counts as 0 and is turned into 7, so it belongs to the week that is ending. On a
  // Wednesday this gives 1 - 3 + 98 = 96 days ahead, on a Sunday 1 - 7 + 98 = 92, both Mondays.
  // With a plain 0, Sunday would land a week too late.
  const monday = today(1 - (weekdayOf(today()) || 7) + 7 * weeksAhead);
  await backend.pull('week-fills-with-plans', { monday });
  await signIn(academic);
  await page.goto('/work/store/schedule-calendar');
  await expect(text(page, today().slice(5))).toBeInViewport();
  await expect(row(page, today())).toBeInViewport();
  for (let week = 0; week < weeksAhead; week += 1) await button(page, '下一周').click();
  const blocks = button(page, /\d到\d/);
  await expect(blocks).toHaveCount(150);
  await blocks.first().click();
  await button(page, '查看详情').click();
  await expect(planCard(page)).toContainText('07:00-08:30');
  await page.goBack();

  for (const outcome of ['复制成功已复制 150 节。', '已复制 0 节，跳过 150 节']) {
    await button(page, '复制到下一周').click();
    await answerAlert(page, '当前所有 150 节');
    await answerAlert(page, outcome);
    // Returns to the source week, so the second pass copies the same 150 plans and finds them all
    // present. Otherwise it would copy the new week onward.
    await button(page, '上一周').click();
  }
});
