// The desk's customers have cards of their own and play on past days only, so no free court moves.

import { BUSINESS, CHANNEL, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { backdated, DAY, MINUTE, momentOf, now, onPastDay, today } from '../../core/clock.ts';
import {
  amountDue,
  failRefund,
  paymentTypesOf,
  payOrder,
  refundOrder,
  reviewAtStore,
  reviewInFinance,
  sellerOfStore,
  type DeskTender,
  type Order,
} from '../../core/ledger.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { addMember } from '../../core/people.ts';
import { staffIdOf } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import { placeCourtOrder } from '../../platform/booking/booking.ts';
import { cellKey, holdersOf, onlineCourtsOf, timesOf } from '../../platform/booking/cells.ts';
import { courtTerms } from '../../platform/booking/records.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { lessPenalty, refundCard, type CardRefund } from '../../platform/cards/moving.ts';
import { payByCard } from '../../platform/cards/paying.ts';
import { cardTypes, type HeldCard } from '../../platform/cards/records.ts';
import { valueOf } from '../../platform/cards/standing.ts';
import { INVOICE_TYPE } from '../../platform/invoice/records.ts';
import { decideInvoice, requestInvoice } from '../../platform/invoice/rules.ts';
import { ADVISOR, CUSTOMER, PAYMENT, REFUND } from './cast.ts';
import { confirmReceipt, rejectReceipt } from './reviewing.ts';
import { slipPicture } from './slip.ts';

const { transferring, unlucky, company, rainedOut, movingAway, injured, weekly, parent } = CUSTOMER;

/**
 * The minute is derived from the day, so times look uneven yet repeat on every run: 24 days ago at
 * 11 gives 24 * 17 = 408, and 408 % 60 = 48, so 11:48. Calls for the same day share that minute,
 * which leaves their order to the hour.
 */
export const onDay = <T>(daysAgo: number, hour: number, work: () => T) =>
  onPastDay(daysAgo, hour * 60 + ((daysAgo * 17) % 60), work);

/** That long ago, but never before midnight. */
export const earlierToday = <T>(minutes: number, work: () => T) =>
  backdated(Math.max(momentOf(today()), now() - minutes * MINUTE), work);

/**
 * Throws on an unknown name, so a renamed payment type stops the seed at once instead of failing
 * later on a missing id.
 */
function typeNamed(name: string) {
  const type = paymentTypesOf(BUSINESS.chenguang).find((each) => each.name === name);
  if (!type) throw new Error(`No payment type is called ${name}`);
  return type;
}

/**
 * The order's creator counts as the one who took the money, or the manager if there is none. The
 * notes are spread last and so can override any of these fields.
 */
const collect = (order: Order, typeName: string, notes?: Partial<DeskTender>) =>
  payOrder(order, {
    method: 'desk',
    typeId: typeNamed(typeName).id,
    takenBy: order.createdBy ?? staffIdOf(PEOPLE.manager),
    ...notes,
  });

/**
 * The size is an index into the items of the card type, not a quantity, and one out of range
 * throws.
 */
function sell(buyer: Person, typeId: number, size: number) {
  const type = cardTypes.need(typeId);
  const item = type.items[size];
  if (!item) throw new Error(`${type.name} has no size ${size}`);
  const advisorId = staffIdOf(ADVISOR);
  // Odd member ids count as won by short video and even ones by the review site, which gives a mix
  // that is the same on every run.
  const credit = { advisorId, channelId: buyer.id % 2 ? CHANNEL.shortVideo : CHANNEL.reviewSite };
  return orderCard(buyer.id, type, item, { createdBy: advisorId, credit, opening: 'at-once' });
}

/** Two hours on a court that was free then. */
function book(buyer: Person, day: string, hour: number, storeId: number = STORE.chaoyang): Order {
  const held = holdersOf(storeId, day);
  // Times are minutes of the day, and the end is exclusive: for hour 20 they run from 1200 up to
  // but not including 1320.
  const times = timesOf(courtTerms.need(storeId)).filter(
    (time) => hour * 60 <= time && time < (hour + 2) * 60,
  );
  // A court stays in only if none of its cells in that span is held.
  const free = onlineCourtsOf(storeId)
    .map((court) => times.map((time) => ({ court, time })))
    .filter((some) => some.every((cell) => !held.has(cellKey(cell))));
  // The buyer's id picks among the free courts: with five free, id 912 takes index 2. With none
  // free, the remainder by 0 is NaN, so cells is undefined and the error below is thrown.
  const cells = free[buyer.id % free.length];
  if (!cells) throw new Error(`No court is free on ${day} at ${hour}`);
  return placeCourtOrder({ memberId: buyer.id, storeId, day, cells });
}

/** Booked for the next evening, and paid by WeChat. */
function bookOnline(buyer: Person): Order {
  // Inside onDay, tomorrow is counted from the backdated day. Calls therefore go back at least two
  // days, so that the evening of play is already over.
  const order = book(buyer, today(1), 20);
  payOrder(order, { method: 'wechat' });
  return order;
}

/**
 * Reads the amount still due, so the slip is drawn before the payment is collected.
 */
const bankSlip = (payer: Person, order: Order) =>
  slipPicture('转账电子回单', {
    付款人: payer.name,
    收款人: sellerOfStore(order.storeId).name,
    金额: yuanWithUnit(amountDue(order)),
    交易日期: today(),
    附言: order.title,
  });

/**
 * Payments that are already decided, told in the order of their dates. The first sale supplies
 * both the payment to invoice and the card that later pays for courts.
 */
function seedSettledPayments(): void {
  const by = staffIdOf(PEOPLE.finance);
  const gold = onDay(24, 11, () => {
    const { order, card } = sell(company, CARD_TYPE.gold, 1);
    return { card, payment: collect(order, '支付宝', { id: PAYMENT.invoiced }) };
  });
  const purchaser = { personal: false, title: '北京青禾建筑设计有限公司', taxNo: '91110105MA01K7R52G' };
  const form = { type: INVOICE_TYPE.ordinary, purchaser, goodsName: '体育服务费' };
  // Requested the day before it is decided, and on a payment that was collected the day before
  // that.
  const invoice = onDay(23, 10, () => requestInvoice([gold.payment], form));
  onDay(22, 15, () => decideInvoice(invoice, true));
  // Each booking is for the evening of the same past day, paid from the card that was bought on
  // day 24.
  for (const daysAgo of [20, 13, 6]) {
    onDay(daysAgo, 9, () => payByCard(book(company, today(), 20), gold.card.id));
  }

  const pos = onDay(9, 16, () =>
    collect(sell(parent, CARD_TYPE.lessons, 0).order, 'POS 刷卡', { id: PAYMENT.confirmed }),
  );
  onDay(8, 10, () => confirmReceipt(pos, { by, remark: '已与 POS 日结单核对' }));
  const wrong = onDay(5, 14, () =>
    collect(sell(weekly, CARD_TYPE.playUses, 0).order, '现金', { id: PAYMENT.rejected }),
  );
  // The rejection costs the customer the order, so the sale is made afresh that afternoon under
  // the right payment type.
  onDay(4, 10, () => rejectReceipt(wrong, { by, remark: '当日现金没有这笔，实际是美团团购' }));
  onDay(4, 15, () => collect(sell(weekly, CARD_TYPE.playUses, 0).order, '美团团购'));
}

function seedWaitingPayments(): void {
  // Set before a payment of this type is collected below, so the reviewer is in place when it
  // arrives.
  typeNamed('集团账户转账').reviewerIds = [staffIdOf(PEOPLE.finance)];
  earlierToday(25, () => {
    const { order } = sell(transferring, CARD_TYPE.lessons, 1);
    const vouchers = [bankSlip(transferring, order)];
    collect(order, '对公转账', { id: PAYMENT.transfer, vouchers, remark: '手机银行转账，尾号 6628' });
  });
  earlierToday(70, () =>
    collect(sell(unlucky, CARD_TYPE.courtUses, 0).order, '对公转账', {
      id: PAYMENT.neverCame,
      remark: '客户说已转，回单稍后补',
    }),
  );
  earlierToday(140, () =>
    collect(sell(company, CARD_TYPE.courtValue, 2).order, '集团账户转账', {
      id: PAYMENT.forFinanceOnly,
      remark: '公司团建用卡',
    }),
  );
  onDay(1, 17, () =>
    collect(book(weekly, today(), 20, STORE.haidian), '现金', { id: PAYMENT.cashElsewhere }),
  );
}

/**
 * Approves unless the third argument says otherwise.
 */
const verdictBy = (person: Person, remark: string, approved = true) => ({
  approved,
  by: staffIdOf(person),
  remark,
});

/**
 * Starts at the store's review and names a member of staff as applicant, which the local ask in
 * seedSettledRefunds does not.
 */
const askAtDesk = (order: Order, reason: string, id: number) =>
  refundOrder(order, reason, 'store', { id, appliedBy: staffIdOf(PEOPLE.academic) });

function seedSettledRefunds(): void {
  const { manager, finance } = PEOPLE;
  const ask = (order: Order, reason: string, id?: number) => refundOrder(order, reason, 'store', { id });

  const reasons = ['临时加班', '搭档发烧了', '订错了日期', '孩子学校有活动'];
  // Each round books at noon for the next evening, then asks, passes the store and passes finance
  // on the day of play, before the court's start at 20:00. The buyers alternate, and only the
  // first refund gets a fixed id.
  [21, 18, 15, 11, 7, 3].forEach((daysAgo, index) => {
    const order = onDay(daysAgo + 1, 12, () => bookOnline(index % 2 ? weekly : parent));
    const id = index === 0 ? REFUND.done : undefined;
    // The four reasons repeat, so index 4 takes the first again. The fallback text only satisfies
    // the type, as the remainder is always within the list.
    const refund = onDay(daysAgo, 9, () => ask(order, reasons[index % reasons.length] ?? '', id));
    onDay(daysAgo, 10, () => reviewAtStore(refund, verdictBy(manager, '场地已转给候补客户')));
    onDay(daysAgo, 14, () => reviewInFinance(refund, verdictBy(finance, '审批通过')));
  });

  const late = onDay(6, 13, () => bookOnline(unlucky));
  // Day 5 has minute 25, so this is asked at 18:25 and refused at 19:25, 35 minutes before the
  // court's start.
  const refused = onDay(5, 18, () => ask(late, '不想去了', REFUND.refused));
  onDay(5, 19, () => reviewAtStore(refused, verdictBy(manager, '临近开场，场地已无法转售', false)));

  const early = onDay(4, 8, () => bookOnline(injured));
  // Begins at processing, past both reviews, so that the payout can fail straight away.
  onDay(4, 9, () =>
    failRefund(refundOrder(early, '膝盖不适', 'processing', { id: REFUND.failed }), '商户账户余额不足'),
  );

  const dark = onDay(3, 15, () => bookOnline(movingAway));
  const underWay = onDay(1, 10, () => askAtDesk(dark, '场地灯光故障', REFUND.processing));
  onDay(1, 11, () => reviewAtStore(underWay, verdictBy(manager, '情况属实')));
  // The one decision here that is not backdated: it bears the present time, while the refunds
  // above were settled on earlier days.
  reviewInFinance(underWay, verdictBy(finance, '审批通过'));
}

function seedWaitingRefunds(): void {
  const { manager, finance } = PEOPLE;
  const cash = onDay(2, 18, () => {
    const order = book(parent, today(), 20);
    return { order, payment: collect(order, '现金') };
  });
  // The cash is confirmed before its refund is asked for, so the refund concerns money that has
  // been received.
  onDay(1, 10, () => confirmReceipt(cash.payment, { by: staffIdOf(finance), remark: '' }));
  const ofCash = earlierToday(200, () => askAtDesk(cash.order, '球网损坏，未能开场', REFUND.ofCash));
  // Forty minutes after the request. Shortly after midnight both times are held at midnight, and
  // only the order of these calls keeps the request first.
  earlierToday(160, () => reviewAtStore(ofCash, verdictBy(manager, '情况属实，同意全额退')));

  // Booked two days ago for yesterday evening, which fits the reason given. No review follows, so
  // it goes on waiting for the store.
  const wet = onDay(2, 11, () => bookOnline(rainedOut));
  earlierToday(15, () => askAtDesk(wet, '昨晚下雨，场地湿滑没有打成', REFUND.atStore));
}

function seedCardRefunds(): void {
  // Takes its arguments from the signature of sell, so a change there carries over. The card is
  // paid for in the same backdated moment.
  const sold = (daysAgo: number, ...what: Parameters<typeof sell>) =>
    onDay(daysAgo, 15, () => {
      const { order, card } = sell(...what);
      collect(order, '微信支付');
      return card;
    });
  // The amount is worked out here and is therefore left out of the terms. A refund of kind none
  // keeps the full value of what is returned, and any other loses the penalty.
  const handBack = (card: HeldCard, reason: string, terms: Omit<CardRefund, 'amount'>) => {
    const value = valueOf(card, terms.worth);
    const amount = terms.kind === 'none' ? value : lessPenalty(card, value);
    refundCard(card, reason, 'finance', { ...terms, amount, appliedBy: staffIdOf(ADVISOR) });
  };

  const stored = sold(45, movingAway, CARD_TYPE.gold, 0);
  // Uses the card once between its sale and its return, so it is handed back partly spent.
  onDay(30, 9, () => payByCard(book(movingAway, today(), 20), stored.id));
  earlierToday(95, () => handBack(stored, '工作调动，离开北京', { id: REFUND.ofCard, worth: 200_000 }));

  const lessons = sold(16, injured, CARD_TYPE.lessons, 0);
  // Drawn up front, since the request below attaches it by its data URL.
  const note = slipPicture('诊断证明', {
    姓名: injured.name,
    诊断: '右膝半月板损伤',
    建议: '三个月内避免剧烈运动',
    日期: today(-2),
  });
  earlierToday(240, () =>
    handBack(lessons, '膝伤需要休养，原付款账户已注销', {
      id: REFUND.toBank,
      worth: 12,
      path: 'bank',
      attachments: [{ name: '诊断证明', url: note }],
    }),
  );

  const uses = sold(12, rainedOut, CARD_TYPE.playUses, 0);
  earlierToday(300, () =>
    handBack(uses, '剩余次数已折抵课时费', { id: REFUND.noPayout, worth: 10, kind: 'none' }),
  );
}

export function seedFinance(): void {
  // The members must exist before anything is sold to them. They joined 60 days ago, ahead of the
  // earliest sale, which lies 45 days back.
  for (const { id, phone, name, gender } of Object.values(CUSTOMER)) {
    addMember({ id, phone, nickname: name, gender, joinedAt: now() - 60 * DAY });
  }
  seedSettledPayments();
  seedCardRefunds();
  // Notices to staff are held back for these finished refunds only; the waiting ones seeded next
  // run outside the wrapper.
  withoutStaffNotices(seedSettledRefunds);
  seedWaitingRefunds();
  seedWaitingPayments();
}
