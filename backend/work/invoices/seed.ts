// Companies that buy cards for their people. They book nothing, so no free court moves.

import { BUSINESS, CHANNEL, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { onPastDay, thisMonth, today } from '../../core/clock.ts';
import { paymentOf, paymentTypeFor, payOrder, sellerOfStore, type Payment } from '../../core/ledger.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import { staffIdOf } from '../../core/staff.ts';
import { orderCard, topUp } from '../../platform/cards/buying.ts';
import { lessPenalty, refundCard } from '../../platform/cards/moving.ts';
import { cardTypes, ITEM_TYPE } from '../../platform/cards/records.ts';
import { balanceOf } from '../../platform/cards/standing.ts';
import { INVOICE_TYPE, type Purchaser } from '../../platform/invoice/records.ts';
import { decideInvoice, requestInvoice } from '../../platform/invoice/rules.ts';
import { ADVISOR } from '../finance/cast.ts';
import { COMPANY, INVOICE, INVOICED_CARD, UNINVOICED_PAYMENT } from './cast.ts';
import { quotaSettings } from './quota.ts';

type Company = (typeof COMPANY)[keyof typeof COMPANY];

const { software, media, law, trade, biotech, logistics } = COMPANY;

/**
 * Varies the minute by day but keeps the hour: 12 days ago at 11 gives 276 % 60 = 36, so 11:36.
 * Calls for the same day share their minute, which leaves their order to the hour.
 */
const onDay = <T>(daysAgo: number, hour: number, work: () => T) =>
  onPastDay(daysAgo, hour * 60 + ((daysAgo * 23) % 60), work);

const homeOf = (company: Company) =>
  company === trade ? STORE.xuhui : company === biotech ? STORE.wangjing : STORE.chaoyang;

/**
 * The optional id gives the payment a fixed number, by which other code can find it.
 */
const byWeChat = (id?: number) =>
  ({ id, method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'wechat').id }) as const;

/** The `pick`th of the cards that their store sells without a contract, counted round. */
function buy(company: Company, daysAgo: number, pick: number, cardId?: number) {
  const storeId = homeOf(company);
  const offers = cardTypes
    .where((type) => type.storeId === storeId && type.onSale && type.contracts.length === 0)
    .filter(({ itemType }) => itemType !== ITEM_TYPE.days)
    .flatMap((type) => type.items.map((item) => ({ type, item })));
  // With 6 offers, pick 8 takes index 2. With none, `pick % 0` is NaN, the lookup gives undefined
  // and the next line throws.
  const offer = offers[pick % offers.length];
  if (!offer) throw new Error(`Store ${storeId} sells no card`);
  // Only sales at this one store get an advisor; elsewhere null goes into the file, the sale and
  // its credit alike.
  const advisorId =
    storeId !== STORE.chaoyang ? null : staffIdOf(company === software ? PEOPLE.advisor : ADVISOR);
  return onDay(daysAgo, 11, () => {
    const entries = { name: company.buyer, advisorId, channelId: CHANNEL.referral };
    const { memberId } = openFileByPhone(company.phone, storeId, entries);
    const sale = { cardId, createdBy: advisorId, credit: { advisorId }, opening: 'at-once' } as const;
    const { order, card } = orderCard(memberId, offer.type, offer.item, sale);
    return { card, payment: payOrder(order, byWeChat()) };
  });
}

/**
 * Purchaser fields given here replace the company's own, because `ask` spreads them last.
 */
interface Asking extends Partial<Purchaser> {
  id?: number;
  by?: Person;
}

function ask(company: Company, daysAgo: number, paid: Payment[], { id, by, ...party }: Asking = {}) {
  const { title, taxNo, buyer, phone } = company;
  const form = {
    type: company === law || company === trade ? INVOICE_TYPE.special : INVOICE_TYPE.ordinary,
    purchaser: { personal: false, title, taxNo, ...party },
    goodsName: company === software || company === logistics ? '场地租赁' : '体育培训服务',
    receiverName: buyer,
    email: `${phone}@example.com`,
    mobile: phone,
  };
  // Purchases happen at 11 and top-ups at 12, so a request at 15 follows its payment even on the
  // same day.
  return onDay(daysAgo, 15, () => requestInvoice(paid, form, { id, appliedBy: by && staffIdOf(by) }));
}

function seedSettled(): void {
  const companies = Object.values(COMPANY);
  for (let round = 0; round < 14; round++) {
    const company = companies[round % companies.length] ?? software;
    // Purchases run from 100 days ago down to 22, since the last round is 13. Each is asked for a
    // day later and approved the day after: bought 100 days ago, asked 99, issued 98.
    const daysAgo = 100 - round * 6;
    const by = company === media || company === logistics ? ADVISOR : undefined;
    const invoice = ask(company, daysAgo - 1, [buy(company, daysAgo, round * 5).payment], { by });
    onDay(daysAgo - 2, 10, () => decideInvoice(invoice, true));
  }

  const { card, payment } = buy(software, 58, 1, INVOICED_CARD);
  const issued = ask(software, 57, [payment], { id: INVOICE.issued, by: PEOPLE.advisor });
  onDay(56, 10, () => decideInvoice(issued, true));
  // Gives either a payment or an empty array. The `flat()` below turns both into a plain list: one
  // payment, or nothing.
  const topUpBy = (daysAgo: number, amount: number, id?: number) =>
    onDay(daysAgo, 12, () => paymentOf(topUp(card, amount, 0, byWeChat(id))) ?? []);
  const title = '知行软件';
  const asking = { id: INVOICE.rejected, by: PEOPLE.advisor, title };
  const rejected = ask(software, 19, [topUpBy(20, 300_000)].flat(), asking);
  onDay(18, 10, () => decideInvoice(rejected, false, { reason: '抬头请写营业执照上的全称' }));
  // This top-up gets no request here, so it stays open for invoicing under its known id.
  topUpBy(7, 200_000, UNINVOICED_PAYMENT);
}

function seedWaiting(): void {
  const paid = (...what: Parameters<typeof buy>) => [buy(...what).payment];
  const faulty = ask(logistics, 11, paid(logistics, 12, 6), { id: INVOICE.faulty });
  // Shortened on the stored invoice after the request, so `requestInvoice` still saw the full
  // number.
  faulty.purchaser.taxNo = logistics.taxNo.slice(0, 16);

  const { card, payment } = buy(media, 10, 8);
  ask(media, 9, [payment], { id: INVOICE.refunding });
  const amount = lessPenalty(card, payment.cash);
  const terms = { worth: balanceOf(card), amount, appliedBy: staffIdOf(ADVISOR) };
  // The refund comes a week after the invoice request, which is still undecided, so the two are
  // pending side by side.
  onDay(2, 16, () => refundCard(card, '公司活动取消', 'finance', terms));

  ask(trade, 5, paid(trade, 6, 0), { id: INVOICE.byFinance, by: PEOPLE.finance });
  ask(biotech, 4, paid(biotech, 5, 2), { id: INVOICE.overQuota });
  ask(media, 3, paid(media, 4, 3), { id: INVOICE.otherTitle, title: '北京拾光影业有限公司' });
  // Three purchases, 16, 9 and 3 days ago, go into a single request; the youngest must be older
  // than the request itself.
  ask(law, 2, [...paid(law, 16, 6), ...paid(law, 9, 8), ...paid(law, 3, 7)], { id: INVOICE.merged });
  ask(logistics, 1, paid(logistics, 2, 0), { id: INVOICE.byAdvisor, by: ADVISOR });
  ask(law, 1, paid(law, 1, 4), { id: INVOICE.byMember });
}

function seedQuotas(): void {
  // Takes yuan and stores cents: 1500 becomes 150,000. It adds to the table directly because
  // `setQuota` refuses both the empty month of a default and past months.
  const set = (storeId: number, month: string, yuan: number) =>
    quotaSettings.add({ sellerId: sellerOfStore(storeId).id, month, quota: yuan * 100 });
  set(STORE.chaoyang, '', 200_000);
  set(STORE.haidian, '', 100_000);
  set(STORE.wangjing, '', 50_000);
  set(STORE.xuhui, '', 50_000);
  // An empty month sorts before any real one, so `quotaOf` uses the default up to this month and
  // carries this setting into later ones.
  set(STORE.chaoyang, today(-70).slice(0, 7), 300_000);
  set(STORE.wangjing, thisMonth(), 1500);
}

/**
 * Quotas come last, so the requests above are made and decided before this seed has set any limit.
 */
export function seedInvoiceRequests(): void {
  seedSettled();
  seedWaiting();
  seedQuotas();
}
