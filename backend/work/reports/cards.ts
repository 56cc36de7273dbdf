// Cards that were sold, and the value that is still on them.

import { DAY, isDay, momentOf } from '../../core/clock.ts';
import { paymentOf, sellers } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import type { Call } from '../../http/subject.ts';
import { CATEGORY, type HeldCard } from '../../platform/cards/records.ts';
import { CARD_STATUS, creditOf, expiryOf, saleOf } from '../../platform/cards/standing.ts';
import { cardFundedBy } from '../finance/orderWire.ts';
import { typeNameOf } from '../finance/paymentWire.ts';
import { isAsked, requireReport } from './access.ts';
import { credited, receipts, unused, type Balance, type Figure } from './figures.ts';
import { dimensionAsked, monthOf, rowsBy } from './grouping.ts';
import { isCardSale } from './sales.ts';

/**
 * Used as the heading for balances whose advisor has no name to show, among them cards credited to
 * nobody.
 */
export const NOBODY = '自助 / 未分配';

/**
 * The keys become the first part of field names such as spaceWaitAmount, so renaming one changes
 * the report's output.
 */
const GROUPS = {
  edu: CATEGORY.training,
  space: CATEGORY.court,
  play: CATEGORY.play,
  common: CATEGORY.general,
};

/** How the reports' fields call a card's category. */
export const groupOf = ({ terms }: HeldCard) =>
  Object.entries(GROUPS).find(([, category]) => category === terms.category)?.[0] ?? 'common';

export const storeName = (id: number) => stores.need(id).name;

/** Where the card's money was taken. */
export const payingStoreOf = (card: HeldCard) => saleOf(card)?.storeId ?? card.storeId;

/**
 * Reads the three filters once and returns a test for single cards. A filter of 0 lets everything
 * pass. Once a filter is set, a sale without a card fails it, since undefined cannot match the
 * number asked for.
 */
function cardFilterIn(call: Call) {
  const category = call.int('category');
  const packageId = call.int('cardPackageId');
  const itemId = call.int('cardTypeId');
  return (card?: HeldCard) =>
    isAsked(category, card?.terms.category) &&
    isAsked(packageId, card?.typeId) &&
    isAsked(itemId, card?.itemId);
}

type SalesGrouping = [keyOf: (sale: Figure) => number | string, nameOf?: (id: number) => string];

/**
 * Sales credited to no advisor or coach are gathered under 0. Day and month have no naming
 * function, so their rows carry an undefined name.
 */
export const SALES_GROUPINGS = {
  stadium: [({ order }) => order.credit.storeId, storeName],
  advisor: [({ order }) => order.credit.advisorId ?? 0, staffName],
  coach: [({ order }) => order.credit.coachId ?? 0, staffName],
  day: [({ day }) => day],
  month: [monthOf],
} satisfies Record<string, SalesGrouping>;

export function cardSales(call: Call) {
  const { span, advisorId, coachId } = requireReport(call, 'card');
  const [keyOf, nameOf] = dimensionAsked<SalesGrouping>(call, SALES_GROUPINGS);
  const passes = cardFilterIn(call);
  // Each sale is tested by its order's credit and by the card which that order funded.
  const sales = credited(receipts, span)
    .filter(isCardSale)
    .filter(
      ({ order }) =>
        isAsked(advisorId, order.credit.advisorId) &&
        isAsked(coachId, order.credit.coachId) &&
        passes(cardFundedBy(order)),
    );
  // Renewals are what remains after the new sales, so the two parts add up to the total: 5 sales
  // with 2 new ones leave a renewCount of 3.
  const rows = rowsBy(sales, keyOf, (dim, some) => {
    const first = some.filter(({ order }) => order.credit.isNew);
    return {
      dim,
      name: nameOf?.(Number(dim)),
      totalAmount: totalOf(some),
      newAmount: totalOf(first),
      renewAmount: totalOf(some) - totalOf(first),
      totalCount: some.length,
      newCount: first.length,
      renewCount: some.length - first.length,
    };
  });
  return { rows };
}

type Heading = [id: number | string, name: string];

const storeHeading = (id: number): Heading => [id, storeName(id)];

/**
 * Each entry gives an id and a name for one card. The id decides which row a balance joins; the
 * name is only shown.
 */
const BALANCE_HEADINGS: Record<string, (card: HeldCard) => Heading> = {
  stadium: ({ storeId }) => storeHeading(storeId),
  paymentStadium: (card) => storeHeading(payingStoreOf(card)),
  // A card valid in exactly one store is listed under that store. One with several stores, or with
  // no list of stores, falls into the shared row.
  consumeStadium: ({ terms: { storeIds } }) =>
    storeIds?.length === 1 ? storeHeading(storeIds[0] as number) : ['several', '多店通用'],
  advisor(card) {
    const id = creditOf(card)?.advisorId ?? 0;
    return [id, staffName(id) || NOBODY];
  },
  // A card without a sale, or whose sale has no payment, is shown as transferred in. Otherwise the
  // id joins seller and payment type, so one type used by two sellers makes two rows.
  sellerPayment(card) {
    const sale = saleOf(card);
    const payment = sale && paymentOf(sale);
    if (!payment) return ['transfer', '转卡转入'];
    const seller = sellers.get(payment.sellerId ?? 0);
    const name = [seller?.shortName || seller?.name, typeNameOf(payment)].filter(Boolean).join(' · ');
    return [`${payment.sellerId}-${payment.typeId ?? payment.channel}`, name];
  },
};

function expiryFilterIn(call: Call) {
  const [from, to] = ['expireStart', 'expireEnd'].map((name) => {
    // A missing date leaves that end of the range open, while a malformed one is refused instead
    // of being ignored.
    if (!call.has(name)) return null;
    return isDay(call.text(name)) ? momentOf(call.text(name)) : refuse('日期格式不正确');
  });
  return (card: HeldCard) => {
    // A card that never expires counts as expiring at infinity: it passes a start date alone but
    // fails as soon as an end date is set.
    const expiry = expiryOf(card) ?? Infinity;
    // Adding a day makes the end date inclusive: with an end of 10 June, a card expiring at 23:59
    // that day still passes.
    return (!from || from <= expiry) && (!to || expiry < to + DAY);
  };
}

/**
 * Each balance is added twice, to its group and to the total. An unexpired 300 on a court card
 * raises spaceWaitAmount and totalWaitAmount by 300. Fields that nothing was added to are absent,
 * not 0.
 */
function balanceFields(balances: Balance[]) {
  const fields: Record<string, number> = {};
  for (const { card, isExpired, amount } of balances) {
    for (const group of [groupOf(card), 'total']) {
      const field = `${group}${isExpired ? 'Expired' : 'Wait'}Amount`;
      fields[field] = (fields[field] ?? 0) + amount;
    }
  }
  return fields;
}

export function pendingCards(call: Call) {
  const { span, advisorId, coachId } = requireReport(call, 'pending');
  const headingOf = dimensionAsked(call, BALANCE_HEADINGS);
  const passes = cardFilterIn(call);
  const expiresInRange = expiryFilterIn(call);
  const statuses = call.ints('cardStatuses');
  // Balances are kept by the store and creation time of their card. Their status is either expired
  // or in use, so asking for other statuses alone gives no rows.
  const balances = unused(span).filter(
    ({ card, isExpired }) =>
      span.covers(card.storeId, card.createdAt) &&
      isAsked(advisorId, creditOf(card)?.advisorId) &&
      isAsked(coachId, creditOf(card)?.coachId) &&
      passes(card) &&
      expiresInRange(card) &&
      (statuses.length === 0 || statuses.includes(isExpired ? CARD_STATUS.expired : CARD_STATUS.inUse)),
  );
  // The name is taken from the first balance of a row, which is enough because all the balances in
  // it share the heading's id.
  const rows = rowsBy(
    balances,
    ({ card }) => headingOf(card)[0],
    (id, some) => ({ id, name: headingOf((some[0] as Balance).card)[1], ...balanceFields(some) }),
  );
  // The totals are summed from the same filtered balances as the rows, not from the rows
  // themselves.
  return { rows, totals: balanceFields(balances) };
}
