// What must add up across the subjects, checked through the routes: on the seed, and again after a day's business.

import assert from 'node:assert/strict';
import { describe, test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from './core/cast.ts';
import { confirmPayment, paymentTypeFor, payOrder, refundOrder, type Channel } from './core/ledger.ts';
import { staffOf } from './core/staff.ts';
import { orderCard } from './platform/cards/buying.ts';
import { CARD_TYPE } from './platform/cards/cast.ts';
import { refundCard } from './platform/cards/moving.ts';
import { cardTypes } from './platform/cards/records.ts';
import { INVOICE_TYPE } from './platform/invoice/records.ts';
import { requestInvoice } from './platform/invoice/rules.ts';
import { bothSides } from './testing/sums/bothSides.ts';
import { homeSums } from './testing/sums/homes.ts';
import { listSums } from './testing/sums/lists.ts';
import { reportSums } from './testing/sums/reports.ts';

/**
 * Cards are sold for cash: one still waits for review, one for its invoice, and one is refunded in part. What another
 * held goes to a second store, and pays for a card there.
 */
function doBusiness(): void {
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const sell = (channel: Channel, storeId: number) => {
    const sold = orderCard(PEOPLE.newcomer.id, type, type.items[0] ?? assert.fail('no size'), { storeId });
    const typeId = paymentTypeFor(BUSINESS.chenguang, channel).id;
    return { ...sold, payment: payOrder(sold.order, { method: 'desk', typeId }) };
  };
  const forCash = () => sell('cash', STORE.chaoyang);
  const [, invoiced, refunded, left] = [forCash(), forCash(), forCash(), forCash()];
  const findMoney = ({ payment }: typeof left) => confirmPayment(payment, { by: staffOf(PEOPLE.finance).id });
  [invoiced, refunded, left].forEach(findMoney);

  const { worth, price } = left.order.detail.item;
  refundCard(left.card, '搬家', 'done', { worth, amount: price, kind: 'transfer_stadium' });
  findMoney(sell('transfer_stadium', STORE.wangjing));

  const purchaser = { personal: true, title: PEOPLE.newcomer.name, taxNo: '' };
  requestInvoice([invoiced.payment], { type: INVOICE_TYPE.ordinary, purchaser, goodsName: '场地租赁' });
  refundOrder(refunded.order, '多收了', 'done', { amount: 5000 });
}

function sums(): void {
  reportSums();
  homeSums();
  listSums();
}

describe('on the seed', sums);

describe('after sales, reviews and a refund', () => {
  test.before(doBusiness);
  sums();
});

describe('on both sides', bothSides);
