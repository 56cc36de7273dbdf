/*
 * Walks one refund from the store's approval to the final one, as a manager who may do both, and
 * then looks at the payment behind it and at the list. The refund is recorded as already paid back
 * in cash, outside the system.
 */
import { REFUND } from '../../../backend/work/finance/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text } from '../../testing/test.ts';
import { fact, recordRow } from './steps.ts';

test('a manager takes a refund through both reviews on its detail, once', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/finance-refunds');
  await recordRow(page, REFUND.atStore).click();
  await button(page, '门店通过').click();
  // The double click must not approve twice or slip into the second review, which is opened
  // separately below.
  await button(page, '确认通过').dblclick();
  await expect(fact(page, '门店审核')).toContainText('门店已通过：审批通过');

  await button(page, '同意').click();
  const approval = sheet(page, '同意退款');
  await button(approval, '已退款').click();
  await button(approval, '现金').click();
  // A month without its leading zero is refused, and the form stays open for the corrected date.
  await approval.getByLabel('退款日期').fill('2026-1-31');
  await button(approval, '确认通过').click();
  await answerAlert(page, '请按 2026-01-31 这样的格式填写退款日期');
  await approval.getByLabel('退款日期').fill('2026-01-31');
  await button(approval, '确认通过').click();
  await expect(text(page, '线下已退 · 现金 · 2026-01-31')).toBeVisible();
  await expect(button(page, '同意')).toBeHidden();

  await button(page, /查看收款详情$/).click();
  await expect(fact(page, '支付状态')).toContainText('已退款');
  // Two steps back: from the payment to the refund, and from there to the list.
  await button(page, '返回').click();
  await button(page, '返回').click();
  await expect(recordRow(page, REFUND.atStore)).toContainText('同意已审核');
});
