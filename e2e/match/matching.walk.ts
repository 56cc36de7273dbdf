/*
 * Walks through finding a court, coach or lesson, both from the filtered lists and through the
 * matching forms. The page's clock is installed before each test, and `match` moves it on to skip
 * the waiting screen. Several tests go from a list to a form and on to a booking, and check that
 * the day, sport, hours or city chosen earlier is still in force there.
 */
import type { Page } from '@playwright/test';

import {
  answerAlert,
  button,
  expect,
  leaveInStorage,
  link,
  PEOPLE,
  sheet,
  test,
  text,
} from '../testing/test.ts';

/**
 * Stands for an earlier pick of the whole city, with no district. It has to be in storage before
 * the page loads.
 */
const IN_SHANGHAI = {
  location_state_v2: JSON.stringify({ city: '上海市', cityCode: '310000', manual: true }),
};

const tomorrow = (page: Page) => page.getByRole('radio', { name: /明天/ });

/**
 * Works only with the clock installed by `beforeEach`. The waiting label is checked before the
 * jump, since it is gone afterwards.
 */
async function match(page: Page, waitingLabel: string) {
  await button(page, '开始智能匹配').click();
  await expect(text(page, waitingLabel)).toBeVisible();
  await page.clock.fastForward(6000);
}

async function pickPlace(page: Page, opener: RegExp, name: string) {
  await button(page, opener).click();
  await sheet(page, '添加地点')
    .getByPlaceholder(/搜索地点/)
    .fill(name);
  await text(sheet(page, '添加地点'), name).click();
}

test.beforeEach(({ page }) => page.clock.install());

test('a slot of the list opens the grid with it chosen; the form narrows by place and by wish', async ({
  page,
}) => {
  await page.goto('/ai/venue');
  await button(page, '明天').click();
  await button(page, '网球').click();
  await expect(link(page, /羽毛球馆/)).toHaveCount(0);
  await link(page, /明天.*立即预定/)
    .first()
    .click();
  // No slot was clicked in the grid itself, so the button can be enabled only because the slot
  // from the list came along.
  await expect(button(page, '下一步')).toBeEnabled();
  await button(page, '返回').click();

  await button(page, /AI 智能匹配/).click();
  await pickPlace(page, /找场位置/, '三里屯太古里');
  await tomorrow(page).click();
  await button(page, '晚上').click();
  await match(page, 'AI 正在为你找场地');
  await expect(text(page, /^网球 · \d+\/\d+ 18:00–23:00 · 5公里$/)).toBeVisible();
  // An array makes `toHaveText` check the number of links too, so exactly one 晨光 store may be left
  // within 5 km.
  await expect(link(page, /晨光/)).toHaveText([/朝阳公园店/]);

  await button(page, '重新匹配 / 调整条件').click();
  await button(page, '20公里').click();
  await button(page, '室内').click();
  await match(page, 'AI 正在为你找场地');
  // The wider radius alone would only add stores. It is the wish for an indoor court that drops
  // 朝阳公园店 and leaves 中关村店.
  await expect(link(page, /晨光/)).toHaveText([/中关村店/]);
});

test('whoever looks for Saturday books Saturday, by whatever way they reach the grid', async ({
  page,
  signIn,
}) => {
  // Other tab lists for the date may be in the page but hidden, so only the visible one counts.
  const days = page.getByRole('tablist', { name: '日期' }).filter({ visible: true });
  const chosenDay = days.getByRole('tab', { selected: true });
  await signIn(PEOPLE.newcomer);
  await page.goto('/ai/course');
  await button(page, '周六').click();
  await link(page, /朝阳公园店.*门课可约/).click();
  await button(page, '课程预约').click();
  await expect(chosenDay).toHaveText(/周六/);

  await page.goto('/ai/venue');
  await button(page, '羽毛球').click();
  await button(page, '周六').click();
  await link(page, /查看更多/)
    .first()
    .click();
  await expect(chosenDay).toHaveText(/周六/);
  await button(page, '返回').click();

  // Neither sport nor day is chosen in the form. Both must come from the list, as the summary and
  // the final order show.
  await button(page, /AI 智能匹配/).click();
  await match(page, 'AI 正在为你找场地');
  await expect(text(page, /^羽毛球 · /)).toBeVisible();
  await link(page, /丰台店/).click();
  await button(page, /立即预订/).click();
  await button(page, /^1号场 19:00 ¥/).click();
  await button(page, '下一步').click();
  await button(page, '确认下单').click();
  await expect(text(page, /^\d+月\d+日 周六 1号场 19:00/)).toBeVisible();
});

test('the hours are drawn with a mouse or moved by keys, and kept when the wishes are adjusted', async ({
  page,
}) => {
  const thumb = (name: string) => page.getByRole('slider', { name });
  await page.goto('/ai/venue-match');
  await tomorrow(page).click();
  await button(page, '晚上').click();
  // Measured after the evening is chosen, because that choice moves the thumb to 18:00.
  const start = (await thumb('开始时间').boundingBox())!;
  await page.mouse.move(start.x + start.width / 2, start.y + start.height / 2);
  await page.mouse.down();
  // 40 pixels to the left are two hours here, from 18:00 to 16:00.
  await page.mouse.move(start.x + start.width / 2 - 40, start.y + start.height / 2, { steps: 8 });
  await page.mouse.up();
  await expect(text(page, '16:00 – 23:00')).toBeVisible();
  await thumb('结束时间').press('ArrowLeft');
  await expect(text(page, '16:00 – 22:00')).toBeVisible();
  await match(page, 'AI 正在为你找场地');
  await button(page, '重新匹配 / 调整条件').click();
  await expect(text(page, '16:00 – 22:00')).toBeVisible();
});

test('a coach is matched only for a place, and the wishes are recorded', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/ai/coach-match');
  await button(page, '开始智能匹配').click();
  await answerAlert(page, '请先选择上课场地');

  await pickPlace(page, /搜索选择/, '三里屯太古里');
  await button(page, '女').click();
  await button(page, '成人入门').click();
  // The wait is set up before the match starts and read after it, so the request is caught
  // whenever it is sent.
  const recorded = page.waitForRequest(/tennis_coach_match\/create/);
  await match(page, 'AI 正在为你匹配教练');
  expect((await recorded).postDataJSON()).toMatchObject({
    place_name: '三里屯太古里',
    gender: 2,
    tags: ['成人入门'],
  });
  await expect(link(page, /苏禾/)).toBeVisible();
  await expect(link(page, /江屿|叶知秋|陆遥/)).toHaveCount(0);
  await link(page, /苏禾/).click();
  await expect(text(page, /第一节课就让你打上来回球/)).toBeVisible();
});

test('after the pick of a whole city, coaches and lessons are those of that city', async ({ page }) => {
  await leaveInStorage(page, IN_SHANGHAI);
  await page.goto('/ai/coach');
  await expect(link(page, /陆遥/)).toBeVisible();
  await expect(link(page, /江屿/)).toHaveCount(0);

  await page.goto('/ai/course');
  await expect(link(page, /门课可约/)).toHaveText([/徐汇滨江店/]);
  await link(page, /立即预定/).click();
  await expect(page).toHaveURL(/\/course\/\d+\?sid=/);
  await button(page, '返回').click();
  await button(page, /AI 智能匹配/).click();
  await tomorrow(page).click();
  await button(page, '一对一').click();
  await match(page, 'AI 正在为你选课');
  await expect(text(page, '暂无匹配课程')).toBeVisible();
});

test('free lessons behind pages of full ones are found', async ({ page }) => {
  // One lesson with a place, then a page without any, then another one.
  const places = [[1, 0, 0], [0, 0], [1]];
  // Answers page by page from `places`. A lesson's id is ten times the page plus its position, so
  // page 1 has 10, 11 and 12, and only 10 has a place left.
  await page.route('**/schedule/search', (route) => {
    const { page: number } = route.request().postDataJSON();
    const items = places[number - 1]!.map((remaining_quota, at) => ({
      schedule_id: number * 10 + at,
      name: `第 ${number} 页的课`,
      remaining_quota,
    }));
    // There is more after pages 1 and 2, but not after page 3, as 3 < 3 is false.
    const reply = { items, page: { has_more: number < places.length } };
    return route.fulfill({ json: { status: 0, msg: '', data: reply } });
  });
  await page.goto('/ai/course-match');
  await match(page, 'AI 正在为你选课');
  // The search must go on past page 2, which has nothing to offer, and the full lessons must not
  // be listed.
  await expect(link(page, /页的课/)).toHaveText([/第 1 页/, /第 3 页/]);
});
