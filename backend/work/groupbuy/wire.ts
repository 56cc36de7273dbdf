/*
 * Shapes offers, orders and log lines for the clients. Statuses and counts are worked out from the
 * records at the moment of the call, so they follow payments, cancellations and the clock. The
 * order detail builds on the plain order and adds its payments.
 */
import { isoText, now } from '../../core/clock.ts';
import { amountCharged, paymentOf } from '../../core/ledger.ts';
import type { LogLine } from '../../core/log.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { staffMembers, staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { phoneOf } from '../members/records.ts';
import {
  balanceOf,
  hasPaid,
  isGranted,
  ordersOfOffer,
  stands,
  statusOf,
  type GroupOrder,
  type Offer,
} from './records.ts';

/**
 * `price` carries the list price and `miniPrice` the group price. Unpaid orders take places but
 * are not in `paidCount`: with a quota of 40, three paid and two unpaid give 3 paid and 35 left.
 * Without a quota the places left are null.
 */
export function offerToWire(offer: Offer) {
  const orders = ordersOfOffer(offer.id);
  return {
    id: offer.id,
    activityId: offer.id,
    goodsName: offer.goodsName,
    limitMinutes: offer.limitMinutes,
    expireAt: isoText(offer.endsAt),
    groupSize: offer.groupSize,
    price: offer.listPrice,
    miniPrice: offer.price,
    depositPrice: offer.deposit,
    paidCount: orders.filter(hasPaid).length,
    surplusCount: offer.quota === null ? null : offer.quota - orders.filter(stands).length,
    memberItems: [{ num: offer.leastSize }],
    leaderItems: [],
  };
}

/**
 * `lifecycleStatus` uses the bounds that joining obeys: running from the start moment, ended at
 * the end moment itself. `status` stays 1 throughout.
 */
export const activityToWire = ({ id, activityName, startsAt, endsAt }: Offer) => ({
  id,
  name: activityName,
  startTime: isoText(startsAt),
  endTime: isoText(endsAt),
  status: 1,
  lifecycleStatus: now() < startsAt ? 'waiting' : now() < endsAt ? 'running' : 'ended',
});

/**
 * The leader's order is the one whose id equals its team's; it gets a null `leaderOrderId`, and
 * the others get the team's id. Member fields stay empty when there is no file.
 */
export function orderToWire(order: GroupOrder) {
  const { id, team, first } = order;
  const file = fileOf(first.memberId, first.businessId);
  return {
    id,
    orderId: first.id,
    groupBuyId: team.offer.id,
    leaderOrderId: id === team.id ? null : team.id,
    isLeader: id === team.id,
    orderStatus: statusOf(order),
    memberId: file?.id,
    memberName: file?.name,
    memberPhone: file ? phoneOf(file) : null,
    goodsName: team.offer.goodsName,
    stadiumId: first.storeId,
    stadiumName: stores.need(first.storeId).name,
    advisorId: team.advisorId,
    advisorName: staffMembers.get(team.advisorId ?? 0)?.name,
    depositAmount: team.offer.deposit,
    payAmount: team.offer.price,
    isGrant: isGranted(order),
    teamFailed: team.state === 'failed',
    launchType: team.openedByAdvisor ? 2 : 1,
    createdAt: isoText(first.createdAt),
  };
}

/**
 * `balanceAmount` is what was charged once the balance is paid, what the offer leaves due while
 * the order stands, and 0 after it has ended. The due amount shows even while the team is still
 * forming.
 */
export function orderDetailToWire(order: GroupOrder) {
  const { first, balance, team } = order;
  const payment = paymentOf(first);
  const balancePaid = balance?.state === 'paid';
  return {
    ...orderToWire(order),
    orderTitle: first.title,
    paymentId: payment?.id ?? null,
    initialPayment: payment ? { amount: amountCharged(first) } : null,
    balancePaymentId: (balance && paymentOf(balance)?.id) ?? null,
    balanceAmount: balancePaid ? amountCharged(balance) : stands(order) ? balanceOf(team.offer) : 0,
    balancePaid,
  };
}

export const logToWire = ({ id, action, at, staffId, detail }: LogLine) => ({
  id,
  action,
  at: isoText(at),
  staffName: staffName(staffId),
  text: detail.text,
  remark: detail.remark ?? '',
});
