/*
 * Covers the member's cards: activating one, following its balance, and switching between cards
 * beside the list. It also checks the related lists when they are full, empty or failing. Changes
 * and faults are made through the backend while the page is open, so the tests show whether the
 * screens catch up by themselves. Two tests use the tablet size, where the list and the chosen
 * card stand side by side.
 */
import { CARD } from '../../backend/platform/cards/cast.ts';
import { orderCourt, yuan } from '../orders/courtOrder.ts';
import { answerAlert, button, expect, PEOPLE, STORE, TABLET, test, text } from '../testing/test.ts';

test('a training card is activated in the pane after one refusal, and the list shows it', async ({
  page,
  signIn,
  backend,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.regular);
  await page.goto('/cards');
  await page.getByRole('tab', { name: '历史卡' }).click();
  await expect(button(page, /夜场体验月卡/)).toContainText('已过期');
  await page.getByRole('tab', { name: /^可用/ }).click();
  await button(page, /网球精品课时卡/).click();
  await expect(text(page, '开卡后将在此显示消费记录')).toBeVisible();

  // Refuses the first activation only. The same steps then run a second time and must succeed.
  await backend.pull('route-fails', {
    path: '/v1/platform/card/open',
    message: '门店盘点中',
    status: 400,
    times: 1,
  });
  const activate = async () => {
    await button(page, '激活开卡').click();
    await answerAlert(page, /有效期将从今天开始计算.*首次使用/, '激活开卡');
  };
  await activate();
  await answerAlert(page, /激活失败.*门店盘点中/);
  await activate();
  await expect(text(page, '暂无消费记录')).toBeVisible();
  await expect(button(page, '激活开卡')).toBeHidden();

  // The list beside the pane must show the new validity without a reload.
  await expect(button(page, /网球精品课时卡/)).toContainText('有效期至');
});

test('back on a card, its balance and uses follow a payment and its refund', async ({
  page,
  signIn,
  backend,
}) => {
  const member = PEOPLE.rival;
  const address = `${CARD.rival}?stadium_id=${STORE.chaoyang}`;
  // The balance is read rather than written down, so the later sums hold whatever the card starts
  // with.
  const { surplus_worth: balance } = await backend.callAs<{ surplus_worth: number }>(
    member,
    `GET /v1/platform/card/${address}`,
  );
  const order = await orderCourt(backend, member);
  const usage = text(page, `-${yuan(order.cents)}`);
  // Leaves the card inside the app, changes the order through the backend and goes back. The card
  // page is never reloaded, so it has to fetch its figures anew on return.
  async function whileAway(route: string, body: object) {
    await button(page, '去预约使用').click();
    await expect(page).toHaveURL(/venue/);
    await backend.callAs(member, route, body);
    await page.goBack();
  }
  await signIn(member);
  await page.goto(`/cards/${CARD.rival}?sid=${STORE.chaoyang}`);
  await expect(text(page, yuan(balance)).first()).toBeVisible();

  await whileAway('POST /v1/payment/pay', {
    platform_order_id: order.id,
    payment_method: 'card',
    card_id: CARD.rival,
  });
  await expect(text(page, yuan(balance - order.cents)).first()).toBeVisible();
  await expect(usage.first()).toBeVisible();
  // Earlier uses may have cost the same amount, so the count is taken after the payment. The
  // refund must then remove exactly one: if there were 3, 2 remain.
  const uses = await usage.count();

  await whileAway('POST /v1/platform/order/cancel', { order_id: order.id });
  await expect(text(page, yuan(balance)).first()).toBeVisible();
  await expect(usage).toHaveCount(uses - 1);
});

test("beside the list, a late reply for one card never shows under another's", async ({
  page,
  signIn,
  backend,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.regular);
  const extensions = '/v1/platform/other/card_paid_extension';
  // Only the first request is slow, and that is the one for the card that the pane opens with. The
  // next card's request is answered at once and overtakes it.
  await backend.pull('route-is-late', { path: extensions, ms: 2000, times: 1 });
  // Set up before the page is opened, because the request leaves during loading.
  const asked = page.waitForRequest((request) => request.url().includes(extensions));
  await page.goto('/cards');
  const pane = page.getByRole('region', { name: '详情' });
  await expect(text(pane, '订场储值卡')).toBeVisible();
  const late = await asked;

  await button(page, /网球课时卡/).click();
  // Waits until the late reply has arrived in full. Without this, the check that its text is
  // hidden would pass before there was anything to show.
  await (await late.response())?.finished();
  await expect(text(pane, '免费延期 · 场馆检修补偿')).toBeVisible();
  await expect(text(pane, '扣储值')).toBeHidden();
});

test('cards, extensions, privileges and check-in show their content to a card holder, and are empty for others', async ({
  page,
  signIn,
}) => {
  // Each row holds an address, a text for the card holder and the text for somebody who has
  // nothing. `as const` keeps the rows as tuples, so both loops can take them apart by position.
  const screens = [
    ['/cards', '订场储值卡', '暂无可用的会员卡'],
    ['/cards/extensions', '延期 60 天 · 额外支付 · ¥200.00', '暂无续期记录'],
    ['/member/privilege', '· 享 8.5 折', '暂无会员权益'],
    ['/checkin/member', '晨光网球中心（中关村店）', '暂无可用门店'],
  ] as const;
  await signIn(PEOPLE.regular);
  for (const [address, full] of screens) {
    await page.goto(address);
    await expect(text(page, full)).toBeVisible();
  }
  await signIn(PEOPLE.newcomer);
  for (const [address, , empty] of screens) {
    await page.goto(address);
    await expect(text(page, empty)).toBeVisible();
  }
});

test('lists that cover several stores do not show a failure as an empty list', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.regular);
  for (const [address, path] of [
    ['/cards/extensions', '/v1/platform/other/card_paid_extension'],
    ['/member/privilege', '/v1/platform/privilege'],
    ['/invoice', '/v1/platform/payment_record'],
  ] as const) {
    // The fault is set before the screen opens, so its very first load fails. The message has to
    // appear, since an empty list would tell the member that she owns nothing.
    await backend.pull('route-fails', { path, message: '系统维护中' });
    await page.goto(address);
    await expect(text(page, '系统维护中')).toBeVisible();
  }
});
