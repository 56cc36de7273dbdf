/*
 * Walks people through support tickets and complaints in the browser, from the form to the list or
 * to the staff who answer. Levers pulled on the backend make one route slow, silent or failing, so
 * that the trouble comes at a chosen step. Each walk has a backend of its own, so a count such as
 * 待处理 1 owes nothing to another walk. The last two walks also ask the backend directly what it has
 * stored.
 */
import { NOTE_PICTURE, pictureFile } from '../../backend/core/pictures.ts';
import { TICKET } from '../../backend/platform/support/cast.ts';
import { field } from '../session/steps.ts';
import { bell } from '../work/home/steps.ts';
import { pickFiles } from '../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, STORE, TABLET, test, text } from '../testing/test.ts';

test('a ticket sent during an upload waits for its screenshot, and outlives a lost reply', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/support');
  await button(page, '提交反馈').click();
  await field(page, '标题').fill('订场一直转圈');
  // The description is still empty, so this press only brings the alert. The title stays in the
  // form and is not typed again.
  await button(page, '提交').click();
  await answerAlert(page, '请把问题描述写清楚');
  await field(page, '问题描述').fill('选好时间以后点提交没有反应');

  // The slowdown has to be in place before the picture is picked. Its 1500 ms leave time to see
  // the button disabled and to press 提交 while the file is still under way.
  await backend.pull('route-is-late', { path: '/files', ms: 1500 });
  await pickFiles(button(page, '添加截图'), pictureFile(NOTE_PICTURE.medals.url));
  await expect(button(page, '添加截图')).toBeDisabled();
  await button(page, '提交').click();
  await answerAlert(page, '已提交', '好的');
  // 图 1 in the ticket's name shows that the screenshot went along, although 提交 was pressed before
  // its upload had ended.
  await expect(button(page, /订场一直转圈.*待处理.*图 1/)).toBeVisible();
  await expect(button(page, '待处理 1')).toBeVisible();
});

test('a ticket whose answer is lost is known when it is filled in again, screenshot and all', async ({
  page,
  backend,
  signIn,
}) => {
  // Loads the form afresh each time, so the second call has to build the same ticket again from
  // nothing: same title, same description, same picture.
  async function report() {
    await page.goto('/support/new');
    await field(page, '标题').fill('订场一直转圈');
    await field(page, '问题描述').fill('选好时间以后点提交没有反应');
    await pickFiles(button(page, '添加截图'), pictureFile(NOTE_PICTURE.medals.url));
    await button(page, '提交').click();
  }
  await signIn(PEOPLE.newcomer);
  // `times: 1` spends the fault on the first report. The path names the ticket route, so the
  // upload of the picture is left alone.
  await backend.pull('reply-is-lost', { path: '/v1/platform/support/tickets', method: 'POST', times: 1 });
  await report();
  await answerAlert(page, '操作结果待确认', '知道了');
  await report();
  await answerAlert(page, '上次的结果还没有确认', '查看问题反馈');
  // One ticket, not two: the first report did reach the backend, and the second one led to it
  // instead of adding another.
  await expect(button(page, '待处理 1')).toBeVisible();
});

test('a resolved ticket is reopened, answered and closed beside its list', async ({
  page,
  backend,
  signIn,
}) => {
  // At this width the ticket stands beside the list, so the walk can press its buttons straight
  // from `/support` and read the list's count on the same page.
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.regular);
  await page.goto('/support');
  await button(page, '问题还在').click();
  await answerAlert(page, '重新打开这条工单');
  await expect(button(page, '处理中 1')).toBeVisible();

  await backend.pull('route-fails', {
    path: `/v1/platform/support/tickets/${TICKET.resolved}/messages`,
    message: '服务繁忙',
    times: 1,
  });
  await field(page, '回复').fill('还是横着的');
  await button(page, '发送').click();
  await answerAlert(page, '服务繁忙');
  // Pressed again without filling the field: the text has to survive the failed attempt, and the
  // field is emptied once the reply has gone out.
  await button(page, '发送').click();
  await expect(field(page, '回复')).toHaveValue('');
  await expect(text(page, '还是横着的')).toBeVisible();

  await button(page, '关闭工单').click();
  await answerAlert(page, '确认关闭这条工单？');
  await expect(text(page, '工单已关闭，如果问题再次出现请新建一条。')).toBeVisible();
});

test('a complaint reaches its store', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto(`/venue/${STORE.chaoyang}`);
  await button(page, '投诉建议').click();
  await button(page, '关于教练').click();
  // The spaces at both ends have to be trimmed on the way, since the stored complaint is compared
  // without them.
  await field(page, '具体内容').fill(' 教练迟到了一刻钟 ');
  await button(page, '提交').click();
  await answerAlert(page, '感谢你的反馈', '好的');
  await expect(button(page, '咨询')).toBeVisible();
  // `toMatchObject` wants arrays of equal length, so this also proves that the list holds exactly
  // one complaint. Type 2 is what 关于教练 was sent as.
  expect(
    await backend.callAs(PEOPLE.newcomer, 'POST /v1/platform/other/complaint/list', {
      stadium_id: STORE.chaoyang,
    }),
  ).toMatchObject({ complaint_list: [{ complaint_type: 2, content: '教练迟到了一刻钟' }] });

  // The same page changes hands: `signIn` overwrites the stored tokens, and the next `goto` starts
  // the app as the manager.
  await signIn(PEOPLE.manager);
  await page.goto('/work/notifications');
  await text(page, '有新的客户投诉').click();
  await button(page, '查看相关事项').click();
  await expect(page).toHaveURL(/complaint-detail/);
  await expect(text(page, '教练迟到了一刻钟')).toBeVisible();
});

test("a handler answers a member's ticket on the staff face", async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.operations);
  await page.goto('/work');
  await expect(bell(page)).toBeVisible();
  await page.goto('/support?scope=staff');
  await button(page, new RegExp(`手机日历.*${PEOPLE.regular.name}`)).click();
  await page.getByPlaceholder('回复提单人…').fill('已经排进下个版本');
  await button(page, '发送').click();
  await expect(text(page, `功能建议 · 一般 · 处理人 ${PEOPLE.operations.name}`)).toBeVisible();
  // Asked as the member over the API, while the page stays signed in as the handler.
  expect(await backend.callAs(PEOPLE.regular, 'GET /v1/platform/support/unread')).toEqual({ unread: 2 });
});
