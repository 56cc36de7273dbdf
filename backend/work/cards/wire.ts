/*
 * Flattens a held card into the row that staff's lists show, with its terms, balances, dates, sale
 * and attribution. `cardRow` puts the row together from the helpers, and the caller supplies the
 * holder. The order of the spreads matters, because a later part replaces fields of the same name.
 * Everything is read afresh from the card and its sale, and nothing is written.
 */
import { channels } from '../../core/channels.ts';
import { isoText } from '../../core/clock.ts';
import {
  amountCharged,
  offerOn,
  awaitsReview,
  paymentOf,
  type Order,
  type Payment,
} from '../../core/ledger.ts';
import type { MemberFile } from '../../core/memberFiles.ts';
import { stores } from '../../core/stores.ts';
import { cardOrders } from '../../platform/cards/buying.ts';
import { cardTypes, type HeldCard } from '../../platform/cards/records.ts';
import {
  awaitedOn,
  balanceOf,
  creditOf,
  expiryOf,
  saleOf,
  statusOf,
  totalOf,
  valueLeftOf,
} from '../../platform/cards/standing.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { phoneOf } from '../members/records.ts';
import { attributionOf } from './termPlans.ts';

/**
 * Null means that no review is attached, 1 that it is still awaited, and 2 that it no longer is.
 */
export const reviewStatusOf = (payment: Payment | undefined) =>
  payment?.review ? (awaitsReview(payment) ? 1 : 2) : null;

/** A card that is to open or to resume on a later day tells that day. */
function openingFields({ opening, openedAt, state }: HeldCard) {
  const openAt = openedAt && isoText(openedAt);
  // `opening` is either a word or an object with a day. The words give method 1 for 'at-once' and
  // 2 for any other, and `openAt` stays empty until the card has opened.
  if (typeof opening !== 'object') return { openMethod: opening === 'at-once' ? 1 : 2, openAt };
  // While the card is suspended or has never opened, the planned day is shown. Once it is open and
  // running, the day that it really opened takes its place.
  return { openMethod: 3, openAt: state === 'suspended' || !openAt ? isoText(opening.at) : openAt };
}

const saleFields = (sale: Order) => ({
  orderStatus: orderStatusOf(sale),
  paymentReviewStatus: reviewStatusOf(paymentOf(sale)),
  salesAmount: amountCharged(sale),
  reduceAmount: offerOn(sale),
  // A custom card is of a size that the catalogue does not have.
  ...(cardOrders.is(sale) && { typeName: sale.detail.item.name }),
});

/**
 * The sale's fields come last so that the size name of a card order replaces the one from the
 * catalogue, which is undefined for a custom size.
 */
export function cardRow(card: HeldCard, holder: MemberFile) {
  const { id, terms, storeId } = card;
  const sale = saleOf(card);
  const expiry = expiryOf(card);
  // The channel credited for the card comes before the holder's own. `channelSource` says 'member'
  // when the name shown was taken from the holder for want of one.
  const ownChannelId = creditOf(card)?.channelId ?? null;
  return {
    id,
    name: terms.name,
    typeName: cardTypes.get(card.typeId)?.items.find((item) => item.id === card.itemId)?.name,
    memberId: holder.id,
    memberName: holder.name,
    memberPhone: phoneOf(holder),
    category: terms.category,
    itemType: terms.itemType,
    status: statusOf(card),
    worth: totalOf(card),
    surplusWorth: balanceOf(card),
    awaitedWorth: awaitedOn(card),
    surplusAmount: valueLeftOf(card),
    ...openingFields(card),
    validDays: terms.validDays,
    expireAt: expiry && isoText(expiry),
    createdAt: isoText(card.createdAt),
    stadiumName: stores.need(storeId).name,
    channelName: channels.get(ownChannelId ?? holder.channelId ?? 0)?.name,
    channelSource: ownChannelId === null && holder.channelId !== null ? 'member' : null,
    dailyLimit: terms.dailyLimit,
    weeklyLimit: terms.weeklyLimit,
    monthlyLimit: terms.monthlyLimit,
    stadiumLimit: terms.storeIds ?? [],
    ...attributionOf(card),
    ...(sale && saleFields(sale)),
  };
}
