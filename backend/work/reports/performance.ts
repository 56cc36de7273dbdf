// What advisors took in and had to give back, by kind of card and of single sale; and the counter's receipts.

import type { Order } from '../../core/ledger.ts';
import { staffName } from '../../core/staff.ts';
import { totalOf } from '../../core/sums.ts';
import type { Call } from '../../http/subject.ts';
import { generalOrders, generalTypes } from '../finance/general/records.ts';
import { buyerOf, cardFundedBy } from '../finance/orderWire.ts';
import { typeNameOf } from '../finance/paymentWire.ts';
import { advisorsAt } from '../targets/salesTargets.ts';
import { isAsked, requireReport } from './access.ts';
import { groupOf, NOBODY, SALES_GROUPINGS, storeName } from './cards.ts';
import { credited, paidBack, receipts, type Figure } from './figures.ts';
import { dimensionAsked, monthOf, rowsBy } from './grouping.ts';

/**
 * A kind that is missing here has no group, so `fieldsOf` returns no field and its money stays out
 * of the report.
 */
const SINGLE_SALES: Record<string, string> = {
  schedule: 'eduRetail',
  space: 'spaceRetail',
  group_play: 'playRetail',
  general: 'general',
};

/** The fields that a figure adds to: none for tournaments, goods and group buys. */
function fieldsOf(figure: Figure): string[] {
  const { order } = figure;
  const card = cardFundedBy(order);
  const group = card ? groupOf(card) : SINGLE_SALES[order.kind];
  if (!group) return [];
  // Only figures from `paidBack` carry a `refund` key, so its presence tells the two sorts apart.
  // A refund goes into a field of its own as a positive amount and is not taken off the sales
  // fields.
  if ('refund' in figure) return [`${group}RefundAmount`];
  if (!card) return [`${group}Amount`];
  const ofCustomer = order.credit.isNew
    ? [`${group}NewAmount`, 'newAmount']
    : [`${group}RenewAmount`, 'renewAmount'];
  // One card payment counts in four fields. If a new customer pays 1000 for a card of group g,
  // then `gAmount`, `memberAmount`, `gNewAmount` and `newAmount` each grow by 1000, so these
  // fields must not be added together.
  return [`${group}Amount`, 'memberAmount', ...ofCustomer];
}

/**
 * Fields appear only once a figure adds to them; a reader has to take a missing one as 0.
 */
function amountsOf(figures: Figure[]) {
  const amounts: Record<string, number> = {};
  for (const figure of figures) {
    for (const field of fieldsOf(figure)) amounts[field] = (amounts[field] ?? 0) + figure.amount;
  }
  return amounts;
}

/**
 * Both texts match anywhere in the value and both must match, the name without regard to case. A
 * text left empty matches everybody, and with both empty the buyer is not looked up at all.
 */
function buyerFilterIn(call: Call) {
  const name = call.text('memberName').toLowerCase();
  const phone = call.text('memberPhone');
  return (order: Order) => {
    if (!name && !phone) return true;
    const { memberName, memberPhone } = buyerOf(order);
    return memberName.toLowerCase().includes(name) && memberPhone.includes(phone);
  };
}

/**
 * The pair holds how a figure finds its group and how the group is named. `nameOf` gets the key
 * through `Number`, which turns a day into NaN, so the day grouping must ignore its argument.
 */
type Grouping = [keyOf: (figure: Figure) => number | string, nameOf: (id: number) => string | undefined];

const GROUPINGS: Record<string, Grouping> = {
  stadium: [SALES_GROUPINGS.stadium[0], storeName],
  advisor: [SALES_GROUPINGS.advisor[0], (id) => staffName(id) || NOBODY],
  day: [SALES_GROUPINGS.day[0], () => undefined],
};

/**
 * Receipts and refunds are joined into one list before grouping, so an advisor who only had
 * refunds in the range still gets a line.
 */
export function advisorPerformance(call: Call) {
  const { span, advisorId, coachId } = requireReport(call, 'advisor');
  const [keyOf, nameOf] = dimensionAsked(call, GROUPINGS);
  const isBuyerAsked = buyerFilterIn(call);
  const figures = [...credited(receipts, span), ...credited(paidBack, span)].filter(
    ({ order }) =>
      isAsked(advisorId, order.credit.advisorId) &&
      isAsked(coachId, order.credit.coachId) &&
      isBuyerAsked(order),
  );

  const groups = Map.groupBy(figures, keyOf);
  // An advisor who sold nothing has a line too.
  for (const { id } of call.text('dim') === 'advisor' ? span.storeIds.flatMap(advisorsAt) : []) {
    // The added line has no amounts, just id and name. `groups.has` tells the number 7 from the
    // text "7", so the advisor grouping must key by numeric id.
    if (isAsked(advisorId, id) && !groups.has(id)) groups.set(id, []);
  }
  return { rows: [...groups].map(([id, some]) => ({ id, name: nameOf(Number(id)), ...amountsOf(some) })) };
}

const typeIdOf = ({ order }: Figure) => (generalOrders.is(order) ? order.detail.typeId : null);

export function generalReport(call: Call) {
  const { span, advisorId, coachId } = requireReport(call, 'general');
  // Unlike `advisorPerformance`, this goes by the store that took the money. `byStadium` then
  // groups by the credited store, so it can list a store outside the span, while
  // `byPaymentStadium` cannot. Refunds are not deducted.
  const taken = receipts(span).filter(
    ({ order }) =>
      generalOrders.is(order) &&
      isAsked(advisorId, order.credit.advisorId) &&
      isAsked(coachId, order.credit.coachId),
  );
  const sumsOf = (some: Figure[]) => ({ amount: totalOf(some), count: some.length });
  // `field` becomes the name of the key in each row. All the lists split the same `taken`, so each
  // adds up to `total`.
  const by = <Key>(field: string, keyOf: (figure: Figure) => Key) =>
    rowsBy(taken, keyOf, (key, some) => ({ [field]: key, ...sumsOf(some) }));
  return {
    total: sumsOf(taken),
    byStadium: by('stadiumId', ({ order }) => order.credit.storeId),
    byPaymentStadium: by('stadiumId', ({ order }) => order.storeId),
    byAdvisor: by('advisorId', ({ order }) => order.credit.advisorId),
    byDate: by('date', ({ day }) => day),
    byMonth: by('month', monthOf),
    byCourse: by('courseName', ({ order }) => order.title),
    byPayment: by('paymentTypeName', ({ payment }) => typeNameOf(payment)),
    byCategory: rowsBy(taken, typeIdOf, (generalTypeId, some) => ({
      generalTypeId,
      categoryName: generalTypes.get(generalTypeId ?? 0)?.name,
      ...sumsOf(some),
    })),
  };
}
