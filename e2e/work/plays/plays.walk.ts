/*
 * Walks staff and members through group plays: opening, filling, waiting, transfer, start and end,
 * then moving, cancelling and refunding. The desk works in `page`, while members act on a phone
 * session or directly on the backend, so the tests also show that one side sees what the other
 * did. Each test goes on from the state its earlier steps left, which makes the order of
 * enrollments and cancellations matter.
 */
import type { Page } from '@playwright/test';

import { MINUTE, momentOf, today } from '../../../backend/core/clock.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import { PLAY, PLAYER } from '../../../backend/work/plays/cast.ts';
import { payByWechat, takeStorePlace } from '../../groupplay/steps.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  sheet,
  STORE,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { block, openGrid } from '../courts/steps.ts';
import { fact, phoneOf } from '../finance/steps.ts';

const card = (page: Page, name: string) => page.getByRole('article', { name, exact: true });

const chip = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });

const back = (page: Page) => button(page, '返回').click();

/**
 * A missing parameter gives 0, because `Number(null)` is 0, and not an error. Wait for the page
 * that carries the parameter before calling this.
 */
const idIn = (page: Page, name: string) => Number(new URL(page.url()).searchParams.get(name));

/**
 * The date has to be the day the play is on at that moment: the play moved below is opened with 6
 * and later with 7.
 */
const detailOf = (id: number, daysAhead: number) =>
  `/work/sales/play-detail?id=${id}&date=${today(daysAhead)}&stadiumId=${STORE.chaoyang}`;

/**
 * Stops after confirming, because the outcome depends on the play: with a place free the payment
 * page opens, and with none left an alert reports the waitlist.
 */
async function enroll(page: Page, member: { name: string; phone: string }) {
  await button(page, '添加报名').click();
  await button(page, '选择会员').click();
  await textbox(page, '手机号或姓名').fill(member.phone);
  await sheet(page, '选择会员').getByText(member.name).click();
  await button(page, '确定').click();
}

test('a play is opened, fills, gets a waitlist and a transfer, starts and ends', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Triples Playwright's time limit for this long walk.
  test.slow();
  await signIn(PEOPLE.academic);
  await page.goto('/work/sales/plays');
  await button(page, '添加约球').click();
  await button(page, /^类型/).click();
  await text(page, '网球双打轮转').click();
  await page.getByPlaceholder('请输入约球名称').fill('上午双打');
  await page.getByPlaceholder('最大报名人数').fill('2');
  await button(page, /明天$/).click();
  await button(page, '选择开设时间').click();
  await button(page, '确认开始时间').click();
  await button(page, '确认').click();
  await page.getByPlaceholder('输入开设地点').fill('5号场');
  await button(page, '确定').click();
  await answerAlert(page, '5号场 08:00-09:00 已有约球');

  await button(page, '选择场地').click();
  // The first click takes out the court that was refused, the second puts in the free one; the
  // card below then names only 2号场.
  await chip(page, '5号场').click();
  await chip(page, '2号场').click();
  await button(page, '完成').click();
  await button(page, /^选择开设时间/).click();
  await button(page, '10时').click();
  await button(page, '确认开始时间').click();
  await button(page, '确认').click();
  await button(page, '确定').click();
  await answerAlert(page, '约球已创建', '好');
  await button(page, /明天$/).click();
  await expect(card(page, '上午双打')).toContainText('10:00-12:00 · 2号场');
  await text(page, '上午双打').click();
  await expect(text(page, '暂无报名')).toBeVisible();
  // Read while the play's own page is open, since the enrollment below leads to an address with an
  // order number.
  const playId = idIn(page, 'id');

  // One place is taken on the backend and one at the desk, which fills both. Whoever comes next
  // has to wait.
  await takeStorePlace(backend, PEOPLE.rival, playId);
  await enroll(page, MEMBER.cardless);
  await expect(page).toHaveURL(/order-pay\?kind=play/);
  await backend.pull('customer-pays', { orderId: idIn(page, 'orderId') });
  await openGrid(page, 1);
  await block(page, '2号场 10:00').click();
  await button(page, '查看约球').click();
  await expect(text(page, '开设情况：2/2')).toBeVisible();

  const phone = await phoneOf(browser, backend, PEOPLE.newcomer);
  const onPhone = `/groupplay/${playId}?sid=${STORE.chaoyang}`;
  await phone.goto(onPhone);
  await expect(text(phone, '已报名 2 · 总名额 2')).toBeVisible();
  await button(phone, '加入候补').click();
  await answerAlert(phone, '有空位时将优先通知你', '好的');
  // The newcomer is already waiting, so this member becomes the second in the queue and is charged
  // nothing.
  await enroll(page, MEMBER.lapsed);
  await answerAlert(page, `${MEMBER.lapsed.name} 已加入候补，未扣费。`, '好');
  await expect(fact(page, '候补状态')).toContainText('2人候补');

  await text(page, MEMBER.cardless.name).click();
  await button(page, '转让名额').click();
  await expect(fact(page, '是否转让')).toContainText('等待转让');
  // Opened again so that the phone shows the offered place. The newcomer waited first and
  // therefore gets to pay for it.
  await phone.goto(onPhone);
  await button(phone, '继续支付').click();
  await payByWechat(phone);
  await back(page);
  await expect(card(page, PEOPLE.newcomer.name)).toContainText('已支付');
  await expect(card(page, MEMBER.cardless.name)).toBeHidden();
  await button(page, '约球记录').click();
  await chip(page, '已退款').click();
  await text(page, MEMBER.cardless.name).click();
  await expect(fact(page, '是否转让')).toContainText('已转让');

  // Moving by zero minutes changes nothing and only returns the backend's current time, from which
  // the real move is worked out.
  const now = Date.parse(await backend.pull<string>('clock-moves', { minutes: 0 }));
  // 9.5 * 60 is 570 minutes, or 09:30 tomorrow, half an hour before the play. From 15:00 today the
  // move would be 1110 minutes.
  await backend.pull('clock-moves', { minutes: Math.round((momentOf(today(1), 9.5 * 60) - now) / MINUTE) });
  await button(page, '上午双打').click();
  await button(page, '开始').click();
  await answerAlert(page, '开始后不能再添加报名。', '开始');
  // One member was still waiting after the transfer; starting the play empties the queue.
  await expect(fact(page, '候补状态')).toContainText('0人候补');
  await expect(button(page, '添加报名')).toBeHidden();
  await button(page, `给${PEOPLE.rival.name}签到`).click();
  await expect(card(page, PEOPLE.rival.name)).toContainText('已到');
  await button(page, '全部签到').click();
  // Of the two enrolled, one was signed in singly just before, so a single member remains.
  await answerAlert(page, '把 1 位还没签到的报名会员登记为已到。', '全部签到');
  await expect(card(page, PEOPLE.newcomer.name)).toContainText('已到');
  await button(page, '结束').click();
  await answerAlert(page, '占用的场地随之释放', '结束');
  await expect(text(page, '已完成')).toBeVisible();
});

test('a play that is moved to another day is still found; when it is cancelled, members who joined meanwhile are refunded', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(detailOf(PLAY.empty, 6));
  // Failing the court request before the form opens brings up its error state. The route is lifted
  // before the button is pressed again, so that the retry can succeed.
  await page.route('**/api/spaces?*', (route) => route.abort());
  await button(page, '修改约球').click();
  await page.getByPlaceholder('请输入约球名称').fill('底线对拉加场');
  await expect(button(page, /^场地加载失败/)).toBeVisible();
  await page.unroute('**/api/spaces?*');
  await button(page, /^场地加载失败/).click();
  await expect(button(page, /^类型/)).toBeEnabled();
  // Moves the play from six days ahead to seven, which is the date checked after saving.
  await button(page, '后一天').click();
  await button(page, '确定').click();
  await answerAlert(page, '约球已修改', '好');
  await expect(text(page, '底线对拉加场')).toBeVisible();
  await expect(text(page, `${today(7)} 16:00-18:00`)).toBeVisible();

  await button(page, '取消约球计划').click();
  const cancelling = sheet(page, '确定取消该计划？');
  await button(cancelling, '确定').click();
  await expect(text(cancelling, '请输入备注')).toBeVisible();
  // The member joins while the cancelling sheet is already open on an empty play. The one refund
  // reported below must therefore come from the state at the time of cancelling.
  await takeStorePlace(backend, PEOPLE.newcomer, PLAY.empty);
  await cancelling.getByPlaceholder('请输入取消备注').fill(' 教练请假 ');
  await button(cancelling, '确定').click();
  await answerAlert(page, '约球已取消，1 笔退款待审核或处理中。', '好');
  await page.goto(detailOf(PLAY.empty, 7));
  // The whole text is compared, label and value together, so a leading space kept from the typed
  // remark would fail here.
  await expect(fact(page, '取消备注')).toHaveText('取消备注教练请假');
});

test('the desk ends a wait, gives a card its use back and refunds a payment', async ({ page, signIn }) => {
  const { first, second, cardHolder, online } = PLAYER;
  await signIn(PEOPLE.academic);
  await page.goto(detailOf(PLAY.queued, 2));
  await button(page, '候补列表').click();
  // An array demands exactly these articles in this order, so the second player stands ahead of
  // the first.
  await expect(page.getByRole('article')).toHaveText([new RegExp(second.name), new RegExp(first.name)]);
  await text(page, first.name).click();
  await button(page, '取消候补').click();
  await expect(text(page, '请输入备注')).toBeVisible();
  await page.getByPlaceholder('请输入备注').fill('电话说不来了');
  await button(page, '取消候补').click();
  await answerAlert(page, '将退出本次候补队列。', '取消候补');
  await expect(fact(page, '候补备注')).toContainText('电话说不来了');
  await back(page);
  await expect(text(page, '共 1 条')).toBeVisible();
  await back(page);

  await text(page, cardHolder.name).click();
  await expect(fact(page, '支付金额')).toContainText('会员卡抵扣 1 次');
  await button(page, '会员卡').click();
  await text(page, '约球记录').click();
  await expect(page.getByRole('article')).toHaveText([
    new RegExp(cardHolder.name),
    new RegExp(cardHolder.name),
  ]);
  // Two steps back, because the records were opened from the member card, which was opened from
  // the enrollment.
  await back(page);
  await back(page);
  await button(page, '取消订单（退回会员卡）').click();
  await answerAlert(page, '退回会员卡扣费', '确定取消');
  await expect(text(page, '已取消订单，会员卡扣费已退回。')).toBeVisible();
  await back(page);
  // The cancelled enrollment freed a place. The first player has left the queue, so it falls to
  // the second, who now has to pay.
  await expect(card(page, second.name)).toContainText('待支付');
  await text(page, second.name).click();
  await button(page, '支付').click();
  await button(page, '现金').click();
  await button(page, '立即支付').click();
  await answerAlert(page, '支付成功', '好');
  await expect(page.getByRole('group', { name: '日志', exact: true })).toContainText('登记线下收款');
  await back(page);

  await text(page, online.name).click();
  await button(page, '申请退款').click();
  await answerAlert(page, '按门店现有退款流程处理', '申请退款');
  await expect(text(page, /^已退款，¥128.00/)).toBeVisible();
  await expect(fact(page, '订单状态')).toContainText('已退款');
});
