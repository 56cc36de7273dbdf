/*
 * Walks the review of payments that finance has to find in the bank: confirming one, rejecting
 * another, and being refused the review. The list, the detail and the review sheet are checked
 * against one another, and a second phone shows what the customer or another desk sees meanwhile.
 * The counts of waiting payments are read from the page before a change and compared after it. The
 * last walk narrows the list by a search and a filter.
 */
import type { Page } from '@playwright/test';

import { avatarPicture, pictureFile } from '../../../backend/core/pictures.ts';
import { CUSTOMER, PAYMENT } from '../../../backend/work/finance/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, sheet, TABLET, test, text } from '../../testing/test.ts';
import { fact, numberIn, phoneOf, recordRow } from './steps.ts';

const detailOf = (id: number) => `/work/store/finance-payment-detail?id=${id}`;
const review = (page: Page) => sheet(page, '收款详情与核对');
/**
 * The ending of the accessible name picks out the record rows among the other buttons.
 */
const rows = (page: Page) => page.getByRole('button', { name: /，查看详情$/ });

/**
 * The number stands in three places, the filter button, the total line and the rows themselves,
 * and all three must agree. The rows are counted as rendered, so the waiting payments must fit on
 * what the list has loaded.
 */
async function expectWaiting(page: Page, count: number) {
  await expect(button(page, new RegExp(`^待确认 ${count} 笔`))).toBeVisible();
  await expect(text(page, `全部日期 · 共 ${count} 笔`)).toBeVisible();
  await expect(rows(page)).toHaveCount(count);
}

test('finance confirms a transfer and the card opens', async ({ page, browser, backend, signIn }) => {
  // The customer's phone is opened before the review, to see the card still waiting for finance.
  const phone = await phoneOf(browser, backend, CUSTOMER.transferring);
  await phone.goto('/cards');
  await expect(button(phone, /网球课时卡/)).toContainText('待财务核验');

  await signIn(PEOPLE.finance);
  await page.goto('/work/hq/payments?reviewStatus=1');
  await expect(recordRow(page, PAYMENT.transfer)).toContainText('139****0457');
  // The count is read instead of written down, so the walk does not depend on how many payments
  // the backend starts with.
  const waiting = await numberIn(text(page, /^待确认 \d+ 笔/));
  await expectWaiting(page, waiting);

  await recordRow(page, PAYMENT.transfer).click();
  await button(page, '确认收款').click();
  await button(review(page), '原始收款凭证').click();
  await button(review(page), '查看原始凭证 1').click();
  await button(page, '关闭凭证').click();
  await pickFiles(button(review(page), '添加凭证图片'), pictureFile(avatarPicture(1)));
  await expect(button(review(page), '移除')).toBeVisible();

  // Three decimals are refused before anything is confirmed, and the sheet stays open for the
  // corrected amount.
  await review(page).getByLabel('实收金额（元）').fill('4000.005');
  await button(review(page), '确认实际到账').click();
  await expect(review(page).getByRole('alert')).toHaveText('金额最多保留两位小数');
  await review(page).getByLabel('实收金额（元）').fill('4000');
  // A double click must confirm once: the change from 4,080.00 to 4,000.00 is expected in a single
  // line below, and the customer gets a single notice.
  await button(review(page), '确认实际到账').dblclick();

  await expect(fact(page, '审核状态')).toContainText('已审核');
  await expect(text(page, '实收金额：4,080.00 元 → 4,000.00 元')).toHaveCount(1);
  await expect(button(page, '确认收款')).toBeHidden();
  await button(page, '返回').click();
  // One payment has left the queue, for example 7 before and 6 now.
  await expectWaiting(page, waiting - 1);

  await phone.reload();
  await expect(button(phone, /网球课时卡/)).toBeVisible();
  // The line above waits for the card to be there, since a negative check alone could pass too
  // early or on the wrong state.
  await expect(button(phone, /网球课时卡/)).not.toContainText(/待财务核验|未激活/);
  await phone.goto('/notifications?category=system');
  await expect(text(phone, '购卡成功')).toHaveCount(1);
  await phone.close();
});

test('a payment that never came is rejected, and a second desk comes too late', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // The manager's phone opens the review while the payment is still waiting and keeps it open, so
  // its later press acts on an outdated sheet.
  const other = await phoneOf(browser, backend, PEOPLE.manager);
  await other.goto(detailOf(PAYMENT.neverCame));
  await button(other, '确认收款').click();
  await expect(button(review(other), '确认实际到账')).toBeVisible();

  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.finance);
  await page.goto(detailOf(PAYMENT.neverCame));
  await button(page, '确认收款').click();
  await button(review(page), '驳回').click();
  // A rejection needs a reason: without a remark it stops at this alert, and with one it still
  // asks for confirmation.
  await answerAlert(page, '请在备注里写驳回原因');
  await review(page).getByLabel('确认备注（驳回时写原因）').fill('银行没有这笔到账');
  await button(review(page), '驳回').click();
  await answerAlert(page, '驳回这笔收款？', '驳回');
  await expect(fact(page, '审核状态')).toContainText('已驳回');
  await expect(fact(page, '卡状态')).toContainText('取消');

  // The payment was rejected on the other page in the meantime, so the late confirmation is
  // refused with an error in the sheet.
  await button(review(other), '确认实际到账').click();
  await expect(review(other).getByRole('alert')).toHaveText('该收款无需审核或已处理');
  await other.close();
});

test('only the named confirmer is offered the review, whatever the link says', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(detailOf(PAYMENT.forFinanceOnly));
  // The message is awaited first, which proves that the detail has loaded before the missing
  // button is checked.
  await expect(text(page, '这笔收款待审核，请由有权限的到账确认人办理。')).toBeVisible();
  await expect(button(page, '确认收款')).toBeHidden();

  await page.goto(detailOf(PAYMENT.invoiced));
  await button(page, '查看已上传的发票文件').click();
  await button(page, '查看发票文件').click();
  await expect(page.getByRole('img', { name: '发票文件' })).toBeVisible();
});

test('the list follows its search and its filters', async ({ page, signIn }) => {
  await signIn(PEOPLE.academic);
  await page.goto('/work');
  await button(page, '收款记录').last().click();
  await page.getByLabel('订单号 / 会员 / 手机号').fill(CUSTOMER.transferring.name);
  await button(page, '搜索').click();
  await expect(rows(page)).toHaveCount(1);
  await button(page, '筛选：订单类型').click();
  await text(page.getByRole('dialog'), '场地预订').click();
  // The filter is added to the search, so the one row found by name drops out when its order type
  // does not match.
  await expect(text(page, '暂无收款记录')).toBeVisible();
  await expect(text(page, '共 0 笔')).toBeVisible();
});
