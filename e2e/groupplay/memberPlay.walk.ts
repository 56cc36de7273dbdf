import type { Page } from '@playwright/test';

import { CROWD } from '../../backend/core/cast.ts';
import { today } from '../../backend/core/clock.ts';
import { MEMBER_PLAY } from '../../backend/platform/groupplay/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, tab, TABLET, test, text } from '../testing/test.ts';
import { payByWechat, takePlace } from './steps.ts';

async function pickTomorrow(page: Page, field: RegExp, title: string, time?: string) {
  await button(page, field).click();
  const picker = sheet(page, title);
  await picker.getByRole('radio', { name: /明天/ }).click();
  if (time) await picker.getByRole('radio', { name: time }).click();
  await button(picker, '确定').click();
  await expect(picker).toBeHidden();
}

async function publish(page: Page) {
  await button(page, '发起球局').click();
  await button(sheet(page, '确认球局信息'), '确认发起').click();
}

test('a play is started, filled by invitation and called off, and the fees go back', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/buddy');
  await button(page, '约他打球').first().click();
  await answerAlert(page, '你还没有球局', '去发起');

  await page.getByLabel('地点', { exact: true }).fill('工人体育场');
  await button(page, 'AI 生成').click();
  await button(page, '发起球局').click();
  await answerAlert(page, '请选择成局截止时间');
  await pickTomorrow(page, /^日期/, '选择日期');
  await pickTomorrow(page, /^成局截止/, '成局截止时间', '19:00');
  await button(page, '减少球局总人数').click();
  await button(page, 'AA均摊').click();
  await page.getByLabel('总费用').fill('150');
  await publish(page);
  await answerAlert(page, '成局截止时间不能晚于开始时间');

  await pickTomorrow(page, /^成局截止/, '成局截止时间', '12:00');
  await backend.pull('route-is-late', { path: '/v1/platform/user_group_play/create', ms: 2000 });
  await publish(page);
  await button(page, '返回').click();
  await answerAlert(page, '请等待当前操作完成');
  await answerAlert(page, '发布成功', '查看球局');
  await expect(text(page, '@工人体育场 网球约局 基础 诚邀球友')).toBeVisible();
  await expect(text(page, 'AA ¥50.00/人')).toBeVisible();
  const playId = Number(page.url().split('/').at(-1));

  await backend.callAs(PEOPLE.newcomer, 'POST /v1/platform/user_group_play/create', {
    title: '另一个球局',
    location_name: '朝阳公园',
    city_code: '110000',
    start_at: `${today(1)} 12:30`,
    end_at: `${today(1)} 14:00`,
    fee_mode: 'free',
    min_players: 2,
    max_players: 4,
  });
  await button(page, '去邀请球搭子').click();
  await button(page, '男生').last().click();
  const people = [...CROWD, ...Object.values(PEOPLE)].filter((person) => person !== PEOPLE.rival);
  const card = page
    .getByRole('article', { name: new RegExp(people.map((person) => person.name).join('|')) })
    .filter({ visible: true })
    .first();
  await expect(card.getByRole('img', { name: '男' })).toBeVisible();
  const name = await card.getAttribute('aria-label');
  await button(card, '约他打球').click();
  await answerAlert(page, /加入「@工人体育场.*今天还可邀请 9 人/s, '知道了');
  await expect(button(card, '已邀请')).toBeVisible();

  const invitee = people.find((person) => person.name === name) ?? PEOPLE.regular;
  await takePlace(backend, invitee, playId);
  const feeId = await takePlace(backend, PEOPLE.rival, playId);
  await page.goBack();
  await expect(text(page, '已报名 3 人')).toBeVisible();
  await expect(text(page, '已加入')).toBeVisible();

  await button(page, '取消球局').click();
  await answerAlert(page, '已报名球友会被退款');
  await expect(button(page, '已取消')).toBeDisabled();
  await page.goto('/usergroup?mine=1');
  await expect(page.getByRole('article', { name: /工人体育场/ })).toHaveText(/人已取消$/);
  await backend.pull('clock-moves', { minutes: 3 });
  expect(await backend.callAs(PEOPLE.rival, `GET /v1/platform/order/${feeId}`)).toMatchObject({ status: 4 });
});

test('a member pays for a place and gives it up; once somebody else has it, it cannot be paid for', async ({
  page,
  backend,
  signIn,
}) => {
  const join = button(page, '报名加入 · AA ¥120.00/人');
  await signIn(PEOPLE.newcomer);
  await page.goto('/ai/match');
  await tab(page, '球友自建').click();
  await text(page, '下班来场网球 缺人补位').click();
  await backend.pull('reply-is-lost', { path: '/v1/platform/user_group_play', method: 'POST', times: 1 });
  await join.click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(page, '继续支付').click();
  await payByWechat(page);

  await page.goto('/bookings');
  await text(page, '下班来场网球 缺人补位').click();
  await button(page, '取消报名').click();
  await answerAlert(page, '确定取消报名吗？');
  await expect(join).toBeVisible();

  await takePlace(backend, PEOPLE.rival, MEMBER_PLAY.withFee);
  await join.click();
  await answerAlert(page, '球局已满员');
  await expect(button(page, '已满员')).toBeDisabled();
});

test('on a wide window the list of plays shows what is done in the pane', async ({
  page,
  backend,
  signIn,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.regular);
  await page.goto('/usergroup');
  await expect(button(page, '网球')).toHaveAttribute('aria-pressed', 'true');
  await page.goto('/usergroup?mine=1');
  await expect(text(page.getByRole('region', { name: '详情' }), '我发起的')).toBeVisible();
  await expect(button(page, '全部项目')).toHaveAttribute('aria-pressed', 'true');
  await tab(page, '附近球局').click();
  await button(page, '篮球').click();
  const card = page.getByRole('article', { name: '篮球半场三对三 新手友好' });
  await card.click();
  await button(page, '报名加入').click();
  await answerAlert(page, '记得准时到场');
  await expect(card).toContainText(/已报名.*已满员/);

  await tab(page, '缺人召集').click();
  await expect(text(page, '附近暂无球局')).toBeVisible();

  await backend.pull('route-fails', { path: '/v1/platform/user_group_play/999', times: 1 });
  await page.goto('/usergroup/999');
  await button(page, '重试').click();
  await expect(text(page, '球局不存在或已结束')).toBeVisible();
});
