/*
 * Seeds invoices in each state: issued, rejected and still requested. `invoiceOrder` finds the
 * order's payment and files through the same rules as a member's request, with the clock set by
 * the time of payment. It notifies no reviewer, since `requestInvoice` leaves that to its caller.
 */
import { COURT_ORDER } from '../booking/cast.ts';
import { CARD } from '../cards/cast.ts';
import { heldCards } from '../cards/records.ts';
import { PEOPLE } from '../../core/cast.ts';
import { backdated, DAY } from '../../core/clock.ts';
import { orders, paymentOf } from '../../core/ledger.ts';
import { KNOWN_COMPANY } from './cast.ts';
import { INVOICE_TYPE, type Purchaser } from './records.ts';
import { decideInvoice, requestInvoice } from './rules.ts';

const orderOfCard = (cardId: number) => heldCards.need(cardId).orderId ?? 0;

/** Asked for three days after the payment, and decided on, if at all, a day later. */
function invoiceOrder(orderId: number, purchaser: Purchaser, outcome?: 'issued' | 'rejected') {
  const order = orders.need(orderId);
  const payment = paymentOf(order);
  if (!payment) throw new Error(`${order.title} is unpaid`);
  const form = { type: INVOICE_TYPE.ordinary, purchaser, goodsName: order.title };
  const invoice = backdated(payment.paidAt + 3 * DAY, () => requestInvoice([payment], form));
  if (outcome) backdated(payment.paidAt + 4 * DAY, () => decideInvoice(invoice, outcome === 'issued'));
}

export function seedInvoices(): void {
  const company = { ...KNOWN_COMPANY, personal: false };
  invoiceOrder(orderOfCard(CARD.courtValue), company, 'issued');
  // The known tax number under another title, which `historyAgainst` flags against issued invoices
  // of the same business. Being rejected, it has no issue and so does not count against the next
  // one.
  invoiceOrder(orderOfCard(CARD.courtUses), { ...company, title: '云杉数据' }, 'rejected');
  invoiceOrder(COURT_ORDER.invoiced, company, 'issued');
  // Without an outcome it stays requested. A personal title needs no tax number.
  invoiceOrder(orderOfCard(CARD.playMonths), { personal: true, title: PEOPLE.regular.name, taxNo: '' });
}
