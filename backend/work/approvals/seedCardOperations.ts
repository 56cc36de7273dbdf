// Each application is for a card of its own, held by a member whom nothing else names.

import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, onPastDay, today } from '../../core/clock.ts';
import {
  confirmPayment,
  paymentTypeFor,
  payOrder,
  refundsOf,
  reviewInFinance,
  type Order,
} from '../../core/ledger.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import { staffIdOf } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes, type HeldCard } from '../../platform/cards/records.ts';
import { balanceOf, expiryOf, saleOf } from '../../platform/cards/standing.ts';
import { decideOperation, fileOperation } from '../cards/operations.ts';
import type { CardOperation, OperationType } from '../cards/records.ts';
import { quoteRefund } from '../cards/refunding.ts';
import { LEAVING, OPERATION, TRAVELLING } from './cast.ts';

const { lessons, courtUses, courtValue, playUses, gold } = CARD_TYPE;

/**
 * The minute follows from day and hour and stays below 60, so the hour holds. For 33 days ago at
 * 14, 231 + 182 = 413 leaves 53, hence 14:53.
 */
const onDay = <T>(daysAgo: number, hour: number, work: () => T) =>
  onPastDay(daysAgo, hour * 60 + ((daysAgo * 7 + hour * 13) % 60), work);

const fileFor = (name: string, phone: string) =>
  openFileByPhone(phone, STORE.chaoyang, {
    name,
    advisorId: staffIdOf(PEOPLE.advisor),
    channelId: CHANNEL.walkIn,
  });

/**
 * Opens the member's file, orders the card and pays for it, all at one past moment. Later
 * operations on the card must be dated after the sale, since each one works on what the earlier
 * calls left behind.
 */
function sell(
  name: string,
  phone: string,
  typeId: number,
  daysAgo: number,
  channel: 'wechat' | 'pos' = 'wechat',
) {
  const type = cardTypes.need(typeId);
  // The first size of the type is the one sold.
  const [item] = type.items;
  if (!item) throw new Error(`${type.name} has no size`);
  const advisorId = staffIdOf(PEOPLE.advisor);
  return onDay(daysAgo, 14, () => {
    const sale = { createdBy: advisorId, credit: { advisorId }, opening: 'at-once' } as const;
    const { order, card } = orderCard(fileFor(name, phone).memberId, type, item, sale);
    const payment = payOrder(order, {
      method: 'desk',
      typeId: paymentTypeFor(BUSINESS.chenguang, channel).id,
    });
    // A payment that carries a review is confirmed by finance on the spot, so the sale is not left
    // waiting for it.
    if (payment.review) confirmPayment(payment, { by: staffIdOf(PEOPLE.finance) });
    return card;
  });
}

/**
 * Only the applications that stay waiting are given an id; other code can then reach them through
 * `OPERATION`.
 */
const file = (
  card: HeldCard,
  type: OperationType,
  remark: string,
  args: CardOperation['args'],
  id?: number,
) => fileOperation(card, { id, type, args, remark, appliedBy: staffIdOf(PEOPLE.advisor) });

const decide = (operation: CardOperation, approved: boolean, remark: string) =>
  decideOperation(operation, { approved, by: staffIdOf(PEOPLE.manager), remark });

/** All that is left, at its full value: no penalty. */
function wholeRefund(card: HeldCard, refundKind = 'actual') {
  // One quote supplies the amount asked for and both expected figures, so they match each other.
  // The amount asked for is the original one, not the one under the refund rules.
  const { originalAmount, ruleRefundAmount } = quoteRefund(card, balanceOf(card));
  return {
    refundKind,
    refundWorth: balanceOf(card),
    refundAmount: originalAmount,
    expectedOriginalAmount: originalAmount,
    expectedRuleRefundAmount: ruleRefundAmount,
  };
}

/**
 * Reads `today` with the clock moved to the expiry plus the extra days, which gives the new expiry
 * in the form that `today` returns. The card should have an expiry: without one the count starts
 * from zero, and 60 days would land in 1970.
 */
const laterBy = (card: HeldCard, days: number) => ({
  expiredAt: backdated((expiryOf(card) ?? 0) + days * DAY, today),
});

/**
 * Three finished cases: a change of credit that was approved, a cancellation carried through to
 * its refund, and an extension that was refused. Each `onDay` runs its work at once, so the calls
 * for a card must stand in the order of their dates.
 */
function seedDecided(): void {
  const credited = sell('邓可欣', '13601729458', playUses, 33);
  const handOver = { new: { advisorId: staffIdOf(PEOPLE.withNotices), salesOrigin: CHANNEL.referral } };
  const statistics = onDay(31, 10, () =>
    file(credited, 'statistics', '冯雪的会员介绍来的，交给她跟进', handOver),
  );
  onDay(31, 16, () => decide(statistics, true, '已与介绍人核实'));

  const mistaken = sell('叶知秋', '15810926374', courtUses, 15, 'pos');
  const cancellation = onDay(14, 9, () => file(mistaken, 'cancellation', '开错了卡种，未使用', {}));
  // The only decision here made without staff notices. The refunds it leads to are dealt with by
  // finance the same afternoon.
  onDay(14, 11, () => withoutStaffNotices(() => decide(cancellation, true, '审核通过')));
  onDay(14, 16, () => {
    const verdict = { approved: true, by: staffIdOf(PEOPLE.finance), remark: '已退回原卡' };
    const byHand = { via: 'offline', channel: '其他', day: today() } as const;
    // The refunds are looked up after the approval at 11, and each is recorded as paid back
    // outside the system. The cast to `Order` holds because `sell` sold this card through an
    // order.
    for (const owed of refundsOf(saleOf(mistaken) as Order)) reviewInFinance(owed, verdict, byHand);
  });

  const idle = sell('潘俊杰', '13716384092', courtUses, 150);
  const extension = onDay(9, 15, () => file(idle, 'extension', '最近没时间来', laterBy(idle, 180)));
  onDay(8, 10, () => decide(extension, false, '无特殊原因，请走付费延期'));
}

function seedWaiting(): void {
  const moving = sell('谭雨泽', '18511362847', gold, 48);
  const forOwner = onDay(4, 11, () =>
    file(moving, 'refund', '举家迁居外地，申请免手续费', wholeRefund(moving), OPERATION.refundForOwner),
  );
  // The manager has already consented to this one, so it stands a stage further than the others
  // below, which nobody has decided yet.
  onDay(3, 10, () => decide(forOwner, true, '情况属实，建议同意'));

  const migrated = sell('石静怡', '13521847603', lessons, 70);
  // The remark speaks of three lessons signed on paper, the gap between 12 and 9. The amount comes
  // to 18,000 for each of the 9.
  const level = { worth: 12, surplusWorth: 9, surplusAmount: 162_000 };
  onDay(3, 15, () => file(migrated, 'leveling', '三节课纸质签到，未录入系统', level, OPERATION.leveling));

  const shared = sell('康博文', '15901628475', courtUses, 26);
  const limits = { new: { daily: 2, stadium: [STORE.chaoyang, STORE.haidian] } };
  onDay(2, 10, () => file(shared, 'limit', '公司搬到中关村，希望两店通用', limits, OPERATION.limit));

  const passedOn = sell('梁婉清', '13810592736', playUses, 40);
  // The receiving member's file is opened at 16, an hour before the application, because the
  // transfer needs that member's id. The worth passes over whole, 10 for 10.
  const transfer = {
    originalWorth: 10,
    toMemberId: onDay(2, 16, () => fileFor('梁皓然', '13810592781')).id,
    targetCardTypeId: passedOn.itemId,
    targetWorth: 10,
    targetAmount: 68_000,
    expiredAt: today(140),
  };
  onDay(2, 17, () => file(passedOn, 'transfer', '怀孕暂停运动，转给弟弟', transfer, OPERATION.transfer));

  const commuting = sell('夏天宇', '18701453829', courtValue, 21);
  // A change of store is filed as a refund too. Only the kind differs; the worth and amounts are
  // worked out as for money paid back.
  const storeChange = wholeRefund(commuting, 'transfer_stadium');
  onDay(1, 10, () => file(commuting, 'refund', '搬家，转到望京店', storeChange, OPERATION.storeChange));

  const busy = sell('任思彤', '13693218574', lessons, 160);
  const fee = { extensionDays: 60, paidType: 2, paidWorth: 1 };
  onDay(1, 14, () => file(busy, 'paid_extension', '备考两个月', fee, OPERATION.paidExtension));

  const away = sell(TRAVELLING.name, TRAVELLING.phone, courtUses, 165);
  onDay(1, 16, () => file(away, 'extension', '外派出差两个月', laterBy(away, 60), OPERATION.extension));

  const hurt = sell(LEAVING.name, LEAVING.phone, lessons, 12);
  onDay(1, 19, () => file(hurt, 'refund', '跟腱受伤，申请全额退', wholeRefund(hurt), OPERATION.refund));
}

export function seedCardOperations(): void {
  seedDecided();
  seedWaiting();
}
