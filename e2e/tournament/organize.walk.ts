/*
 * Walks an organizer through publishing, reviewing, editing and cancelling a tournament. The first
 * walk creates one from nothing and has a rival enter and pay through the backend, since a review
 * needs an entry. The other two edit `TOURNAMENT.regulars`, each on a fresh backend, so that
 * neither sees the other's new name. Refusals by the form come before the step that succeeds,
 * which shows that what was filled in is kept.
 */
import { readFileSync } from 'node:fs';

import { today } from '../../backend/core/clock.ts';
import { NOTE_PICTURE, pictureFile } from '../../backend/core/pictures.ts';
import { TOURNAMENT } from '../../backend/platform/tournament/cast.ts';
import { pickFiles } from '../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  leaveInStorage,
  listItem,
  PEOPLE,
  tab,
  test,
  text,
  textbox,
} from '../testing/test.ts';

test('a member publishes a tournament, reviews its entry and cancels it', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/tournament/organize');
  await expect(text(page, '还没有发起过赛事')).toBeVisible();
  await button(page, '发起赛事').click();

  const trophy = pictureFile(NOTE_PICTURE.trophy.url);
  // `Buffer.concat` fills up with zeros to the length given: 5 × 1024 × 1024 + 1 = 5242881 bytes,
  // one above the limit. The file still begins as a real picture, so it is the size that is put to
  // the test.
  const buffer = Buffer.concat([readFileSync(trophy)], 5 * 1024 * 1024 + 1);
  await pickFiles(button(page, '上传海报'), { name: 'huge.webp', mimeType: 'image/webp', buffer });
  await answerAlert(page, '图片不能超过 5MB');
  await pickFiles(button(page, '上传海报'), trophy);
  await expect(button(page, '更换海报')).toBeVisible();
  await textbox(page, '赛事名称').fill('安然杯');
  await textbox(page, '比赛地点（北京市）').fill('奥森网球场');
  const days = page.getByRole('group', { name: '比赛日期' });
  // Ticked in reverse, later day first, so that the dates shown after publishing prove that they
  // are put in order.
  for (const day of [today(3), today(1)]) await days.getByRole('checkbox', { name: day }).click();
  await textbox(page, '联系电话').fill(PEOPLE.newcomer.phone);
  await button(page, '发布赛事').click();
  await answerAlert(page, '比赛项目名称不能为空');

  await listItem(page, '未命名项目').click();
  await textbox(page, '项目名称').fill('公开组');
  await button(page, '线上收款').click();
  // Typed key by key, so the field meets each value in between as it would from a keyboard. The
  // second dot makes the amount invalid.
  await textbox(page, '报名费（元）').pressSequentially('12..5');
  await button(page, '保存项目').click();
  await answerAlert(page, '请填写正确的报名费');
  await textbox(page, '报名费（元）').fill('12.5');
  await button(page, '保存项目').click();
  await expect(listItem(page, '公开组')).toContainText('单打 · 不限性别 · ¥12.50');
  // If it were called a failure, she would publish the tournament a second time.
  await button(page, '发布赛事').click();
  await answerAlert(page, '赛事已发布', '查看赛事');
  // `slice(5)` cuts off the year, so 2030-05-04 becomes 05-04. Only the first day is expected in
  // full, and the dot stands for its weekday.
  await expect(text(page, new RegExp(`${today(1)}（周.）、${today(3).slice(5)}`))).toBeVisible();

  // The new tournament's id is known only from the address, so the API path is built from it:
  // `/tournament/7` becomes `/v1/platform/tournament/7`.
  const path = `/v1/platform${new URL(page.url()).pathname}`;
  const { events } = await backend.callAs<{ events: [object] }>(PEOPLE.rival, `GET ${path}`);
  const entry = await backend.callAs(PEOPLE.rival, `POST ${path}/entries`, {
    ...events[0],
    use_athlete_profile: true,
  });
  // Pays without a page for the rival. This is the money that the refusal below has to give back.
  await backend.pull('customer-pays', { orderId: entry.order_id });

  await page.goBack();
  await button(listItem(page, '已报名 1'), '报名名单').click();
  await expect(text(page, '共 1 条 · 待处理 1')).toBeVisible();
  await button(page, '通过').click();
  await expect(text(page, '没有待处理的报名')).toBeVisible();
  await tab(page, '已通过').click();
  // The approval is taken back before the refusal, so one entry passes through 已通过, 待审核 and 未通过.
  await button(listItem(page, '周子航'), '撤销通过').click();
  await tab(page, '全部').click();
  await expect(listItem(page, '周子航')).toContainText('待审核');
  await button(listItem(page, '周子航'), '拒绝').click();
  await expect(listItem(page, '周子航')).toContainText('未通过');
  // Refusing a paid entry has to start the refund by itself, which the rival's order shows.
  expect(await backend.callAs(PEOPLE.rival, `GET /v1/platform/order/${entry.order_id}`)).toMatchObject({
    refund_pending: true,
  });

  await page.goBack();
  await button(page, '取消赛事').click();
  await answerAlert(page, '取消这场赛事？', '确认取消');
  await expect(listItem(page, '安然杯')).toContainText('已取消');
  // The single pattern allows a single button: a cancelled tournament keeps its list of entries,
  // but can no longer be cancelled.
  await expect(listItem(page, '安然杯').getByRole('button')).toHaveText([/报名名单/]);
});

test('a tournament is edited only once it was read, and keeps the projects that somebody has entered', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await backend.pull('route-fails', { path: `/v1/platform/tournament/${TOURNAMENT.regulars}`, times: 1 });
  await page.goto(`/tournament/organize/edit?id=${TOURNAMENT.regulars}`);
  // Awaited first, since the check for a hidden 保存修改 would also pass on a page that is still
  // blank.
  await expect(button(page, '重试')).toBeVisible();
  await expect(button(page, '保存修改')).toBeHidden();

  await button(page, '重试').click();
  await textbox(page, '赛事名称').fill('朝阳公园球友赛');
  // This only takes the project out of the form. The refusal comes with saving, and has to put the
  // project back.
  await button(listItem(page, '单打'), '删除项目').click();
  await expect(listItem(page, '单打')).toBeHidden();
  await button(page, '保存修改').click();
  await answerAlert(page, '「单打」已有人报名，不能删除');
  await expect(listItem(page, '单打')).toBeVisible();

  // Saved again without typing: the new name has to outlive the refusal.
  await button(page, '保存修改').click();
  await answerAlert(page, '赛事已更新', '查看赛事');
  await expect(text(page, '朝阳公园球友赛').first()).toBeVisible();
});

test('a tournament that is edited from another city stays in the list of its own', async ({
  page,
  signIn,
}) => {
  // Leaves the page on `/healthz`, outside the app, so a `goto` has to follow before the new city
  // shows.
  const moveTo = (city: string, cityCode: string) =>
    leaveInStorage(page, { location_state_v2: JSON.stringify({ city, cityCode, manual: true }) });

  await signIn(PEOPLE.regular);
  await moveTo('上海市', '310000');
  await page.goto(`/tournament/organize/edit?id=${TOURNAMENT.regulars}`);
  // The label names 北京市 although 上海市 is stored, so the form goes by the tournament's own city.
  await expect(textbox(page, '比赛地点（北京市）')).toBeVisible();
  await textbox(page, '赛事名称').fill('异地改名友谊赛');
  await button(page, '保存修改').click();
  await answerAlert(page, '赛事已更新', '查看赛事');

  await page.goto('/tournament');
  // Shows first that the list for 上海市 has loaded, since a count of 0 would also pass on an empty
  // page.
  await expect(listItem(page, '徐汇滨江')).toBeVisible();
  await expect(listItem(page, '异地改名友谊赛')).toHaveCount(0);
  await moveTo('北京市', '110000');
  await page.goto('/tournament');
  await expect(listItem(page, '异地改名友谊赛')).toBeVisible();
});
