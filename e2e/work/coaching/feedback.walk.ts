/*
 * Takes a lesson feedback through submission, return, publication and withdrawal, and a member's
 * review through to its answer. Coach, manager and member work in separate pages on one backend,
 * so a page is often reloaded or opened anew to pick up what another has done. `take` ties a press
 * to the alert that confirms or refuses it, while `info` and `rowOf` read the state back from the
 * record and the lists. The order of the steps matters, as each needs the state that the one
 * before has left.
 */
import type { Page } from '@playwright/test';

import { GROWTH } from '../../../backend/work/coaching/cast.ts';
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
import { answerOf } from '../plans/steps.ts';

const { coach, manager } = PEOPLE;

const info = (page: Page) => page.getByRole('group', { name: '反馈信息' });
/**
 * Matches text anywhere in the button, so a state finds a row as well as a name does. For a click
 * the words must fit one row only, as Playwright refuses to choose between several.
 */
const rowOf = (page: Page, words: string) => page.getByRole('button').filter({ hasText: words });

/**
 * Serves refusals as well as successes: `answer` is the text the alert must show. Waiting for it
 * keeps the next step from running ahead of the request.
 */
async function take(page: Page, step: string, answer: string) {
  await button(page, step).click();
  await answerAlert(page, answer);
}

test('a feedback is written, returned once and published; the member reads it and answers with a review', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  test.slow();
  // The phone number is renamed because `phone` is the member's page further down.
  const { name, phone: number } = STUDENT.seated;
  await signIn(coach);
  await page.goto(`/work/coach/schedule/${PLAN.running}`);
  await answerOf(page, name, '签到').click();
  await button(page, '写反馈').click();
  // Refused while the form is still empty. After the AI step has filled it in from the note below,
  // the same press goes through.
  await take(page, '提交审核', '提交失败请填写「整体表现」');
  await textbox(page, '课堂笔记').fill('今天练习正手，转体挺好的。比上次更稳定。下一步多练练击球点。');
  await take(page, 'AI 辅助填写', '已生成');
  // The last sentence of the note becomes the goal, with `多练练` turned into `加强练习`. Likewise
  // `转体挺好的` comes back as `转体表现良好` in the polished summary.
  await expect(textbox(page, '下次目标')).toHaveValue('下一步加强练习击球点。');
  await button(page.getByRole('group', { name: '训练总结' }), /AI 润色/).click();
  await expect(textbox(page, '训练总结')).toHaveValue(
    new RegExp(`^${name}在本节.*中，练习正手，转体表现良好`),
  );
  await take(page, '提交审核', '已提交');

  const office = await phoneOf(browser, backend, manager);
  await office.goto('/work/coach/growth?review=1');
  await rowOf(office, name).click();
  await take(office, '退回修改', '已退回');
  await button(office, '返回').click();
  // A returned record is the coach's turn again and has to leave the manager's review list.
  await expect(rowOf(office, name)).toBeHidden();

  await page.reload();
  await expect(info(page)).toContainText('已驳回');
  await page.getByRole('radio', { name: '正手 7 分' }).click();
  // The field accepts words, and the refusal comes only with the submission. The 18 typed next
  // lets it through.
  await textbox(page, '最多连续对拉（拍）').fill('很多');
  await take(page, '提交审核', '保存失败「最多连续对拉（拍）」请填写数字');
  await textbox(page, '最多连续对拉（拍）').fill('18');
  await take(page, '提交审核', '已提交');

  const phone = await phoneOf(browser, backend, { phone: number });
  await phone.goto('/training/growth');
  // Checked before the approval, since a feedback that is only submitted must not reach the
  // member.
  await expect(text(phone, '暂无成长档案')).toBeVisible();
  await office.reload();
  await rowOf(office, name).click();
  await take(office, '通过并发布', '已通过并发布');
  await expect(info(office)).toContainText('学员未读');

  await phone.goto('/notifications?category=system');
  await text(phone, '收到新的成长档案').click();
  await expect(text(phone, '下一步加强练习击球点。')).toBeVisible();
  await phone.goto('/course/my');
  await button(phone, '去评价').click();
  await phone.getByRole('radio', { name: '总体满意度 5 星' }).click();
  await textbox(phone, '评价内容').fill('反馈写得很具体');
  await button(phone, '提交评价').click();
  await answerAlert(phone, '感谢你的评价', '好的');

  await page.reload();
  await expect(info(page)).toContainText('学员已回复');
  // Once the member has answered, the coach can still read the summary but no longer change it.
  await expect(textbox(page, '训练总结')).not.toBeEditable();
  await page.goto('/work/coach/reviews');
  await rowOf(page, '反馈写得很具体').click();
  await button(page, '回复').click();
  await textbox(page, '回复内容').fill('下节课见');
  await button(page, '确定').click();
  await expect(fact(sheet(page, '评价详情'), '回复内容')).toContainText('下节课见');
  await phone.goto('/notifications?category=system');
  await expect(text(phone, '下节课见')).toBeVisible();
});

test("typed text survives a failed save, does not undo a colleague's edit, and is dropped only after a question", async ({
  page,
  signIn,
  backend,
  browser,
}) => {
  // At this size the list stays beside the open record, so another row can be pressed while text
  // is unsaved.
  await page.setViewportSize(TABLET);
  await signIn(coach);
  await page.goto(`/work/coach/growth?scheduleId=${PLAN.completed}`);
  await expect(info(page)).toContainText('待编写');
  // Only saving this one record fails, and only once, so the later submission goes through with
  // the text still in the form.
  const saving = { path: `/api/growth/records/${GROWTH.empty}`, method: 'PATCH' };
  await backend.pull('route-fails', { ...saving, message: '稍后再试', times: 1 });
  await textbox(page, '训练总结').fill('热身很认真');
  await page.getByRole('radio', { name: '整体表现 4 星' }).click();
  await take(page, '保存草稿', '稍后再试');
  await rowOf(page, '已驳回').click();
  await answerAlert(page, '有未保存的修改', '继续编辑');
  await expect(textbox(page, '训练总结')).toHaveValue('热身很认真');

  // The manager saves another field of the same record while the coach's page holds its old value.
  // The coach's submission must not blank it, and afterwards the goal shows up on the coach's page
  // too.
  const reviewer = await phoneOf(browser, backend, manager);
  await reviewer.goto(`/work/coach/growth/${GROWTH.empty}`);
  await textbox(reviewer, '下次目标').fill('反手过网 20 拍');
  await button(reviewer, '保存草稿').click();
  await expect(button(reviewer, '保存草稿')).toBeDisabled();
  await take(page, '提交审核', '已提交');
  await expect(textbox(page, '下次目标')).toHaveValue('反手过网 20 拍');
  await take(page, '发布给学员', '已发布');
  await expect(rowOf(page, '已发布')).toHaveCount(4);
  await take(page, '撤回重新编辑', '已撤回');
  await textbox(page, '训练总结').fill('不想留下的话');
  await rowOf(page, '已驳回').click();
  await answerAlert(page, '有未保存的修改', '不保存');
  // This is the summary of the row just pressed: the typed words are gone and did not carry over
  // to it.
  await expect(textbox(page, '训练总结')).toHaveValue('还行。');
});

test("today's students without feedback get one record each", async ({ page, signIn }) => {
  await signIn(coach);
  await page.goto(`/work/coach/schedule/${PLAN.camp}`);
  await page.getByRole('radio', { name: '签到' }).first().click();
  await expect(button(page, '写反馈')).toBeVisible();

  await page.goto('/work');
  await text(page, '教学反馈').first().click();
  await button(page, '今日未写反馈').click();
  // The second click must not create a second record, which the count of 1 at the end checks.
  await rowOf(page, '网球体能晨训营 · 07:00-08:00').dblclick();
  await expect(info(page)).toContainText('待编写');
  await button(page, '返回').click();
  await rowOf(page, '已有草稿').click();
  await expect(page.getByRole('heading', { name: '本节教学反馈' })).toBeVisible();
  await expect(rowOf(page, '网球体能晨训营')).toHaveCount(1);
});

test('a review of fewer than five stars is left to the store', async ({ page, browser, backend, signIn }) => {
  const court = await phoneOf(browser, backend, coach);
  await court.goto('/work/coach/reviews');
  await rowOf(court, '轮到自己的时间不长').click();
  await expect(text(court, '不满 5 星的评价由门店统一回复')).toBeVisible();

  await signIn(manager);
  await page.goto('/work/coach/reviews');
  await button(page, '全部星级').click();
  await page.getByRole('checkbox', { name: '3 星' }).click();
  await button(page, /^确定/).click();
  // This review has other stars, so its absence shows that the filter has taken effect before a
  // row is pressed.
  await expect(rowOf(page, '强度刚刚好')).toBeHidden();
  await rowOf(page, '轮到自己的时间不长').click();
  await button(page, '标记为').click();
  await page.getByRole('radio', { name: '已处理' }).click();
  await expect(fact(sheet(page, '评价详情'), '状态')).toContainText('已处理');
  await button(page, '查看这节课的上课记录').click();
  await expect(page).toHaveURL(new RegExp(`lesson-records.*scheduleId=${PLAN.completed}`));
});
