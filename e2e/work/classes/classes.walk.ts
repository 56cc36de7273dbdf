/*
 * Drives the store's course and class screens in a browser, from adding a course to teaching one
 * day of its class, and checks what the student's phone and the coach's page show of it. The
 * helpers above the tests fill in the course and class forms and expect the page to be where the
 * first button they press is. Inside a test the steps build on each other, as later ones use the
 * class, task or plan that earlier ones left behind. Faults and clock moves go through
 * `backend.pull`, late replies through a held route, set up shortly before the step they are meant
 * for.
 */
import type { Page } from '@playwright/test';

import { MINUTE, momentOf, today } from '../../../backend/core/clock.ts';
import { pictureFile } from '../../../backend/core/pictures.ts';
import { CATALOG_COURSE, CLASS, LAPSING } from '../../../backend/work/classes/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  checkbox,
  expect,
  PEOPLE,
  radio,
  sheet,
  tab,
  TABLET,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';
import { answerOf, planCard, seatOf } from '../plans/steps.ts';

const NAME = '周末网球提高课';

/**
 * Several days of one class share this title, so callers narrow the result by date before they
 * press anything on a card.
 */
const taskCard = (page: Page, title: string) => page.getByRole('group', { name: title });

async function addCourse(page: Page) {
  await button(page, '新增课程').click();
  // Confirmed while still empty, to get the alert about the missing name; the same form is then
  // filled in.
  await button(page, '确定').click();
  await answerAlert(page, '请输入课程名称');
  // The keys are the labels of the text boxes. Two values come back later: 8 as the class size
  // that `fillClass` finds filled in and as the 8 in `1/8`, and 1.5 as the hours taken for the
  // seat.
  const typed = {
    课程名称: NAME,
    开课人数: '8',
    课时消耗: '1.5',
    教练获得: '1',
    单次价格: '100',
    体验价格: '0',
  };
  for (const [label, value] of Object.entries(typed)) await textbox(page, label).fill(value);
  await textbox(page, '课程详情').fill('正手 & 反手');
  await button(page, '团课').click();
  await button(page, '确定').click();
  await answerAlert(page, '课程已添加', '好');
}

async function fillClass(page: Page) {
  await button(page, '课程 *').click();
  await radio(page, NAME).click();
  await expect(textbox(page, '满班人数')).toHaveValue('8');
  await expect(page.getByRole('dialog')).toBeHidden();
  // Typed key by key, unlike `fill`, so the field handles each character in turn; the space in the
  // middle has to survive that.
  await textbox(page, '上课地点').pressSequentially('B 区 练习墙');
  await expect(textbox(page, '上课地点')).toHaveValue('B 区 练习墙');

  await button(page, '开课日期 *').click();
  await button(page, '明天').click();
  await button(sheet(page, '开课日期'), '确定').click();
  // Iterating over the string gives one character per weekday. With all seven ticked, tomorrow is
  // a class day whatever day the test runs on.
  for (const day of '一二三四五六日') await checkbox(page, `星期${day}`).click();
  // Only the start is chosen. The end is confirmed as offered, and the alert after the class is
  // opened expects 15:00-16:00.
  await button(page, '选择上课时间').click();
  await button(page, '15时').click();
  await button(page, '确认开始时间').click();
  await button(page, '确认').click();

  await button(page, '教练/老师 *').click();
  await checkbox(page, PEOPLE.coach.name).click();
  await button(page, '完成（已选 1 项）').click();

  await addStudent(page);
}

async function addStudent(page: Page) {
  await button(page, '添加').click();
  await button(page, '选择学员').click();
  await textbox(page, '手机号或姓名').fill(PEOPLE.regular.phone);
  await sheet(page, '选择会员').getByText(PEOPLE.regular.name).click();
  await button(page, '选择会员卡').click();
  await radio(page, /网球课时卡/).click();
}

test("a course, its class and a day of it are taught, and reach the student's phone", async ({
  page,
  signIn,
  backend,
  browser,
}) => {
  test.slow();
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/courses');
  await addCourse(page);
  await expect(text(page, NAME)).toBeVisible();

  await page.goto('/work/store/classes');
  await button(page, '新增班级').click();
  await fillClass(page);
  // The first save fails once, and the page can't tell what became of it. The next press therefore
  // has to ask before it sends again, and the class is reported as created only after that answer.
  await backend.pull('route-fails', { path: '/api/classes', method: 'POST', times: 1 });
  await button(page, '确定').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(page, '确定').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await answerAlert(page, `班级「${NAME}」已创建`, '查看详情');

  await tab(page, '排课任务').click();
  await button(page, '手动开课').click();
  await answerAlert(page, /15:00-16:00 的教学计划已创建/);
  await button(page, '生成订单').click();
  await answerAlert(page, '已为 1 位学员报名');
  await expect(text(page, '已锁定')).toBeVisible();
  await tab(page, '开课记录').click();
  await text(page, '1/8').click();
  await expect(page).toHaveURL(/schedule\/\d+/);
  await expect(page.getByRole('link', { name: PEOPLE.regular.name })).toBeVisible();
  await expect(seatOf(page, PEOPLE.regular.name)).toContainText('扣 1.5 课时');
  // The lesson is tomorrow at 15:00. Starting it now is first questioned and, once confirmed,
  // still refused because the day has not come.
  await button(page, '开始上课').click();
  await answerAlert(page, '还没到上课时间', '开始上课');
  await answerAlert(page, '还没到上课日期');
  // Kept because the manager returns to this path after the clock has moved, and the coach opens
  // it with `/store/` replaced by `/coach/`.
  const plan = new URL(page.url()).pathname;
  await page.goBack();

  await button(page, '修改班级').click();
  await expect(button(page, '选择学员')).toContainText(PEOPLE.regular.name);
  await expect(button(page, '选择会员卡')).toHaveText('网球课时卡');
  await textbox(page, '满班人数').fill('9');
  await button(page, '确定').click();
  await answerAlert(page, /班级已保存确定$/);
  await button(page, '删除这位学员').click();
  await button(page, '确定').click();
  await answerAlert(page, /班级已保存.*已经开好的 1 节课，.*已报名学员都没有变/s);
  await addStudent(page);
  await button(page, '确定').click();
  await answerAlert(page, '班级已保存');
  // Without a reload the form could be showing what was typed rather than what was saved.
  await page.reload();
  await expect(button(page, '选择学员')).toContainText(PEOPLE.regular.name);

  const phone = await phoneOf(browser, backend, PEOPLE.regular);
  await phone.goto('/course/my');
  await expect(text(phone, NAME)).toBeVisible();
  await phone.close();

  // Moves the clock to tomorrow 15:00, when the lesson starts; 15 * 60 is that time in minutes of
  // the day. Run at 10:00, this gives 29 hours, or 1740 minutes.
  await backend.pull('clock-moves', { minutes: (momentOf(today(1), 15 * 60) - Date.now()) / MINUTE });
  await page.goto(plan);
  // A handle stays bound to this one element, while a locator would look it up anew. Once the
  // element has left the document, the mouse still rests on its place, and the extra press lands
  // on whatever has replaced it.
  const start = await button(page, '开始上课').elementHandle();
  await button(page, '开始上课').click();
  await page.waitForFunction((pressed) => !pressed?.isConnected, start);
  // "完成课程" is now in the same place, and must not react to a press too many.
  await page.mouse.down();
  await page.mouse.up();
  await expect(text(planCard(page), '正在上课')).toBeVisible();

  const court = await phoneOf(browser, backend, PEOPLE.coach);
  await court.goto(plan.replace('/store/', '/coach/'));
  await answerOf(court, PEOPLE.regular.name, '签到').click();
  await expect(planCard(court)).toContainText('已点到');
  await button(court, '完成课程').click();
  await answerAlert(court, '接下来可以为学员写教学反馈。', '写教学反馈');
  await expect(button(court, new RegExp(PEOPLE.regular.name))).toContainText('待编写');
  await court.close();

  const afterwards = await phoneOf(browser, backend, PEOPLE.regular);
  await afterwards.goto('/course/my');
  await expect(afterwards.getByRole('group', { name: NAME })).toContainText(/已签到|已结课/);
  await afterwards.close();
});

test('academic affairs work through the tasks, and cannot edit', async ({ page, signIn, backend }) => {
  const intensive = taskCard(page, CLASS.intensive.name);
  const on = (day: number) => intensive.filter({ hasText: today(day) });
  await signIn(PEOPLE.academic);
  await page.goto('/work/store/class-tasks');

  await checkbox(page, '警告').click();
  await button(on(1), '重试生成订单').click();
  await answerAlert(page, new RegExp(`部分学员没报上.*${LAPSING.name}`, 's'));
  await checkbox(page, '已创建待加学员').click();
  await button(on(2), '取消本次').click();
  await answerAlert(page, '已创建的教学计划会一并取消', '确定取消');
  await answerAlert(page, '这次不开课了');
  // A cancelled task no longer fits the chosen filter and has to leave the list. Below it is found
  // again among the cancelled ones.
  await expect(on(2)).toBeHidden();

  // The reply for one day is late while another day is opened. The first day's button stays locked.
  await checkbox(page, '已取消').click();
  // The promise runs its callback at once, so `release` is already the real resolver when the
  // route below is set.
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  // With `times: 1` only the first request is held. Day 2 waits, while day 3 goes through and is
  // answered first.
  await page.route('**/open', (route) => held.then(() => route.continue()), { times: 1 });
  await button(on(2), '手动开课').click();
  await button(on(3), '手动开课').click();
  await answerAlert(page, today(3));
  await expect(button(on(2), '处理中…')).toBeDisabled();
  release();
  await answerAlert(page, today(2));

  // The reply is lost after the press, so the page can't know whether the orders exist. The button
  // then has to offer a retry.
  await backend.pull('reply-is-lost', { path: '/api/classes/tasks', method: 'POST', times: 1 });
  await button(on(3), '生成订单').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await expect(button(on(3), '重试生成订单')).toBeVisible();

  // Both editors are opened by address, since the refusal must hold without the buttons that lead
  // there.
  for (const editor of ['class-edit', `course-edit?id=${CATALOG_COURSE.stopped}`]) {
    await page.goto(`/work/store/${editor}`);
    await expect(text(page, '当前账号暂无此项权限')).toBeVisible();
  }
});

test('a manager stops and deletes a class, and restores a course', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/classes');
  await button(page, '筛选：排课方式').click();
  await checkbox(page, '自动').click();
  await button(page, '完成（已选 1 项）').click();
  await expect(text(page, CLASS.intensive.name)).toBeHidden();
  await text(page, CLASS.automatic.name).click();
  await button(page, '停用班级').click();
  await answerAlert(page, '还没开课的任务会清掉', '停用');
  // Waits until stopping has finished, so that the deletion does not run into it.
  await expect(button(page, '启用班级')).toBeEnabled();
  await button(page, '删除班级').click();
  await answerAlert(page, '确定删除？', '删除');
  await answerAlert(page, '操作成功', '好');
  await expect(text(page, '没有符合条件的班级')).toBeVisible();

  await page.goto('/work/store/courses');
  await button(page, '删除').click();
  await text(page, '亲子网球体验课').click();
  await answerAlert(page, '课程已删除', '恢复');
  await answerAlert(page, '已恢复为停开状态', '去修改');
  await expect(textbox(page, '课程名称')).toHaveValue('亲子网球体验课');
});

test('a course is not saved while its picture is on its way, and shows it afterwards', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/course-detail?id=${CATALOG_COURSE.stopped}`);
  await button(page, '修改课程').click();
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/api/uploads/images', (route) => held.then(() => route.continue()));
  // The wait starts before the file is picked, or the request could go out unnoticed. Once it is
  // seen, the upload is under way and held, and the press on `确定` meets it unfinished.
  const uploading = page.waitForRequest('**/api/uploads/images');
  await pickFiles(button(page, '添加图片附件'), pictureFile('/pictures/app-logo.png'));
  await uploading;
  await button(page, '确定').click();
  await answerAlert(page, '图片还在上传');
  release();
  await expect(button(page, '添加图片附件')).toBeEnabled();
  await button(page, '确定').click();
  await answerAlert(page, '课程已保存', '好');
  const picture = page.getByRole('img', { name: /^课程图片/ }).last();
  await expect(picture).toHaveAttribute('src', /\/files\//);
  // A broken picture has a `src` too, but its natural width is 0, so this shows that the file
  // really loads.
  await expect(picture).not.toHaveJSProperty('naturalWidth', 0);
});

test('the plan in the pane follows what is done to its task', async ({ page, signIn }) => {
  const day = taskCard(page, CLASS.intensive.name).filter({ hasText: today(2) });
  // At this size the tasks and the plan are on screen together, so the plan is checked without
  // leaving the list.
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/class-tasks');
  await button(day, '教学计划').click();
  await expect(planCard(page)).toContainText(CLASS.intensive.name);
  await button(day, '取消本次').click();
  await answerAlert(page, '已创建的教学计划会一并取消', '确定取消');
  await answerAlert(page, '这次不开课了');
  await expect(planCard(page)).toContainText('已取消');
});
