// Plays the model that reads transfer screenshots. It sees no pictures: it reads what a lever has set, else what is due.

import { dateTimeText, now } from '../../core/clock.ts';
import { amountDue, paymentTypes, sellerOfStore, sellers, type Order } from '../../core/ledger.ts';
import { yuanWithUnit } from '../../core/money.ts';

/**
 * Shared by the whole process and set by the `screenshots-show` lever. An undefined field means
 * that the picture agrees with the order.
 */
export const reading: { amount?: number; payee?: string; blurred?: boolean } = {};

export function checkScreenshots(order: Order, typeId: number) {
  const expectedAmount = amountDue(order);
  if (reading.blurred) {
    return {
      status: 'unreadable',
      verdict: 'warn',
      summary: '截图不够清晰，没有识别出金额。',
      expectedAmount,
    };
  }

  // The expected payee is the seller behind the payment type, or the store's seller if the type
  // leads to none.
  const { name } = sellers.get(paymentTypes.get(typeId)?.sellerId ?? 0) ?? sellerOfStore(order.storeId);
  const { amount = expectedAmount, payee = name } = reading;
  const wrongAmount = amount !== expectedAmount;
  // The amount stands first, so it gives the summary when both are wrong. A wrong amount fails,
  // while a wrong payee alone only warns.
  const issues = [
    wrongAmount && `截图金额 ${yuanWithUnit(amount)}与应收 ${yuanWithUnit(expectedAmount)}不一致`,
    payee !== name && `收款方不是${name}`,
  ].filter((issue) => issue !== false);
  return {
    status: 'ok',
    verdict: wrongAmount ? 'fail' : issues.length > 0 ? 'warn' : 'pass',
    summary: `${issues[0] ?? '截图金额与应收一致，收款方相符'}。`,
    amount,
    expectedAmount,
    payee,
    payTime: dateTimeText(now()).slice(0, 16),
    issues,
  };
}
