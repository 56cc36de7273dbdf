import { CARD } from '../cards/cast.ts';
import { heldCards } from '../cards/records.ts';
import { PEOPLE } from '../core/cast.ts';
import { backdated, DAY } from '../core/clock.ts';
import { orders, paymentOf } from '../core/ledger.ts';
import { KNOWN_COMPANY } from './cast.ts';
import { INVOICE_TYPE, type Purchaser } from './records.ts';
import { decideInvoice, requestInvoice } from './rules.ts';

/** Asked for the day after the card was bought, and decided on, if at all, a day later. */
function invoiceCard(cardId: number, purchaser: Purchaser, outcome?: 'issued' | 'rejected') {
  const order = orders.need(heldCards.need(cardId).orderId);
  const payment = paymentOf(order);
  if (!payment) throw new Error(`${order.title} is unpaid`);
  const form = { type: INVOICE_TYPE.ordinary, purchaser, goodsName: order.title };
  const invoice = backdated(payment.paidAt + DAY, () => requestInvoice([payment], form));
  if (outcome) backdated(payment.paidAt + 2 * DAY, () => decideInvoice(invoice, outcome === 'issued'));
}

export function seedInvoices(): void {
  const company = { ...KNOWN_COMPANY, personal: false };
  invoiceCard(CARD.courtValue, company, 'issued');
  invoiceCard(CARD.courtUses, { ...company, title: '云杉数据' }, 'rejected');
  invoiceCard(CARD.playMonths, { personal: true, title: PEOPLE.regular.name, taxNo: '' });
}
