/*
 * Opens five screens while the request each depends on fails three times in different ways, and
 * presses the retry button until the real answer comes through. Between presses no screen may
 * claim that the record is missing, empty or zero.
 */
import type { Route } from '@playwright/test';

import { CARD } from '../../backend/platform/cards/cast.ts';
import { GOODS } from '../../backend/platform/mall/cast.ts';
import { orderCourt } from '../orders/courtOrder.ts';
import { button, expect, PEOPLE, STORE, test, text } from '../testing/test.ts';

const FAILURES = [
  { status: 200, body: '<h1>Sign in to this hotspot</h1>' },
  { json: { status: 0, data: null } },
  { json: { status: 1, msg: '系统繁忙' } },
];

test('a record that cannot be read is neither missing nor zero, and is read again', async ({
  page,
  backend,
  signIn,
}) => {
  test.slow();
  const order = await orderCourt(backend, PEOPLE.regular);
  await signIn(PEOPLE.regular);
  const screens = [
    [`/orders/${order.id}`, /\/v1\/platform\/order\/\d+/, '重试', order.no],
    [
      `/cards/${CARD.awaitingContract}?sid=${STORE.haidian}`,
      /\/v1\/platform\/card\/\d+/,
      '重试',
      /会员服务协议/,
    ],
    [`/mall/${GOODS.shirt}?sid=${STORE.chaoyang}`, /\/goods\/get/, '重试', '立即兑换'],
    [`/payment?orderId=${order.id}`, /\/v1\/payment\/info/, '重新加载', '选择支付方式'],
    ['/wallet', /\/v1\/payment\/balance$/, '重试', '收支明细'],
  ] as const;

  for (const [address, request, retry, content] of screens) {
    // A fresh copy for each screen, because the handler takes one failure off per request.
    // Requests one to three fail, and the fourth finds the list empty and goes through.
    const failures = [...FAILURES];
    await page.route(request, (route: Route) => {
      const failure = failures.shift();
      return failure ? route.fulfill(failure) : route.continue();
    });
    await page.goto(address);
    for (let left = FAILURES.length; left > 0; left--) {
      await expect(button(page, retry)).toBeVisible();
      await expect(text(page, /不存在|0\.00|暂无记录/)).toBeHidden();
      // Listening starts before the press so that a quick reply is not missed. Without the wait,
      // the next round could find the button of this one.
      const asked = page.waitForResponse(request);
      await button(page, retry).click();
      await asked;
    }
    await expect(text(page, content).first()).toBeVisible();
  }
});
