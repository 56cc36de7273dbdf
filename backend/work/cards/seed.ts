/*
 * Fills the system with example members and cards by running the real operations on past days.
 * `seed` enrols two people, sells them cards, books and cancels court hours, extends one card and
 * stops another. The steps lean on each other: members must exist before a sale, a card before it
 * pays, and a request before it is decided. Each step runs through `onDay`, which sets the day and
 * the minute that it happens at.
 */
import { BUSINESS, CHANNEL, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { onPastDay, today } from '../../core/clock.ts';
import { confirmPayment, paymentTypeFor, payOrder, refundOrder, type Tender } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { staffIdOf } from '../../core/staff.ts';
import { placeCourtOrder } from '../../platform/booking/booking.ts';
import { freeSlots } from '../../platform/booking/cells.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { payByCard } from '../../platform/cards/paying.ts';
import { cardTypes, PAID_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import { stopCard } from '../../platform/cards/validity.ts';
import { HELD, HOLDER, PARTNER } from './cast.ts';
import { decideOperation, fileOperation } from './operations.ts';

const storeId = STORE.chaoyang;

/**
 * Spreads the work between 10:00 and 12:59 while giving the same minute on every run. For 39 days
 * back, 39 * 37 = 1443, which leaves 3 after division by 180, so the time is 10:03.
 */
const onDay = <T>(daysBack: number, work: () => T) =>
  onPastDay(daysBack, 10 * 60 + ((daysBack * 37) % 180), work);

function enrol({ id, phone, name, gender }: Person): void {
  addMember({ id, phone, nickname: name, gender });
  openMemberFile(id, storeId, { advisorId: staffIdOf(PEOPLE.advisor), channelId: CHANNEL.referral });
}

/**
 * `size` is the position in the type's list of items, not an item id. A position that doesn't
 * exist throws, so a changed catalogue shows up at once.
 */
function sell(
  buyer: Person,
  cardId: number,
  typeId: number,
  size: number,
  tender: Tender = { method: 'wechat' },
) {
  const type = cardTypes.need(typeId);
  const item = type.items[size];
  if (!item) throw new Error(`${type.name} has no size ${size}`);
  const advisorId = staffIdOf(PEOPLE.advisor);
  const sale = { cardId, createdBy: advisorId, credit: { advisorId }, opening: 'at-once' } as const;
  const { order, card } = orderCard(buyer.id, type, item, sale);
  const payment = payOrder(order, tender);
  // Some tenders leave a payment with a review, which finance confirms within the same step.
  if (payment.review) confirmPayment(payment, { by: staffIdOf(PEOPLE.finance) });
  return card;
}

/** Books a morning hour for the day after. */
function play({ id, memberId }: HeldCard) {
  const day = today(1);
  const free = freeSlots(storeId, day).filter(({ time }) => time >= 10 * 60 && time < 11 * 60);
  // All cells must be on one court, so those on the court of the first free cell are kept. With
  // nothing free the list is empty and `play` returns null without booking.
  const cells = free.filter(({ court }) => court === free[0]?.court);
  if (cells.length === 0) return null;
  const order = placeCourtOrder({ memberId, storeId, day, cells });
  payByCard(order, id);
  return order;
}

export function seed(): void {
  const advisorId = staffIdOf(PEOPLE.advisor);
  const managerId = staffIdOf(PEOPLE.manager);
  onDay(110, () => [HOLDER, PARTNER].forEach(enrol));

  const stored = onDay(110, () => sell(HOLDER, HELD.stored, CARD_TYPE.courtValue, 1));
  // Every day here is later than the sale 110 days back, since the card must exist before it can
  // pay.
  for (const daysBack of [102, 88, 67, 46, 25]) onDay(daysBack, () => play(stored));
  onDay(39, () => {
    const calledOff = play(stored);
    // There is nothing to refund if no hour was free that day.
    if (calledOff) refundOrder(calledOff, '临时出差', 'done');
  });
  // Once approved, these 30 free days count against the 90 that `termPlans.ts` allows for each
  // card, which leaves 60.
  const args = { extensionDays: 30, paidType: PAID_TYPE.free };
  const extension = onDay(37, () =>
    fileOperation(stored, {
      type: 'paid_extension',
      args,
      remark: '出差一个月，无法到店',
      appliedBy: advisorId,
    }),
  );
  onDay(36, () => decideOperation(extension, { approved: true, by: managerId, remark: '审核通过' }));

  onDay(30, () => sell(HOLDER, HELD.season, CARD_TYPE.playMonths, 1));
  onDay(14, () => sell(HOLDER, HELD.lessons, CARD_TYPE.lessons, 1));
  const typeId = paymentTypeFor(BUSINESS.chenguang, 'cash').id;
  onDay(2, () =>
    sell(HOLDER, HELD.cash, CARD_TYPE.playUses, 0, { method: 'desk', typeId, takenBy: managerId }),
  );

  const stopped = onDay(17, () => sell(PARTNER, HELD.stopped, CARD_TYPE.playMonths, 0));
  onDay(7, () => {
    stopCard(stopped);
    const content = '已停用，剩余有效期冻结；脚踝扭伤，休养一个月';
    logOperation('card', stopped.id, '停卡', { staffId: managerId, content });
  });
}
