import type { Page } from '@playwright/test';

import type { Person } from '../../backend/core/cast.ts';
import type { Backend } from '../testing/Backend.ts';
import { answerAlert, button } from '../testing/test.ts';

export async function payByWechat(page: Page) {
  await button(page, '确认支付').click();
  await answerAlert(page, '微信支付', '确认支付');
  await answerAlert(page, '订单已支付完成', '查看订单');
}

/** Somebody joins a member's play from another phone, and pays. Answers the order. */
export async function takePlace(backend: Backend, person: Person, playId: number): Promise<number> {
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    person,
    `POST /v1/platform/user_group_play/${playId}/join`,
    {},
  );
  await backend.pull('customer-pays', { orderId: order.platform_order_id });
  return order.platform_order_id;
}

/** Somebody takes a place in a store's play from another phone, and pays. */
export async function takeStorePlace(backend: Backend, person: Person, playId: number): Promise<void> {
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    person,
    'POST /v1/platform/group_play/book',
    { play_id: playId },
  );
  await backend.pull('customer-pays', { orderId: order.platform_order_id });
}
