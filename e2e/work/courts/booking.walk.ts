/*
 * Books courts on the store's grid and follows the money: by card, in cash, on arrival and through
 * a payment link, with refunds and cancellations. Each test signs in, opens the grid on a day
 * counted from today, picks slots for a member and confirms, then reads the outcome from the grid
 * or the order and, in some tests, from the member's own phone. A weekly batch makes one order per
 * day, and these are paid together or one after the other. Customer and colleagues act in between,
 * so the desk often has to cope with a page that is out of date.
 */
import { today } from '../../../backend/core/clock.ts';
import { bookCourt } from '../../booking/bookCourt.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  radio,
  sheet,
  STORE,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { block, openGrid, repeatWeekly, startBooking } from './steps.ts';

const member = PEOPLE.rival;

test('a court is booked for a member off their card, changed, and refunded through store and finance', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  test.slow();
  const phone = await phoneOf(browser, backend, member);
  // The same day as `openGrid(page, 2)`. It is a function because the phone loads the page anew
  // after each change.
  const lookAtCourts = () => phone.goto(`/venue/book?id=${STORE.chaoyang}&dateIndex=2`);

  await signIn(PEOPLE.academic);
  await openGrid(page, 2);
  await startBooking(page, member, '1号场 19:00');
  await textbox(page, '订单备注').fill('自带球拍');
  // The second click of an impatient hand must not disturb the payment that follows.
  await button(page, '确定').dblclick();
  await button(page, '会员卡').click();
  await button(page, '立即支付').click();
  await answerAlert(page, '订场储值卡', '确认扣卡');
  await answerAlert(page, /成功/, '好');
  await lookAtCourts();
  await expect(button(phone, /^我的预订/)).toHaveAccessibleName('我的预订 1号场 19:00');

  await block(page, '1号场 19:00').click();
  const detail = sheet(page, '场地预定详情');
  await expect(fact(detail, '收款方式')).toContainText('会员卡 · 订场储值卡');
  await expect(fact(detail, '订单备注')).toContainText('自带球拍');
  await button(detail, '更换场地 / 时段').click();
  const change = sheet(page, '更换场地时段');
  await button(change, /^2号场 20:00–/).click();
  await textbox(page, '换场备注').fill('客户晚到');
  // The reply gets lost, so the page can't tell whether the change went through. After the dialog
  // is closed, the detail has to show the real state, which is the move to the new court and hour.
  await backend.pull('reply-is-lost', { path: '/api/spaces/orders/', method: 'POST', times: 1 });
  await button(change, '确认换场（1/1）').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(change, '关闭弹窗').click();
  await expect(detail).toContainText(
    `${today(2)} 1号场 19:00-20:00 → ${today(2)} 2号场 20:00-21:00 · 备注：客户晚到`,
  );
  await lookAtCourts();
  await expect(button(phone, /^我的预订/)).toHaveAccessibleName('我的预订 2号场 20:00');

  // Needed twice, as the first request is withdrawn. At the end the button must be gone, so that a
  // second request can't be filed while one is pending.
  async function askForRefund() {
    await button(detail, '申请退款取消').click();
    await button(detail, '下雨 / 天气原因停场').click();
    await button(detail, '申请退款 ¥180.00 并取消订场').click();
    await answerAlert(page, '退款申请已提交');
    await expect(detail).toContainText('退款申请中 ¥180.00');
    await expect(button(detail, /^申请退款/)).toBeHidden();
  }
  await askForRefund();
  await button(detail, '取消退款申请').click();
  await answerAlert(page, '可能是会员自己提交的申请', '取消申请');
  await answerAlert(page, '订单仍是已支付，场地保留。');
  await askForRefund();

  // In the order of approval: the store passes the request first, and finance then pays it back.
  // Each has a button of its own to press.
  for (const [reviewer, verdict] of [
    [PEOPLE.manager, '门店通过'],
    [PEOPLE.finance, '通过并退款'],
  ] as const) {
    const office = await phoneOf(browser, backend, reviewer);
    await office.goto('/work/approvals/refunds');
    // The space after the name keeps a longer name with the same beginning from matching.
    const request = office.getByRole('group', { name: new RegExp(`^${member.name} `) });
    await expect(request).toContainText('通过后退回会员卡「订场储值卡」¥180.00，不退现金');
    await button(request, verdict).click();
    await button(office, '确认通过').click();
    await expect(office.getByRole('dialog')).toBeHidden();
    await office.close();
  }

  await button(detail, '关闭弹窗').click();
  // A price in place of a booking means that the slot is free again.
  await expect(block(page, '2号场 20:00')).toHaveText('180.00元');
  await phone.goto('/notifications?category=system');
  await expect(text(phone, /所扣额度已退回会员卡/)).toBeVisible();
  await expect(text(phone, /退款申请已由门店取消/)).toBeVisible();
  await lookAtCourts();
  await expect(button(phone, /^2号场 20:00 ¥/)).toBeEnabled();
  await phone.close();
});

test('a slot that a member takes first is refused, and then waits for their payment', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.academic);
  await openGrid(page, 1);
  await startBooking(page, member, '1号场 10:00', '1号场 11:00');
  // Booked after the desk has chosen its slots, so the desk's page still takes them for free and
  // learns otherwise on confirming.
  await bookCourt(backend, PEOPLE.newcomer);
  await button(page, '确定').click();
  await answerAlert(page, /预定失败.*1号场 10:00-11:00 已被预订/);
  await expect(button(page, '选择会员')).toContainText(member.name);

  await button(page, '返回').click();
  await expect(block(page, '1号场 10:00')).toContainText(PEOPLE.newcomer.name);
  // Only 10:00 was taken, but the refusal covers the whole booking, so 11:00 must not stay chosen
  // either.
  await expect(block(page, '1号场 11:00')).toHaveAttribute('aria-pressed', 'false');
  await block(page, '1号场 10:00').click();
  await expect(page.getByRole('alertdialog')).toContainText(`${PEOPLE.newcomer.name} · 待支付 ¥`);
  // A click beside the alert closes it but may come too early, so it is repeated until the alert
  // is gone. The limit of 300 ms keeps a failed try short.
  await expect(async () => {
    await page.mouse.click(5, 5);
    await expect(page.getByRole('alertdialog')).toBeHidden({ timeout: 300 });
  }).toPass();
  await block(page, '1号场 10:00').click();
  await answerAlert(page, '待付款订单', '取消订单');
  await expect(block(page, '1号场 10:00')).toHaveText(/^\d+\.00元$/);
});

test('a weekly batch is booked and paid at once', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.configured);
  // The rights arrive last, but no tap on the grid may get lost because of that.
  await backend.pull('route-is-late', { path: '/api/rbac/my-access', ms: 2000 });
  await openGrid(page, 1);
  await startBooking(page, member, '1号场 19:00', '1号场 20:00');
  await expect(page.getByRole('switch', { name: '到店支付' })).toBeHidden();
  await repeatWeekly(page, 1, 3);
  // 3 days of 2 slots make 6, at 180 yuan each 1,080. When the member gives up one day, 2 orders
  // of 360 are left, which is the 720 confirmed below.
  await expect(text(page, '共 3 天 6 个时段 · 应收 ¥1,080.00')).toBeVisible();
  await button(page, '确定').click();

  await expect(text(page, '合并收款 · 共 3 笔')).toBeVisible();
  await button(page, '会员卡').click();
  // A colleague stops the card, and the next reload no longer has it.
  await page.route(/\/orders\/\d+\/cards$/, (route) => route.fulfill({ json: { ok: true, data: [] } }));
  await button(page, '刷新').last().click();
  await expect(radio(page, '订场储值卡')).toBeHidden();
  await button(page, '立即支付').click();
  await answerAlert(page, '请选择支付会员卡');
  await button(page, '现金').click();
  // The batch starts tomorrow, so its third day is 1 + 2 * 7 = 15 days from today.
  await expect(fact(page, today(15))).toBeVisible();
  // The member gives up one of the days, which this screen still shows.
  const { list } = await backend.callAs<{ list: { platform_order_id: number }[] }>(
    member,
    'GET /v1/platform/order/list?status=1',
  );
  await backend.callAs(member, 'POST /v1/platform/order/cancel', { order_id: list[1]?.platform_order_id });
  await button(page, '立即支付').click();
  await answerAlert(page, '2 笔订单的款项，合计 ¥720.00', '确认收款');
  await answerAlert(page, /成功/, '好');
  // Both hours of the day belong to one order and form a single block, found by its first hour.
  await expect(block(page, '1号场 19:00')).toHaveAccessibleName(/^1号场 19:00-21:00 周子航，支付：现金/);

  await page.goto('/work/store/space-orders');
  await textbox(page, '会员姓名 / 手机号 / 订单号').fill(member.phone);
  await button(page, '搜索').click();
  const rows = page.getByRole('article', { name: /的订场，查看详情$/ });
  await expect(rows).toHaveCount(2);
  await rows.first().click();
  await expect(fact(page, '支付金额')).toContainText('¥360.00 · 待核对');
  await expect(text(page, '批量定场')).toBeVisible();
  await expect(text(page, '当前工作端没有取消 / 退款权限，请联系店长处理')).toBeVisible();
});

test('of a weekly batch the customer pays one order by its link, and desk and customer go on to the others', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  test.slow();
  await signIn(PEOPLE.academic);
  await openGrid(page, 1);
  await startBooking(page, member, '1号场 19:00');
  await repeatWeekly(page, 1, 4);
  await button(page, '确定').click();
  // Turns joint payment off, since the link pays for a single order. The text therefore asks for
  // 180 yuan, though it also names the 4 open orders and their 720.
  await page.getByRole('switch', { name: '合并收款' }).click();
  await button(page, '转发给客户付款').click();
  await expect(textbox(page, '邀约文案')).toHaveValue(
    /应付：¥180\.00\n.*待付 4 笔 · 合计 ¥720\.00.*\n请点击链接确认并完成支付。$/,
  );
  await button(page, '微信消息').click();
  await expect(textbox(page, '邀约文案')).toHaveValue(/^你好呀.*，¥180\.00。.*\n链接只付这一笔.*待付 4 笔/);

  const phone = await phoneOf(browser, backend, member);
  await phone.goto(await text(page, /\/share\/page\/order\/\d+$/).innerText());
  await phone.getByRole('link', { name: '在网页中查看' }).click();
  await button(phone, /^去支付/).click();
  await button(phone, '确认支付').click();
  await answerAlert(phone, '支付成功', '查看订单');
  await tab(phone, '待支付').click();
  // One of the 4 orders is paid. The desk has to arrive at the same 3 after its refresh, with 3 *
  // 180 = 540 yuan to collect.
  await expect(button(phone, '去支付')).toHaveCount(3);

  await button(sheet(page, '转发邀约'), '关闭弹窗').click();
  await button(page, '刷新').last().click();
  await expect(text(page, '同批待支付 3 笔 · 合计 ¥540.00')).toBeVisible();
  await button(page, '收下一笔').click();
  // The customer has paid for day 1, so the next order is the one a week later.
  await expect(fact(page, '预定日期')).toContainText(today(8));
  await button(page, '到店支付').click();
  await button(page, '确定，到店支付').click();
  await answerAlert(page, '先占住场地', '确定');
  await answerAlert(page, '占场成功', '好');

  // Day 8 is only held for payment on arrival and keeps counting as unpaid. After day 15 is paid,
  // days 8 and 22 are left with 360 yuan; after day 22 it is day 8 alone, with 180, and the last
  // press leads back to it.
  for (const [daysAhead, rest] of [
    [15, '同批待支付 2 笔 · 合计 ¥360.00'],
    [22, '同批待支付 1 笔 · 合计 ¥180.00'],
  ] as const) {
    await expect(fact(page, '预定日期')).toContainText(today(daysAhead));
    await button(page, '现金').click();
    await button(page, '立即支付').click();
    await answerAlert(page, '已登记线下收款 ¥180.00', '好');
    await expect(text(page, rest)).toBeVisible();
    await button(page, '收下一笔').click();
  }
  await expect(fact(page, '订单状态')).toContainText('待支付 · 到店支付');

  await phone.reload();
  await button(phone, '去支付').click();
  await button(phone, '确认支付').click();
  await answerAlert(phone, '支付成功', '查看订单');
  await tab(phone, '待支付').click();
  await expect(text(phone, '暂无订单')).toBeVisible();

  await button(page, '刷新').last().click();
  await button(page, '返回').last().click();
  // The customer has paid the last order too, so going back must leave the payment page and not
  // bring up another order.
  await expect(page).not.toHaveURL(/order-pay/);
});

test("a weekly batch is taken off the member's card, and past hours are recorded afterwards", async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.academic);
  await openGrid(page, 1);
  await startBooking(page, PEOPLE.regular, '2号场 20:00');
  await repeatWeekly(page, 1, 3);
  await button(page, '会员卡扣费').click();
  await expect(text(page, '共 3 天 3 个时段 · 扣卡 ¥540.00')).toBeVisible();
  await button(page, '确定').click();
  await answerAlert(page, '已扣卡，共 3 天 3 个时段', '好');
  await expect(block(page, '2号场 20:00')).toHaveAccessibleName(/支付：会员卡/);

  await openGrid(page, -1);
  // A name that ends in a price belongs to a slot without a booking. Which one comes first depends
  // on the data, so its place is read from the page.
  const passed = button(page, /^\S+ \S+ [\d.]+元$/).first();
  // Cuts `2号场 20:00-21:00 180.00元` down to `2号场 20:00`, the form that `block` takes. It has to be
  // read now, because `passed` is looked up anew on each use and would find another slot once this
  // one is booked.
  const place = (await passed.getAttribute('aria-label'))?.split('-')[0] ?? '';
  await passed.click();
  await expect(text(page, /^已选 1 段（含补录 1）/)).toBeVisible();
  // Hours that have passed can be recorded, but neither taught nor locked.
  await expect(button(page, /^(开课|锁定选中)$/)).toHaveCount(0);
  // No slot is named, as the one pressed above is already chosen on the grid.
  await startBooking(page, member);
  await button(page, '确定').click();
  await button(page, '现金').click();
  await button(page, '立即支付').click();
  await answerAlert(page, '已登记线下收款', '好');
  await expect(block(page, place)).toHaveAccessibleName(/周子航，支付：现金/);
});

test('a court is held for payment on arrival, and cancelled with a remark', async ({ page, signIn }) => {
  await signIn(PEOPLE.academic);
  await openGrid(page, 1);
  await startBooking(page, member, '2号场 19:00');
  await page.getByRole('switch', { name: '到店支付' }).click();
  await button(page, '确定').click();
  await answerAlert(page, '占场成功到店应收 ¥180.00', '好');
  await expect(block(page, '2号场 19:00')).toContainText(member.name);
  await block(page, '2号场 19:00').click();
  await answerAlert(page, '待付款订单', '查看详情');
  // The court is kept until a quarter of an hour after the booked start at 19:00.
  await expect(text(page, /^到店支付，场地保留至 .* 19:15$/)).toBeVisible();

  await button(page, '取消订单').click();
  // Pressed without a remark first, as the cancellation must not go through without one.
  await button(page, '确定').click();
  await answerAlert(page, '请输入备注');
  await textbox(page, '取消备注').fill('客户来电取消');
  await button(page, '确定').click();
  await answerAlert(page, '取消成功');
  await expect(fact(page, '取消备注')).toContainText('客户来电取消');
});
