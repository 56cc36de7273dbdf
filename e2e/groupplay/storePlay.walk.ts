import type { Person } from '../../backend/core/cast.ts';
import { STORE_PLAY } from '../../backend/platform/groupplay/cast.ts';
import {
  answerAlert,
  button,
  expect,
  group,
  leaveInStorage,
  PEOPLE,
  STORE,
  test,
  text,
} from '../testing/test.ts';
import { payByWechat } from './steps.ts';

const addressOf = (playId: number) => `/groupplay/${playId}?sid=${STORE.chaoyang}`;

test('a play is found by its conditions, booked, and paid later', async ({ page, signIn }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/ai/match');
  await button(page, /AI 智能匹配/).click();
  await page.getByRole('radio', { name: /明天/ }).click();
  await button(page, '全天').click();
  await button(page, '练习局').click();
  await button(page, '开始智能匹配').click();
  await expect(text(page, /06:00–23:00 · 需1人$/)).toBeVisible({ timeout: 15_000 });
  await expect(page.getByRole('article')).toHaveCount(1);
  await page.getByRole('article').getByText('晨间网球畅打').click();
  await expect(text(page, '已报名 3 · 总名额 8')).toBeVisible();
  await button(page, '报名加入').click();
  await expect(button(page, '确认支付')).toBeVisible();

  await page.goto(addressOf(STORE_PLAY.open));
  await button(page, '继续支付').click();
  await payByWechat(page);
  await page.goto(addressOf(STORE_PLAY.open));
  await expect(text(page, '已报名 4 · 总名额 8')).toBeVisible();
  await button(page, '查看订单').click();
  await expect(page).toHaveURL(/\/orders\/\d+/);

  // The list cannot tell whose places are taken.
  await page.goto('/ai/match');
  await button(page, '明天').click();
  const card = page.getByRole('article', { name: '晨间网球畅打' });
  await button(card, '报名').click();
  await answerAlert(page, '请勿重复报名');
  await expect(button(card, '已报名')).toBeVisible();
});

test('the last place goes to another; the member waits, and gets it when that order is given up', async ({
  page,
  backend,
  signIn,
}) => {
  const book = (person: Person) =>
    backend.callAs<{ order: { platform_order_id: number } }>(person, 'POST /v1/platform/group_play/book', {
      play_id: STORE_PLAY.open,
    });
  await signIn(PEOPLE.newcomer);
  await page.goto(addressOf(STORE_PLAY.open));
  await expect(text(page, '还缺 5 人')).toBeVisible();
  for (const person of [PEOPLE.owner, PEOPLE.regular, PEOPLE.academic, PEOPLE.coach]) await book(person);
  const { order } = await book(PEOPLE.rival);

  await button(page, '报名加入').click();
  await answerAlert(page, '名额已满');
  await button(page, '加入候补').click();
  await answerAlert(page, '有空位时将优先通知你', '好的');

  await backend.callAs(PEOPLE.rival, 'POST /v1/platform/order/cancel', { order_id: order.platform_order_id });
  await page.goto('/ai/match');
  await button(page, '明天').click();
  await button(page.getByRole('article', { name: '晨间网球畅打' }), '继续支付').click();
  await payByWechat(page);
});

test('a full play takes a member onto its waitlist only once, and one without a waitlist takes nobody', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  // She holds no card of this store, nor of any other.
  await page.goto(addressOf(STORE_PLAY.waitlist));
  await button(page, '加入候补').click();
  await answerAlert(page, '有空位时将优先通知你', '查看我的候补');
  await expect(group(page, '夜场双打轮转局')).toContainText('朝阳公园店');

  await button(page, '返回').click();
  await expect(text(page, '支持（已候补1人）')).toBeVisible();
  await button(page, '加入候补').click();
  await answerAlert(page, '已在本场的候补队列中');

  await page.goto(`/alternate?sid=${STORE.chaoyang}`);
  await button(page, '取消候补').click();
  await answerAlert(page, '的候补吗', '取消候补');
  await expect(text(page, '已取消')).toBeVisible();

  await page.goto(addressOf(STORE_PLAY.full));
  await expect(button(page, '已满员')).toBeDisabled();
  await page.goto(`/groupplay/${STORE_PLAY.full}`);
  await expect(text(page, /分享链接缺少球局或场馆信息/)).toBeVisible();
});

test('after the pick of a whole city, the list holds that city’s plays', async ({ page }) => {
  await page.goto('/ai/match');
  await expect(page.getByRole('article').filter({ hasText: '朝阳公园店' })).toBeVisible();
  await expect(page.getByRole('article').filter({ hasText: '徐汇' })).toBeHidden();
  await leaveInStorage(page, {
    location_state_v2: JSON.stringify({ city: '上海市', cityCode: '310000', manual: true }),
  });
  await page.goto('/ai/match');
  await expect(page.getByRole('article')).toHaveText([/徐汇/]);
});
