// Some of the past's buyers had an invoice made out to them, and got it.

import { thisMonth } from '../../core/clock.ts';
import type { PaidPayment } from '../../core/ledger.ts';
import type { Customer } from '../../history/customers.ts';
import { later, type Luck, type PastDay } from '../../history/day.ts';
import { INVOICE_TYPE, isInvoiceable } from '../../platform/invoice/records.ts';
import { decideInvoice, requestInvoice } from '../../platform/invoice/rules.ts';
import { quotaOf } from './quota.ts';

/** Newer requests would still wait for an answer, and only those in `cast.ts` are to wait. */
const SETTLED_AGO = 25;

export function maybeInvoice(day: PastDay, { file }: Customer, payment: PaidPayment, luck: Luck): void {
  if (!luck.chance(0.25) || day.ago < SETTLED_AGO) return;
  const form = {
    type: INVOICE_TYPE.ordinary,
    purchaser: { personal: true, title: file.name, taxNo: '' },
    goodsName: '体育服务费',
    receiverName: file.name,
    email: `member${file.id}@example.com`,
  };
  const appliedBy = luck.chance(0.5) ? (payment.takenBy ?? undefined) : undefined;
  const askedAt = luck.moment(day, 13, 15, 1);
  const issuedAt = luck.moment(day, 15, 18, 1);
  later(askedAt, () => {
    const { remaining } = quotaOf(payment.sellerId ?? 0, thisMonth());
    if (!isInvoiceable(payment) || (remaining ?? Infinity) < 3 * payment.cash) return;
    const invoice = requestInvoice([payment], form, { appliedBy });
    later(issuedAt, () => decideInvoice(invoice, true));
  });
}
