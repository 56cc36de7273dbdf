// What the finance screens are told of the order behind a payment or a refund.

import { isoText } from '../../core/clock.ts';
import { amountCharged, doneRefundsOf, type Order, type Payment, type Refund } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import { cardSoldBy, topUpOrders } from '../../platform/cards/buying.ts';
import {
  cardsOfMember,
  CATEGORY,
  heldCards,
  ITEM_TYPE,
  movementsOf,
  type HeldCard,
  type Movement,
} from '../../platform/cards/records.ts';
import { balanceOf, saleOf, statusOf, totalOf, usesOf, valueLeftOf } from '../../platform/cards/standing.ts';
import { INVOICE_TYPE_NAMES, invoicesOf, type Invoice } from '../../platform/invoice/records.ts';

/**
 * Kinds left out here go on the wire under their own name.
 */
const ORDER_TYPES: Record<string, string> = { group_play: 'play', mall: 'goods', topup: 'card' };

const CARD_KINDS: Record<number, string> = {
  [CATEGORY.training]: 'edu_card',
  [CATEGORY.court]: 'space_card',
  [CATEGORY.play]: 'play_card',
  [CATEGORY.general]: 'common_card',
};

const ORDER_STATUS = { unpaid: 1, paid: 2, cancelled: 3, refunded: 4, partlyRefunded: 6 } as const;

/**
 * The ledger's own state does not tell of a partial refund: a paid order with at least one
 * finished refund reads 6, and 4 comes once the order itself is refunded.
 */
export const orderStatusOf = (order: Order) =>
  ORDER_STATUS[order.state === 'paid' && doneRefundsOf(order).length > 0 ? 'partlyRefunded' : order.state];

export const orderTypeOf = ({ kind }: Order) => ORDER_TYPES[kind] ?? kind;

/** The card that the order bought or topped up. */
export const cardFundedBy = (order: Order) =>
  topUpOrders.is(order) ? order.detail.card : cardSoldBy(order.id);

/**
 * No card, or a category outside the table, gives an empty string.
 */
export const cardKindOf = (order: Order) => CARD_KINDS[cardFundedBy(order)?.terms.category ?? 0] ?? '';

/**
 * An order without a member gives blank strings, so the fields are there for the screens and for
 * the keyword filter. The name comes from the business's own file on the member, the phone from
 * the member's record.
 */
export function buyerOf({ memberId, businessId }: Order) {
  if (memberId === null) return { memberName: '', memberPhone: '' };
  return { memberName: fileOf(memberId, businessId)?.name ?? '', memberPhone: members.need(memberId).phone };
}

export const orderFields = (order: Order) => ({
  orderId: order.id,
  orderNo: order.no,
  orderTitle: order.title,
  orderType: orderTypeOf(order),
  stadiumName: stores.need(order.storeId).name,
  ...buyerOf(order),
});

/** Finance reads stored value in yuan, unlike the card routes. */
export const quantity = (card: HeldCard, worth: number) =>
  card.terms.itemType === ITEM_TYPE.value ? worth / 100 : worth;

const movedBy = (card: HeldCard, kind: Movement['kind']) =>
  sumOf(movementsOf(card.id), (movement) => (movement.kind === kind ? movement.worth : 0));

function cardFields(card: HeldCard) {
  const sale = saleOf(card);
  const refunded = Math.abs(movedBy(card, 'refund'));
  return {
    id: card.id,
    name: card.terms.name,
    status: statusOf(card),
    itemType: card.terms.itemType,
    salesAmount: sale && amountCharged(sale),
    surplusAmount: valueLeftOf(card),
    surplusWorth: quantity(card, balanceOf(card)),
    worth: quantity(card, totalOf(card)),
    giveWorth: quantity(card, movedBy(card, 'gift')),
    refundedWorth: quantity(card, refunded),
    purchaseWorth: quantity(card, totalOf(card) + refunded),
    buyAt: isoText(card.createdAt),
  };
}

/**
 * Worth goes through quantity and so reads in yuan on a stored-value card, while the value used
 * goes out as it is kept.
 */
export const cardToWire = (card: HeldCard) => ({
  ...cardFields(card),
  usage: usesOf(card).map(({ order, worth, value, paidAt }) => ({
    id: order.id,
    createdAt: isoText(paidAt),
    title: order.title,
    worth: quantity(card, worth),
    amount: value,
  })),
});

/**
 * The share of the card's value that goes with the returned worth, both as the snapshot has them.
 * With 3 units left at a value of 100, returning 1 gives 33, since the fraction is dropped.
 * Without a snapshot it is 0.
 */
const valueHandedBack = ({ snapshot, worth }: Refund) =>
  snapshot ? Math.floor((worth * snapshot.valueLeft) / snapshot.worthLeft) : 0;

/**
 * True when the fee is lower than the penalty calls for, so that more is paid back than the rule
 * gives. With 200_000 handed back and a rate of 0.2 the rule asks for 40_000: a fee of 39_999
 * exceeds it, 40_000 does not.
 */
export const exceedsRule = (refund: Refund) =>
  refund.kind === 'actual' &&
  refund.snapshot !== null &&
  refund.fee < Math.floor(valueHandedBack(refund) * refund.snapshot.penaltyRate);

/** Null unless worth comes off a card: the payment for one that was voided goes back whole. */
export function calculationToWire(refund: Refund) {
  const { snapshot } = refund;
  if (!snapshot) return null;
  // The card is read as it stands now, while the snapshot keeps the figures that the refund was
  // reckoned from, so the two may differ.
  const card = heldCards.need(snapshot.cardId);
  // Used to keep the member's cards at other businesses out of the answer.
  const businessOf = ({ storeId }: HeldCard) => stores.need(storeId).businessId;
  return {
    card: cardFields(card),
    hasSnapshot: true,
    snapshot: {
      originalWorth: quantity(card, refund.worth),
      originalAmount: valueHandedBack(refund),
      penaltyRate: snapshot.penaltyRate,
      sourceCardSnapshot: {
        worth: quantity(card, snapshot.worth),
        surplusWorth: quantity(card, snapshot.worthLeft),
        surplusAmount: snapshot.valueLeft,
      },
    },
    memberCards: cardsOfMember(card.memberId)
      .filter((other) => businessOf(other) === businessOf(card))
      .map(cardFields),
  };
}

/**
 * Number and date stay blank until the invoice has been issued.
 */
export const invoiceToWire = (invoice: Invoice) => ({
  id: invoice.id,
  goodsName: invoice.goodsName,
  amount: invoice.amount,
  invoiceType: INVOICE_TYPE_NAMES[invoice.type],
  title: invoice.purchaser.title,
  taxNo: invoice.purchaser.taxNo,
  status: invoice.status,
  invoiceNo: invoice.issue?.no ?? '',
  invoiceDate: invoice.issue?.day ?? '',
  rejectReason: invoice.rejectReason,
});

export const invoicesToWire = (payment: Payment) => invoicesOf(payment).map(invoiceToWire);
