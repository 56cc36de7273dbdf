import { channels } from '../../core/catalog.ts';
import { dayOf, isoText } from '../../core/clock.ts';
import { amountCharged, awaitsReview, paymentOf, type Order } from '../../core/ledger.ts';
import type { MemberFile } from '../../core/memberFiles.ts';
import { stores } from '../../core/stores.ts';
import { cardTypes, ITEM_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import {
  balanceOf,
  expiryOf,
  saleOf,
  statusOf,
  totalOf,
  valueLeftOf,
  type CardUse,
} from '../../platform/cards/standing.ts';
import { phoneOf } from '../members/records.ts';

const ORDER_STATUS = { unpaid: 1, paid: 2, cancelled: 3, refunded: 4 } as const;

const ORDER_TYPE: Record<string, string> = { group_play: 'play', mall: 'store', topup: 'card' };

function openMethodOf({ opening }: HeldCard): number {
  if (typeof opening === 'object') return 3;
  return opening === 'at-once' ? 1 : 2;
}

function saleFields(sale: Order) {
  const payment = paymentOf(sale);
  const { credit } = sale;
  return {
    orderStatus: ORDER_STATUS[sale.state],
    paymentReviewStatus: payment?.review ? (awaitsReview(payment) ? 1 : 2) : null,
    salesAmount: amountCharged(sale),
    salesOrigin: credit.channelId,
    statsStadium: credit.storeId,
    statsAdvisor: credit.advisorId,
    statsCoach: credit.coachId,
    isNew: credit.isNew ? 1 : 2,
  };
}

export function cardRow(card: HeldCard, holder: MemberFile) {
  const { id, terms, storeId, openedAt, advisorId, coachId } = card;
  const [sale, expiry] = [saleOf(card), expiryOf(card)];
  const ownChannelId = sale?.credit.channelId ?? null;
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
    surplusAmount: valueLeftOf(card),
    openMethod: openMethodOf(card),
    openAt: openedAt && isoText(openedAt),
    validDays: terms.validDays,
    expireAt: expiry && isoText(expiry),
    createdAt: isoText(card.createdAt),
    stadiumId: storeId,
    stadiumName: stores.need(storeId).name,
    channelName: channels.get(ownChannelId ?? holder.channelId ?? 0)?.name,
    channelSource: ownChannelId === null && holder.channelId !== null ? 'member' : null,
    dailyLimit: terms.dailyLimit,
    weeklyLimit: terms.weeklyLimit,
    monthlyLimit: terms.monthlyLimit,
    stadiumLimit: terms.storeIds ?? [],
    advisorId,
    coachId,
    ...(sale && saleFields(sale)),
  };
}

export function consumeRow({ terms }: HeldCard, { order, worth, value, paidAt }: CardUse) {
  const isAmount = terms.itemType === ITEM_TYPE.value;
  return {
    id: order.id,
    orderId: order.id,
    orderNo: order.no,
    orderTitle: order.title,
    orderType: ORDER_TYPE[order.kind] ?? order.kind,
    orderStatus: ORDER_STATUS[order.state],
    orderAmount: order.amount,
    cardName: terms.name,
    stadiumName: stores.need(order.storeId).name,
    itemType: terms.itemType,
    category: terms.category,
    // An amount card's use is told twice: in yuan, and in cents.
    worth: isAmount ? worth / 100 : worth,
    orderConsumeWorth: isAmount ? worth : undefined,
    amount: value,
    reserveDate: order.period && dayOf(order.period.startsAt),
    createdAt: isoText(paidAt),
  };
}
