/*
 * Walks through the points mall, from the goods through the cart, address and payment to the
 * record of redemptions. Most checks rest on the same start: the member has 4,450 points, and the
 * balance, stock and cart shown afterwards tell whether something was redeemed once, twice or not
 * at all. `putInCart` prepares a cart without the screens, and `backend.pull` or `page.route`
 * brings about lost replies, delays and failures that the app has to survive.
 */
import type { Page } from '@playwright/test';

import { GOODS, skuId } from '../../backend/platform/mall/cast.ts';
import { field } from '../session/steps.ts';
import type { Backend } from '../testing/Backend.ts';
import { answerAlert, button, expect, PEOPLE, sheet, STORE, TABLET, test, text } from '../testing/test.ts';

const SHOP = '/v1/platform/other/shop';
const SID = `sid=${STORE.chaoyang}`;

const card = (page: Page, name: string) => page.getByRole('group', { name }).first();

/**
 * Sends the request as the regular member, the one `beforeEach` signs in, so the goods turn up in
 * the cart that the page shows.
 */
const putInCart = (backend: Backend, goodsId: number, count = 1) =>
  backend.callAs(PEOPLE.regular, `POST ${SHOP}/cart/add`, {
    stadium_id: STORE.chaoyang,
    item_id: skuId(goodsId),
    count,
  });

test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('the ticked goods are sent to a new address, which is stored once', async ({ page, backend }) => {
  await putInCart(backend, GOODS.voucher);
  await page.goto('/mall');
  await expect(text(page, '我的积分 4,450')).toBeVisible();
  await button(page, /^比赛用网球.*库存47$/).click();
  // The double click must add one piece only, while the two clicks on the plus button below count
  // separately: 1 + 2 = 3 pieces at 300 points, hence the 900.
  await button(page, '加入购物车').dblclick();
  await answerAlert(page, '已加入购物车', '去购物车');
  // Goods arrive in the cart ticked, so this click takes the voucher out of the redemption. It is
  // the one piece left in the cart at the end.
  await page.getByRole('checkbox', { name: '体验券' }).click();
  await button(card(page, '比赛用网球'), '增加数量').dblclick();
  await expect(text(page, '900 积分')).toBeVisible();

  await button(page, '结算兑换').click();
  await text(page, '快递配送').click();
  await button(page, '确认结算').click();
  await button(sheet(page, '选择收货地址'), '新增收货地址').click();
  await field(page, '收货人').fill(' 林建国 ');
  await field(page, '手机号').fill('123');
  await page.getByRole('textbox', { name: '收货地址' }).fill('天津市和平区南京路 18 号');
  await button(page, '保存').click();
  await answerAlert(page, '请填写正确的手机号');
  await field(page, '手机号').fill('13912345678');
  await button(page, '保存').click();
  await button(page, /^林建国/).click();
  await button(page, '确认结算').click();
  await answerAlert(page, '兑换成功', '好的');
  await expect(text(page, '快递 · 林建国 13912345678 天津市和平区南京路 18 号')).toBeVisible();

  await button(page, '返回').click();
  // The three pieces have left the stock, 47 − 3 = 44, and 900 points the balance, 4,450 − 900 =
  // 3,550.
  await expect(text(page, '库存 44 · 实物商品')).toBeVisible();
  await button(page, '返回').click();
  await expect(text(page, '我的积分 3,550')).toBeVisible();
  await button(page, '购物车').click();
  await expect(text(page, '合计 1 件')).toBeVisible();
});

test('an edit reaches the chosen address, and never the URL', async ({ page }) => {
  await page.goto(`/mall/${GOODS.balls}?${SID}`);
  await button(page, '立即兑换').click();
  await text(page, '快递配送').click();
  await button(page, '选择收货地址').click();
  await button(page, /默认/).click();
  await button(sheet(page, '确认兑换'), /^林晓雨/).click();
  await button(page, '编辑地址').first().click();
  // The pattern ends right after the two ids, so a name, phone number or street added to the
  // address would fail it.
  await expect(page).toHaveURL(/address-edit\?sid=\d+&id=\d+$/);
  const editUrl = page.url();
  await field(page, '收货人').fill('林小雨');
  await button(page, '保存').click();
  await expect(button(sheet(page, '选择收货地址'), /^林小雨/)).toBeVisible();
  await button(sheet(page, '选择收货地址'), '关闭弹窗').click();
  // The new name has to reach both sheets: the list of addresses and the confirmation beneath it,
  // where this address was already chosen.
  await expect(button(sheet(page, '确认兑换'), /^林小雨/)).toBeVisible();

  // Opened from its URL alone, the form has nothing but the ids to go by and must load the saved
  // address.
  await page.goto(editUrl);
  await expect(field(page, '收货人')).toHaveValue('林小雨');
});

test('too few points leave the cart as it was, and goods that are not ticked stay in it', async ({
  page,
  backend,
}) => {
  await putInCart(backend, GOODS.voucher);
  // Five shirts at 900 points and a voucher at 200 make 4,700, which is more than the 4,450 the
  // member has.
  await putInCart(backend, GOODS.shirt, 5);
  await page.goto(`/mall/cart?${SID}`);
  await button(page, '结算兑换').click();
  await button(page, '确认结算').click();
  await answerAlert(page, /结算失败.*积分不足/);
  await button(page, '关闭弹窗').click();
  await expect(text(page, '4,700 积分').first()).toBeVisible();

  await page.getByRole('checkbox', { name: 'T 恤' }).click();
  // With the shirts unticked only the voucher is redeemed, and no confirmation sheet comes in
  // between this time.
  await button(page, '结算兑换').click();
  await answerAlert(page, '兑换成功', '好的');
  await expect(card(page, '体验券')).toContainText('已完成');

  await page.goto(`/mall/cart?${SID}`);
  await button(card(page, 'T 恤'), '移除').click();
  await answerAlert(page, '从购物车移除', '移除');
  await expect(text(page, '购物车是空的')).toBeVisible();
});

test('a redemption that brings no order to pay has been made, and empties the cart', async ({
  page,
  backend,
}) => {
  await putInCart(backend, GOODS.voucher);
  // The stub answers in place of the backend, which therefore redeems nothing and keeps the
  // voucher in its cart. The cart can end up empty only if the app clears it after such a reply.
  await page.route('**/shop/order/add', (route) =>
    route.fulfill({ json: { status: 0, data: { order_type: 2 } } }),
  );
  await page.goto(`/mall/cart?${SID}`);
  await button(page, '结算兑换').click();
  await answerAlert(page, '兑换成功', '好的');
  await expect(page).toHaveURL(/mall\/orders/);
  await page.goto(`/mall/cart?${SID}`);
  await expect(text(page, '购物车是空的')).toBeVisible();
});

test('goods whose first request got no answer are not put in the cart again unasked', async ({
  page,
  backend,
}) => {
  await backend.pull('reply-is-lost', { path: `${SHOP}/cart/add` });
  await page.goto(`/mall/${GOODS.shirt}?${SID}`);
  await button(page, '加入购物车').click();
  await answerAlert(page, '操作结果待确认没有收到答复，可能已经生效。请先到「购物车」查看结果', '知道了');
  await button(page, '加入购物车').click();
  // The second click gets a question instead of sending the request again, because the first may
  // have taken effect.
  await answerAlert(page, '上次的结果还没有确认', '查看购物车');
  // One shirt costs 900 points. The total shows that the unanswered request did count, and that
  // the second click added nothing.
  await expect(text(page, '900 积分').last()).toBeVisible();

  await page.goBack();
  await button(page, '立即兑换').click();
  await button(page, '确认兑换').click();
  await answerAlert(page, '兑换成功', '好的');
  await expect(card(page, 'T 恤')).toContainText('待发货');

  await backend.pull('store-delivers-redemption');
  await page.reload();
  await expect(card(page, 'T 恤')).toContainText('已完成');
});

test('goods are redeemed once, though the browser sends the request again when its connection breaks', async ({
  page,
  backend,
}) => {
  await page.goto(`/mall/${GOODS.shirt}?${SID}`);
  await button(page, '立即兑换').click();
  // Only the first attempt breaks, so the one the browser repeats by itself gets through. Both may
  // reach the backend, and the balance at the end, 4,450 − 900 = 3,550, proves a single
  // redemption.
  await backend.pull('connection-breaks', { path: `${SHOP}/order/add`, times: 1 });
  await button(page, '确认兑换').click();
  await answerAlert(page, '兑换成功', '好的');
  await expect(card(page, 'T 恤')).toContainText('待发货');
  await page.goto('/mall');
  await expect(text(page, '我的积分 3,550')).toBeVisible();
});

test('a member who leaves during a redemption is told of it, and stays on the new screen', async ({
  page,
  backend,
}) => {
  // The delay of two seconds leaves time to press the back button while the redemption is still
  // under way.
  await backend.pull('route-is-late', { path: `${SHOP}/order/add`, ms: 2000 });
  await page.goto(`/mall?${SID}`);
  await button(page, /体验券/).click();
  await button(page, '立即兑换').click();
  await answerAlert(page, '确认兑换', '确认兑换');
  await button(page, '返回').click();
  await answerAlert(page, '兑换成功', '好的');
  // The usual move to the redemption records must not happen here, as the member has already gone
  // back to the grid.
  await expect(button(page, /体验券/)).toBeVisible();
});

test('the points return to the open mall when the cash part is not paid in time', async ({
  page,
  backend,
}) => {
  await page.goto('/mall');
  await button(page, /^全碳素/).click();
  await button(page, '立即兑换').click();
  await button(page, '确认兑换').click();
  await expect(button(page, '确认支付')).toBeVisible();
  await page.goBack();
  // The points part is taken as soon as the order exists, before any cash is paid: 4,450 − 3,650 =
  // 800.
  await expect(text(page, '我的积分 3,650')).toBeVisible();
  await button(page, '购物车').click();
  await expect(page).toHaveURL(/cart/);
  // Eleven minutes take the unpaid order past its time. The mall was opened before that, so going
  // back to it must refresh the balance.
  await backend.pull('clock-moves', { minutes: 11 });
  await page.goBack();
  await expect(text(page, '我的积分 4,450')).toBeVisible();
});

test('a failed load is not shown as an empty list, and can be tried again', async ({ page, backend }) => {
  await putInCart(backend, GOODS.voucher);
  // Each case has the screen to open, the request to fail and a text that only a successful load
  // shows. `/score` comes twice because it depends on two requests, and either failure must be
  // noticed.
  const cases = [
    ['/mall', `${SHOP}/goods/list`, '比赛用网球'],
    [`/mall/${GOODS.balls}?${SID}`, `${SHOP}/goods/get`, '比赛用网球'],
    [`/mall/cart?${SID}`, `${SHOP}/cart/list`, '合计 1 件'],
    [`/mall/orders?${SID}`, `${SHOP}/order/list`, '待收货'],
    ['/score', '/v1/platform/member/info', '4,450'],
    ['/score', '/v1/platform/card/list_all', '4,450'],
  ] as const;
  for (const [address, path, shown] of cases) {
    await backend.pull('route-fails', { path });
    await page.goto(address);
    await expect(button(page, '重试')).toBeVisible();
    // The recovery has to come before the retry, and it also clears the failure for the next case.
    await backend.pull('routes-recover');
    await button(page, '重试').click();
    await expect(text(page, shown)).toBeVisible();
  }
});

test('a size that is sold out is refused', async ({ page }) => {
  await page.goto(`/mall/${GOODS.shirt}?${SID}`);
  await text(page, 'XL').click();
  await expect(text(page, '库存 0 · 实物商品')).toBeVisible();
  await button(page, '加入购物车').click();
  await answerAlert(page, /加入失败.*库存不足/);
  await button(page, '立即兑换').click();
  await button(page, '确认兑换').click();
  await answerAlert(page, /兑换失败.*库存不足/);
});

test('points plus cash are paid on the payment screen, for a pickup at another store', async ({ page }) => {
  await page.goto(`/mall/${GOODS.racket}?${SID}`);
  await text(page, '300g 标准').click();
  await expect(text(page, '1,000 积分 + ¥359.00')).toBeVisible();
  await button(page, '立即兑换').click();
  await expect(sheet(page, '确认兑换')).toContainText('300g 标准1,000 积分 + ¥359.00');
  await text(page, /望京店/).click();
  await button(page, '确认兑换').click();
  await page.getByRole('radio', { name: '微信支付' }).click();
  await button(page, '确认支付').click();
  await answerAlert(page, '359.00', '确认支付');
  await expect(page.getByRole('alertdialog')).toContainText('支付成功');

  await page.goto(`/mall?${SID}`);
  await button(page, '兑换记录').click();
  await expect(card(page, '网球拍')).toContainText(/待发货.*到店自提 · .*望京店/);
});

test('on a wide window goods open beside the grid, which follows a redemption', async ({ page }) => {
  await page.setViewportSize(TABLET);
  await page.goto('/mall');
  const pane = page.getByRole('region', { name: '详情' });
  await expect(text(pane, '比赛用网球')).toBeVisible();
  await button(page, /^发球机/).click();
  await expect(text(pane, /虚拟商品/)).toBeVisible();
  await button(pane, '立即兑换').click();
  await answerAlert(page, '用 200 积分 兑换「发球机 30 分钟体验券」？', '确认兑换');
  await answerAlert(page, '兑换成功', '好的');
  await expect(page).toHaveURL(/mall\/orders/);
  await page.goBack();
  // The voucher cost 200 points, and both the grid and the pane must follow without the mall being
  // opened anew.
  await expect(text(page, '我的积分 4,250')).toBeVisible();
  await expect(text(pane, '库存 198 · 虚拟商品')).toBeVisible();
});
