import { fakeServer } from '@/testing/fakeServer';

import { applyInvoice } from './api';
import { EMPTY_INVOICE_DRAFT, invoiceBody, invoiceTargetOf, withTitleType } from './rules';

it.each([
  ['7,x,0,8', { payment_ids: [7, 8] }, 'payment_id'],
  ['7,0', { payment_id: 5 }, 'payment_ids'],
])('turns the address with the ids %s and a typed form into one request', async (paymentIds, ids, absent) => {
  const sent = fakeServer({});
  const target = invoiceTargetOf({ sid: '1', paymentId: '5', paymentIds, amount: 'x' });
  const typed = {
    ...EMPTY_INVOICE_DRAFT,
    invoiceType: 2 as const,
    title: ' 林  晓雨',
    taxNo: 'ａb-1',
    email: ' a@b.cn ',
  };
  await applyInvoice(invoiceBody(target, withTitleType(typed, 'personal')));

  expect(sent[0]?.body).not.toHaveProperty(absent);
  expect(sent[0]?.body).toMatchObject({
    ...ids,
    invoice_type: 1,
    purchaser_name: '林 晓雨',
    purchaser_number: 'AB1',
    receiver_email: 'a@b.cn',
    goods_name: '消费',
    total_price: 0,
  });
});
