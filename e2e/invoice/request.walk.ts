/*
 * Walks a member through asking for invoices: for one order, for two orders together, and from the
 * paid records. Every test starts signed in and fills the same form through the shared locators,
 * while `backend.pull` makes a request fail, loses its reply or lets the store decide. The steps
 * of a test build on each other, since each one needs the invoice state that the step before it
 * left.
 */
import type { Page } from '@playwright/test';

import { COURT_ORDER } from '../../backend/platform/booking/cast.ts';
import { KNOWN_COMPANY } from '../../backend/platform/invoice/cast.ts';
import { answerAlert, button, expect, PEOPLE, test, text } from '../testing/test.ts';

const APPLY = '/v1/platform/payment_record/invoice/apply';
const SUBMITTED = '开票申请已提交，请等待商家处理，无需重复申请。';

const title = (page: Page) => page.getByLabel('发票抬头');
const taxNo = (page: Page) => page.getByLabel('统一社会信用代码');
const submit = (page: Page) => button(page, '提交申请').click();

/** The list draws only the rows near the screen. */
async function scrollToOrder(page: Page, orderId: number) {
  const rows = page.getByRole('listitem');
  // Order 12 is looked for as `0012`, anywhere in the row's text.
  const row = rows.filter({ hasText: `00${orderId}` });
  // A try scrolls to the wanted row or, while that is not drawn, to the last drawn one, which
  // brings further rows in. The short timeouts end a failed try soon, so that `toPass` can start
  // the next.
  await expect(async () => {
    await ((await row.count()) ? row : rows.last()).scrollIntoViewIfNeeded({ timeout: 2000 });
    await expect(row).toBeInViewport({ timeout: 500 });
  }).toPass();
  return row;
}

async function submitAsPerson(page: Page) {
  await text(page, '个人 / 非企业').click();
  await title(page).fill(PEOPLE.regular.name);
  await submit(page);
}

test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('an order’s invoice is refused until the form is right, then rejected, filed again and issued', async ({
  page,
  backend,
}) => {
  await page.goto('/orders');
  await text(page, '已支付').first().click();
  await button(await scrollToOrder(page, COURT_ORDER.played), '开发票').click();

  await submit(page);
  await answerAlert(page, '请填写发票抬头');
  await title(page).fill('北京远山文化传播有限公司');
  await text(page, '个人 / 非企业').click();
  await expect(text(page, /这个抬头看起来是企业/)).toBeVisible();
  await text(page, '企业 / 单位').click();
  await taxNo(page).fill('91110105MA01K7XW21');
  await submit(page);
  await answerAlert(page, '纳税人识别号校验未通过');

  // The code is typed in lower case and must be accepted all the same.
  await taxNo(page).fill(KNOWN_COMPANY.taxNo.toLowerCase());
  // `times: 1` uses the failure up on the first submit, so the second sends the same form and
  // succeeds.
  await backend.pull('route-fails', { path: APPLY, message: '商家暂未开通开票', times: 1 });
  await submit(page);
  await answerAlert(page, '商家暂未开通开票');
  await submit(page);
  await expect(text(page, SUBMITTED)).toBeVisible();
  // The title typed above differs from the one known for this tax number. That brings a warning
  // but does not hold the request back; with the known title, further down, the warning is gone.
  await expect(text(page, /与以往开票记录不一致/)).toBeVisible();

  const paymentId = new URL(page.url()).searchParams.get('paymentId');
  await backend.pull('store-decides-invoice', { paymentId, issued: false });
  await button(page, '刷新状态').click();
  await title(page).fill(KNOWN_COMPANY.title);
  await submit(page);
  await expect(text(page, SUBMITTED)).toBeVisible();
  await expect(text(page, /与以往开票记录不一致/)).toBeHidden();

  await backend.pull('store-decides-invoice', { paymentId, issued: true });
  await page.reload();
  await expect(text(page, '此支付单已申请开票，无需重复提交。')).toBeVisible();
});

test('completed orders share one invoice', async ({ page, backend }) => {
  await page.goto('/orders');
  await text(page, '已完成').first().click();
  await expect(text(page, /^勾选同一商户/)).toBeVisible();
  for (const orderId of [COURT_ORDER.played, COURT_ORDER.playedEarlier]) {
    await (await scrollToOrder(page, orderId)).getByRole('checkbox').click();
  }
  await expect(await scrollToOrder(page, COURT_ORDER.invoiced)).toContainText('已开票');
  await button(page, '合并开发票').click();

  await expect(text(page, '2 笔订单合开一张')).toBeVisible();
  await submitAsPerson(page);
  await expect(text(page, /2 笔订单的合并开票申请已提交/)).toBeVisible();
  await expect(button(page, '刷新状态')).toBeHidden();
  const order = await backend.callAs(PEOPLE.regular, `GET /v1/platform/order/${COURT_ORDER.played}`);
  // The message on the screen does not prove that the order was marked, so the order itself is
  // read from the backend.
  expect(order.invoice_status).toBe(1);
});

test('the paid records tell of their invoices, and of one whose answer was lost', async ({
  page,
  backend,
}) => {
  await page.goto('/invoice');
  await text(page, /^订场储值卡/).click();
  await answerAlert(page, /已开票\s*发票号码：\d{20}\s*开票日期：/);

  await text(page, /^订场次卡/).click();
  // Only the reply is lost. The request takes effect, which is why the same record says at the end
  // that its invoice is being issued.
  await backend.pull('reply-is-lost', { path: APPLY });
  await submitAsPerson(page);
  await answerAlert(page, '操作结果待确认', '查看申请开票');
  await expect(text(page, SUBMITTED)).toBeVisible();

  await button(page, '返回').click();
  await text(page, /^订场次卡/).click();
  await answerAlert(page, '的发票正在开具中，请耐心等待');
});
