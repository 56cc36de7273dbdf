/*
 * Shared steps for the checkout walks: the address of an order's payment page, the order's status
 * as the member gets it, and the way to a payment code on the desk.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../../testing/Backend.ts';
import { button, expect, PEOPLE, sheet } from '../../testing/test.ts';

export const orderPay = (kind: string, orderId: number) =>
  `/work/sales/order-pay?kind=${kind}&orderId=${orderId}`;

/** The order's status as the member's own phone shows it. */
export async function statusForMember(backend: Backend, orderId: number) {
  const reply = await backend.callAs(PEOPLE.regular, `GET /v1/payment/info?platform_order_id=${orderId}`);
  // A state other than 1, 3 or 4 gives `undefined`, which fails a comparison instead of passing
  // for a known status.
  return { 1: 'unpaid', 3: 'paid', 4: 'closed' }[Number(reply.payment_state)];
}

export async function showCode(page: Page, channel: string) {
  await button(page, '联合支付').click();
  // Checked before the click, because Playwright scrolls a button into view when it clicks and
  // would hide that staff had to search for it.
  await expect(button(page, channel), 'staff see what they have to choose next').toBeInViewport();
  await button(page, channel).click();
  await button(page, '生成收款码').click();
  const code = sheet(page, '扫码收款').getByRole('img', { name: '收款二维码' }).first();
  await expect(code).toBeVisible();
  return code;
}
