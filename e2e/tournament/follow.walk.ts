/*
 * Looks at tournaments as a visitor does: the draw and the courts, the days of a schedule, the
 * list with its filters, and the posts for partners. The first two walks need no sign-in. The
 * first reads the champion and the court off the page and then holds the other views to them, so
 * it depends on no name from the cast. Late replies are held back in the browser, while failures
 * are ordered from the backend.
 */
import { today } from '../../backend/core/clock.ts';
import { TOURNAMENT } from '../../backend/platform/tournament/cast.ts';
import {
  answerAlert,
  button,
  expect,
  listItem,
  PEOPLE,
  sheet,
  tab,
  TABLET,
  test,
  text,
  textbox,
} from '../testing/test.ts';

test('a guest follows the champion back through the draw, and finds his final on court', async ({ page }) => {
  await page.goto(`/tournament/${TOURNAMENT.finished}`);
  await button(page, '签表').click();
  await tab(page, '男子单打 4.0').click();
  await expect(text(page, '男子单打 4.0')).toHaveCount(2);
  await button(page, '排名').click();
  // Rank 1 opens the row and the name is on its second line, hence index 1. `innerText` needs a
  // single match, so no other row may begin with a 1.
  const champion = (await listItem(page, /^1/).innerText()).split('\n')[1] ?? '';

  await button(page, '1/4决赛').click();
  // Two steps lead from 1/4决赛 to the final. Each heading is awaited before the next press, since
  // the button is called 下一轮 in every round.
  for (const round of ['半决赛', '决赛']) {
    await button(listItem(page, champion), '下一轮').click();
    await expect(text(page, `${round} · 线路追踪`)).toBeVisible();
  }
  await expect(button(listItem(page, champion), '下一轮')).toBeDisabled();
  // Index 0 of the match is the whole text and index 1 the group, so the leading comma skips to
  // the court, such as 东区3号场.
  const [, court = ''] = /(东区\d号场)/.exec(await listItem(page, champion).innerText()) ?? [];
  await button(page, '另一侧上一轮').click();
  await expect(text(page, '半决赛 · 线路追踪')).toBeVisible();
  await button(page, '返回本轮全部').click();
  // Both semi-finals are back, where the trace had followed a single line.
  await expect(listItem(page, '下一轮')).toHaveCount(2);

  await page.goBack();
  await button(page, '动态秩序表').click();
  await button(page, court).click();
  await expect(listItem(page, '男子单打 4.0 决赛')).toContainText(champion);
  await tab(page, '未结束').click();
  // The tournament is over, so 未结束 leaves nothing on this court.
  await expect(text(page, '该场地暂无场次')).toBeVisible();

  await page.goBack();
  await text(page, '输入姓名，查我的场地和签表').click();
  await textbox(page, '输入选手姓名').fill(champion);
  await expect(page.getByRole('group', { name: champion })).toContainText('最终第1名');
  // As many matches as the rounds traced above: quarter-final, semi-final and final.
  await expect(listItem(page, champion)).toHaveCount(3);
});

test('a tapped day stays chosen when a slow reply for another day arrives', async ({ page }) => {
  await page.goto(`/tournament/${TOURNAMENT.ongoing}/schedule`);
  // Only the request for the first day is held back. The one for the second day passes, and so
  // overtakes it.
  const slow = Promise.withResolvers<void>();
  await page.route(`**/schedule?date=${today(-1)}`, (route) => slow.promise.then(() => route.continue()));
  await page.getByRole('radio', { name: today(-1) }).click();
  await page.getByRole('radio', { name: today(1) }).click();
  await expect(text(page, '男子单打 决赛')).toBeVisible();

  // The wait is set up before the release, since a quick response could otherwise pass unseen.
  const answered = page.waitForResponse(`**/schedule?date=${today(-1)}`);
  slow.resolve();
  await answered;
  await expect(text(page, '男子单打 决赛')).toBeVisible();
  await expect(text(page, '男子单打 1/8决赛')).toHaveCount(0);
});

test('the list filters, and its heart agrees with the page beside it', async ({ page, signIn }) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.newcomer);
  await page.goto('/tournament');
  await listItem(page, '晨光杯').click();
  await button(sheet(page, '赛事通知'), '我知道了').click();
  await button(page, '关注并置顶').click();
  // Followed on the page, but taken back in the list: the page's own button has to change with it.
  await button(listItem(page, '晨光杯'), '取消关注').click();
  await expect(button(page, '关注并置顶')).toBeVisible();

  await tab(page, '报名中').click();
  await button(page, /^筛选运动、赛事项目和状态/).click();
  await button(sheet(page, '赛事筛选'), '进行中').click();
  await button(page, '关闭弹窗').click();
  // 进行中 contradicts the tab 报名中 chosen before, so the filter has to move the list back to 推荐赛事.
  await expect(tab(page, '推荐赛事')).toHaveAttribute('aria-selected', 'true');
  // An array of one pattern also demands that exactly one item is left.
  await expect(page.getByRole('listitem')).toHaveText([/朝阳公园网球大师赛/]);
  await textbox(page, '输入赛事、选手进行查询').fill('冰壶');
  await expect(text(page, '没有找到相关赛事')).toBeVisible();
});

test('a partner post survives a failed publish, and only its author can delete it', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto(`/tournament/${TOURNAMENT.open}/partners`);
  await expect(listItem(page, '早场球友')).toBeVisible();
  await button(page, '发布搭档需求').click();
  await textbox(page, '标题').fill('找混双搭档');
  // Limited to POST, so that reading the posts does not use up the one failure.
  await backend.pull('route-fails', {
    path: `/v1/platform/tournament/${TOURNAMENT.open}/partners`,
    method: 'POST',
    times: 1,
  });
  await button(page, '发布').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(page, '发布').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await expect(listItem(page, '找混双搭档')).toContainText('今天');

  // Looked up in the whole page, where a click needs a single match: the post 早场球友 must not offer
  // this button.
  await button(page, '删除帖子').click();
  await answerAlert(page, '删除这条搭档帖？', '删除');
  await expect(listItem(page, '找混双搭档')).toHaveCount(0);
});
