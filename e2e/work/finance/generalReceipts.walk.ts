/*
 * Walks receipts that belong to no card or booking form: made by hand at the desk, paid by a
 * scanned code, or paid by a fixed code. The desk is the test's own page, while a paying customer
 * gets a page of their own, opened from the address read out of the QR picture. Two walks break
 * the backend on purpose to check that a collected receipt is recognised instead of being charged
 * again. Each ends on the state that the detail or the list shows.
 */
import type { Page } from '@playwright/test';

import { RECEIPT, receiptNoOf } from '../../../backend/work/finance/general/cast.ts';
import { scanQrCode } from '../../testing/scanQrCode.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  sheet,
  TABLET,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { fact } from './steps.ts';

const LIST = '/work/store/finance-general';

/**
 * The row is found by its whole accessible name, with any receipt number after SK, because the
 * number of a new receipt is not known beforehand.
 */
const rowOf = (page: Page, title: string) => button(page, new RegExp(`^${title}，SK\\d+，查看详情$`));

/**
 * Opens the field whose button name starts with the label, then chooses in the last dialog of the
 * page, which is the topmost one when another is open beneath it.
 */
async function pick(page: Page, row: string, option: string) {
  await button(page, new RegExp(`^${row}`)).click();
  await text(page.getByRole('dialog').last(), option).click();
}

test('a receipt is made, left, collected although the reply is lost, and its refund asked for', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(LIST);
  await button(page, /^新增/).click();
  await button(page, /^创建收款/).click();
  await pick(page, '收款类别', '储物柜年租');
  // The category fixes the price, so the amount is filled in by the choice.
  await expect(textbox(page, '金额（元）* · 这个类别不允许改金额')).toHaveValue('600');
  await button(page, '确定').click();
  await expect(text(page, '请选择销售顾问')).toBeVisible();
  await pick(page, '销售顾问', PEOPLE.advisor.name);
  // Both presses of the double click must lead to a single receipt: the row below is matched
  // strictly, so two rows of this title would fail the walk.
  await button(page, '确定').dblclick();
  await button(page, '稍后收款').click();
  await answerAlert(page, '收款单已创建', '知道了');

  await expect(rowOf(page, '储物柜年租')).toContainText('等待确认');
  await rowOf(page, '储物柜年租').click();
  await button(page, '收款').click();
  await button(page, '现金').click();
  await button(page, '确认已收到 600.00 元').click();
  await answerAlert(page, '已登记收款 600.00 元');
  await expect(fact(page, '收款方式')).toContainText('现金');

  await button(page, '申请退款').click();
  await button(page, '提交退款申请').click();
  await answerAlert(page, '已提交退款申请');
  await expect(fact(page, '订单状态')).toContainText('成功（退款待审核）');
  // With a request already pending, a second one must not be offered.
  await expect(button(page, '申请退款')).toBeHidden();
});

test('a code that is closed as the customer pays does not lead to a second collection', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.academic);
  await page.goto(`${LIST}-detail?id=${RECEIPT.waiting}&no=${receiptNoOf(RECEIPT.waiting)}`);
  await button(page, '收款').click();
  await button(page, '微信支付').click();
  // From here until the routes recover, the desk's order requests fail, so it cannot learn of the
  // payment while the customer pays.
  await backend.pull('route-fails', { path: '/api/orders' });
  await button(page, '生成付款二维码').click();

  const customer = await browser.newPage();
  await customer.goto(await scanQrCode(page.getByRole('img', { name: '收款二维码' }).first()));
  await button(customer, '确认付款').click();
  await expect(text(customer, '已付款 ¥160.00')).toBeVisible();

  // The checks by the sheet get no answer until it is closed.
  await page.route('**/api/orders/*', async (route) => {
    await expect(sheet(page, '扫码收款')).toBeHidden();
    await route.continue();
  });
  // The routes recover after the handler above is in place; otherwise a check could be answered
  // while the code is still open and the closing would go untested.
  await backend.pull('routes-recover');
  await button(sheet(page, '扫码收款'), '关闭').click();
  await answerAlert(page, '客户已完成支付，无需重复收款。');
  await expect(sheet(page, '收款')).toBeHidden();
  await expect(fact(page, '订单状态')).toContainText('成功');
});

test('a receipt whose payment got no answer is still shown as collected', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`${LIST}-new`);
  await pick(page, '收款类别', '储物柜年租');
  await pick(page, '销售顾问', PEOPLE.advisor.name);
  await button(page, '确定').click();
  await button(page, '现金').click();
  // The desk gets no reply to its one POST, and the first look at the order afterwards fails as
  // well, so the result is open at first. The two alerts below follow that path: first uncertain,
  // then known to be paid.
  await backend.pull('reply-is-lost', { path: '/api/finance/general-receipts', method: 'POST', times: 1 });
  const trouble = { status: 500, message: '服务器开小差了', times: 1 };
  await backend.pull('route-fails', { path: '/api/orders', method: 'GET', ...trouble });
  await button(page, '确认已收到 600.00 元').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await answerAlert(page, '客户已完成支付，无需重复收款。');
  await expect(rowOf(page, '储物柜年租')).toContainText('成功');
});

test('what a customer pays by the fixed code appears in the list', async ({ page, browser, signIn }) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.academic);
  await page.goto(LIST);
  await button(page, /^新增/).click();
  await button(page, /^生成固定码/).click();
  await pick(page, '收款类别', '饮料小食');
  await button(page, '生成二维码').click();

  const customer = await browser.newPage();
  await customer.goto(await scanQrCode(page.getByRole('img', { name: '固定收款二维码' }).first()));
  // One amount in three forms: 18.5 typed, ¥18.50 confirmed to the customer, and 18.50元 in the
  // desk's list.
  await textbox(customer, '金额（元）').fill('18.5');
  await button(customer, '确认付款').click();
  await expect(text(customer, '已付款 ¥18.50')).toBeVisible();

  await page.reload();
  await expect(rowOf(page, '饮料小食')).toContainText('金额：18.50元');
});
