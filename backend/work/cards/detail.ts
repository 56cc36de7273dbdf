/*
 * Gathers what a card's detail page shows: the list row for the card, its holder, the sale and
 * payment behind it, the stores and staff it names, the trials it converted, and its log. Each
 * part is looked up from the card on every call and nothing is changed. A card without a sale
 * simply lacks the order and payment fields.
 */
import { channels } from '../../core/channels.ts';
import { dateTimeText, isoText } from '../../core/clock.ts';
import { amountDue, paymentOf, type Order } from '../../core/ledger.ts';
import { logOf } from '../../core/log.ts';
import { staffMembers, staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import type { HeldCard } from '../../platform/cards/records.ts';
import { creditOf, saleOf, usesOf } from '../../platform/cards/standing.ts';
import { trialsOfMember } from '../../platform/trial/trials.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { providerOf, typeNameOf } from '../finance/paymentWire.ts';
import { memberDetail } from '../members/wire.ts';
import { businessOf, channelIdOf, holderOf } from './finding.ts';
import { coachNamesOf } from './usage.ts';
import { cardRow, reviewStatusOf } from './wire.ts';

/**
 * Cuts a record down to two fields, so that the rest of a store's or staff member's record stays
 * out of the reply. Undefined passes through.
 */
const named = (record: { id: number; name: string } | undefined) =>
  record && { id: record.id, name: record.name };

function saleFields(sale: Order) {
  const payment = paymentOf(sale);
  // Before payment, `payment` and `purchasedAt` are undefined, and only an unpaid sale has a
  // `payExpiresAt`. An amount paid from another card is that card's value, otherwise the cash. An
  // empty review remark gives way to the payment's own.
  return {
    order: {
      id: sale.id,
      orderNo: sale.no,
      title: sale.title,
      status: orderStatusOf(sale),
      cashAmount: amountDue(sale),
      // Every reduction is in the card's `reduceAmount`, to which the app adds this one.
      discountAmount: 0,
      stadiumId: sale.storeId,
      createdAt: isoText(sale.createdAt),
    },
    payment: payment && {
      id: payment.id,
      paymentTypeId: payment.typeId,
      paymentTypeNameSnapshot: typeNameOf(payment),
      provider: providerOf(payment),
      amount: payment.card?.value ?? payment.cash,
      reviewStatus: reviewStatusOf(payment),
      reviewRemark: payment.review?.remark || payment.remark,
    },
    purchasedAt: payment && isoText(payment.paidAt),
    payExpiresAt: sale.state === 'unpaid' ? isoText(sale.payBy) : null,
  };
}

/**
 * The first test on `sale` matters: a card without a sale would otherwise match each trial that
 * has none, as undefined equals undefined.
 */
const trialsWonBy = (card: HeldCard) =>
  trialsOfMember(card.memberId, businessOf(card)).filter(({ sale }) => sale && sale === saleOf(card));

export function cardDetail(card: HeldCard) {
  const holder = holderOf(card);
  const sale = saleOf(card);
  // Takes the first entry as the latest, so it relies on `usesOf` giving the newest use first.
  const [lastUse] = usesOf(card);
  const row = cardRow(card, holder);
  // Names the fields one by one, so whatever else `memberDetail` returns is not sent.
  const { id, phone, nickname, realName, avatar, status, remark } = memberDetail(holder);
  return {
    card: { ...row, lastUseAt: lastUse && isoText(lastUse.paidAt), saleRemark: sale?.remark },
    member: { id, phone, nickname, realName, avatar, status, remark },
    ...(sale && saleFields(sale)),
    stadiumLimits: row.stadiumLimit.map((storeId) => named(stores.get(storeId))),
    stadium: named(stores.get(card.storeId)),
    salesStadium: named(stores.get(creditOf(card)?.storeId ?? 0)),
    advisor: named(staffMembers.get(card.advisorId ?? 0)),
    coach: named(staffMembers.get(card.coachId ?? 0)),
    channel: named(channels.get(channelIdOf(card) ?? 0)),
    channelSource: row.channelSource,
    convertedTrials: trialsWonBy(card).map(({ coachId, seat: { session } }) => ({
      coachName: staffName(coachId) || coachNamesOf(session),
      appointAt: dateTimeText(session.startsAt).slice(0, 16),
    })),
    operationLogs: logOf('card', card.id).map((line) => ({
      id: line.id,
      action: line.action,
      operatorName: staffName(line.staffId),
      operatedAt: isoText(line.at),
      content: line.detail.content,
    })),
  };
}
