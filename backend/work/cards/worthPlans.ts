// The operations that take worth off a card other than by refunding a part of it.

import { DAY, dayOf, isoText, now } from '../../core/clock.ts';
import { classOf, paymentOf, refundAtOnce } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import {
  checkHolds,
  checkSettled,
  fundingOf,
  levelCard,
  refundableOnCard,
  transferCard,
  voidCard,
} from '../../platform/cards/moving.ts';
import { ITEM_TYPE, movementsOf } from '../../platform/cards/records.ts';
import {
  balanceOf,
  daysBetween,
  isTimeCard,
  totalOf,
  usesOf,
  valueLeftOf,
  valueOf,
} from '../../platform/cards/standing.ts';
import { invoiceOf } from '../../platform/invoice/records.ts';
import { phoneOf } from '../members/records.ts';
import { itemNameOf, leastUnitPriceOf, requireItemOnSale } from './catalogue.ts';
import { businessOf } from './finding.ts';
import { dayIn, wholeIn, worthIn, worthText, yuan, type Planner } from './plan.ts';

/**
 * Takes worth off one card and opens a new card with it, for another member or the same one. The
 * amounts on the two sides are set apart: what leaves is valued by the card, what arrives is given
 * by staff, and the difference is the handling fee.
 */
export const planTransfer: Planner = (card, args, filed) => {
  const originalWorth = worthIn(args, 'originalWorth', card.terms.itemType);
  checkHolds(card, originalWorth);
  const receiver = requireFile(args.int('toMemberId'), businessOf(card));
  if (receiver.state !== 'normal') refuse('接受人已停用或在黑名单中，不能转入');
  const { type, item } = requireItemOnSale(businessOf(card), args.int('targetCardTypeId'));
  if (type.storeId !== card.storeId) refuse('该卡项不在这张卡所属门店销售');

  // 0 is falsy and so refused here, which also keeps the unit price below from dividing by zero.
  const worth = worthIn(args, 'targetWorth', type.itemType) || refuse('请输入转入数量');
  const amount = wholeIn(args, 'targetAmount', '请输入转入价值');
  const originalAmount = valueOf(card, originalWorth);
  if (amount > originalAmount) refuse('转入价值不能超过转出价值');
  // Stops a small amount from being spread over too many units: 10000 for 20 units is 500 each,
  // which is refused if the lowest price allowed is 600.
  if (amount / worth < leastUnitPriceOf(type, item)) refuse('转入数量过多，低于该卡项允许的最低单价');

  // Today and the last day both count, so a card that ends today is valid for 1 day, and one that
  // ended yesterday for 0.
  const askedDays = daysBetween(now(), dayIn(args, 'expiredAt')) + 1;
  // The worth of a time card is its days, so the validity follows from it and the date asked for
  // serves as a check.
  const validDays = type.itemType === ITEM_TYPE.days ? worth : askedDays;
  const lastDay = dayOf(now() + (validDays - 1) * DAY);
  if (validDays < 1) refuse('过期时间不能早于今天');
  // An approval that comes a day later moves the end of a time card along.
  if (validDays !== askedDays && !filed) refuse(`时间卡按天计，转入 ${worth} 天时过期时间应为 ${lastDay}`);

  // Never negative, as a larger amount was refused above: 10000 out and 9000 in leave a fee of
  // 1000.
  const handlingFee = originalAmount - amount;
  const fee = handlingFee > 0 ? `，手续费 ${yuan(handlingFee)}` : '';
  return {
    payload: {
      toMemberId: receiver.id,
      toMemberName: receiver.name,
      toMemberPhone: phoneOf(receiver),
      targetCardName: itemNameOf(type, item),
      originalWorth,
      originalAmount,
      targetItemType: type.itemType,
      targetCategory: type.category,
      worth,
      amount,
      expiredAt: isoText(Date.parse(`${lastDay}T23:59:59+08:00`)),
      handlingFee,
    },
    summary: `转出 ${worthText(card, originalWorth)}，转入${receiver.name}的${type.name}${fee}`,
    // The new card gets a copy of the catalogue item with the worth, price and validity of this
    // transfer in place of its own.
    carryOut(_, by) {
      const received = transferCard(card, {
        worth: originalWorth,
        toMemberId: receiver.memberId,
        type,
        item: { ...item, worth, price: amount, validDays },
        by,
      });
      // Members who move worth between their own cards get no notice.
      if (received.memberId !== card.memberId) {
        const content = `${type.name}（${worthText(received, worth)}）已转入您的账户，有效期至 ${lastDay}。`;
        notifyMember(received.memberId, { title: '收到一张会员卡', content });
      }
      return { newCardId: received.id };
    },
  };
};

export const planCancellation: Planner = (card) => {
  checkSettled(card);
  // All that was paid goes back, so none of it may have gone elsewhere.
  const hasLost = movementsOf(card.id).some(({ kind, worth }) => worth < 0 && kind !== 'leveling');
  if (usesOf(card).length > 0 || hasLost) refuse('该卡已经使用过、转出或退过，不能注销，请走退卡');
  const funding = fundingOf(card);
  const paid = funding.flatMap((order) => paymentOf(order) ?? []);
  if (paid.some((payment) => invoiceOf(payment)?.issue)) refuse('购卡款已开发票，需先红冲后再申请');
  // Money paid online is turned away here, so `carryOut` below refunds payments of other classes.
  if (paid.some((payment) => classOf(payment) === 'online')) refuse('线上支付购买的卡不能注销，请走退卡');
  const amount = refundableOnCard(card);
  // A card may have been leveled down since it was bought, and then less value is left on it than
  // was paid.
  if (amount > valueLeftOf(card)) refuse('退款金额超过可退金额');
  return {
    payload: {},
    summary: `会员卡已注销${amount > 0 ? `，已付的 ${yuan(amount)} 由财务退回` : ''}`,
    carryOut({ remark, appliedBy }, by) {
      voidCard(card, by);
      // A card can have several funding orders, and each is refunded on its own.
      for (const order of funding) refundAtOnce(order, `卡注销：${remark}`, { appliedBy });
    },
  };
};

/**
 * Sets the total, the balance and the value left to given figures, rather than adding or taking a
 * difference. A figure that has moved since the filing would be overwritten, hence the comparison
 * with the filed payload.
 */
export const planLeveling: Planner = (card, args, filed) => {
  checkSettled(card);
  const worth = worthIn(args, 'worth', card.terms.itemType);
  const surplusWorth = worthIn(args, 'surplusWorth', card.terms.itemType);
  const surplusAmount = wholeIn(args, 'surplusAmount', '请填写剩余金额');
  if (surplusWorth > worth) refuse('剩余购买量不能大于购买量');
  // The card has changed since the request, and the new figures would undo that. A time card's days just pass.
  const { originalWorth, originalSurplusWorth } = filed?.payload ?? {};
  // A time card of 30 days with 20 left at filing has 18 left two days later, yet its total is
  // still 30, so the total is compared. For other cards a changed balance means that the card was
  // used or altered.
  if (
    filed &&
    (isTimeCard(card) ? originalWorth !== totalOf(card) : originalSurplusWorth !== balanceOf(card))
  ) {
    refuse('申请之后卡内剩余有变化，请拒绝后重新申请');
  }
  const change = (before: number, after: number) => `${worthText(card, before)} → ${worthText(card, after)}`;
  return {
    payload: {
      originalWorth: totalOf(card),
      worth,
      originalSurplusWorth: balanceOf(card),
      surplusWorth,
      originalSurplusAmount: valueLeftOf(card),
      surplusAmount,
    },
    summary: `购买量 ${change(totalOf(card), worth)}，剩余 ${change(balanceOf(card), surplusWorth)}`,
    carryOut: (_, by) => levelCard(card, { total: worth, worth: surplusWorth, value: surplusAmount }, by),
  };
};
