// The desk's own plays lock no courts and have players of their own, so nothing moves for anybody else.

import { PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { backdated, DAY, HOUR, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import { confirmPayment, paymentTypesOf, payOrder, refundOrder, type Order } from '../../core/ledger.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { venuePicture } from '../../core/pictures.ts';
import { at } from '../../core/queue.ts';
import { staffIdOf } from '../../core/staff.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes } from '../../platform/cards/records.ts';
import { PLAY_TYPE } from '../../platform/groupplay/cast.ts';
import { playTypes } from '../../platform/groupplay/playTypes.ts';
import { beginPlay, cancelPlay, finishPlay, placePlay } from '../../platform/groupplay/running.ts';
import { storePlays, type StorePlay } from '../../platform/groupplay/storePlays.ts';
import { byCard, byWechat } from '../../platform/payment/seeding.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { heldOn } from '../../platform/signup/seeding.ts';
import { callRoll } from '../../platform/signup/signups.ts';
import { PLAY, PLAY_ENROLLMENT, PLAYER } from './cast.ts';
import { cancelWait, enrollMember, offerToWaitlist } from './enrolling.ts';

const { cardHolder, online, inCash, seller, first, second, leaver } = PLAYER;

/** Counted back from three this afternoon, so that the desk has worked by day whenever the world starts. */
const hoursAgo = <T>(hours: number, work: () => T) =>
  backdated(momentOf(today(), 15 * 60 + (hours % 50)) - hours * HOUR, work);

/**
 * Dates the placing at 15:20 five days ago: 120 hours back, with 120 % 50 = 20 minutes added to
 * three o'clock. That has to lie before the first enrollment, which is 96 hours back.
 */
function open(
  id: number,
  name: string,
  daysAhead: number,
  hours: [number, number],
  typeId: number = PLAY_TYPE.coached,
) {
  // These two fields belong to the type and must not reach the play, so they are split off before
  // the rest is spread into it.
  const { businessId: _business, enabled: _enabled, ...type } = playTypes.need(typeId);
  const held = heldOn(daysAhead, hours, STORE.chaoyang, []);
  // Later entries win, so the play's own id and name must stand after the type's fields, which
  // bring an id and a name of their own.
  return hoursAgo(120, () =>
    placePlay({
      ...type,
      ...held,
      id,
      kind: 'group_play',
      typeId,
      name,
      cover: venuePicture(type.sportId, id),
      typedPlace: '教学场',
      holdsCourts: 'never',
      unitsPerSeat: 1,
      createdBy: staffIdOf(PEOPLE.academic),
    }),
  );
}

/**
 * Returns the enrollment whether or not there is anything to pay. Without a pay function an order
 * is left as it is; without an order, pay is not called.
 */
function enroll(
  play: StorePlay,
  player: Person,
  hours: number,
  pay?: (order: Order) => unknown,
  id?: number,
  remark = '',
) {
  return hoursAgo(hours, () => {
    const file = openMemberFile(player.id, play.storeId);
    const signup = { id, staffId: staffIdOf(PEOPLE.academic), advisorId: null, allowWaitlist: true, remark };
    const enrollment = enrollMember(play, file, signup);
    const order = orderOf(enrollment);
    // now() is read inside the backdated work, so the payment falls two minutes after the
    // enrollment, not two minutes after the seeding.
    if (order) backdated(now() + 2 * MINUTE, () => pay?.(order));
    return enrollment;
  });
}

function inCashAtDesk(order: Order): void {
  // The payment type is found by its exact name; if the business has none of that name, the id is
  // 0.
  const typeId = paymentTypesOf(order.businessId).find(({ name }) => name === '现金')?.id ?? 0;
  const payment = payOrder(order, { method: 'desk', typeId, takenBy: staffIdOf(PEOPLE.academic) });
  confirmPayment(payment, { by: staffIdOf(PEOPLE.finance) });
}

/**
 * Buys the first size of the card type and pays for it at once. The card's id goes back to the
 * caller, because byCard needs it to make a way to pay.
 */
function buyPlayCard(player: Person): number {
  const type = cardTypes.need(CARD_TYPE.playUses);
  const [item] = type.items;
  if (!item) throw new Error(`${type.name} has no size`);
  const { order, card } = orderCard(player.id, type, item, { storeId: STORE.chaoyang });
  byWechat(order);
  return card.id;
}

function seedDeskPlays(): void {
  const staffId = staffIdOf(PEOPLE.academic);
  // Forty days back lies after the players joined, 60 days ago, and before the first enrollment.
  // This one card then pays in both plays below.
  const withCard = byCard(hoursAgo(40 * 24, () => buyPlayCard(cardHolder)));

  // The calls run from the longest ago to the latest, 96 hours down to 25, so each finds the play
  // as the earlier ones left it. The first four bring a way to pay; the three after them bring
  // none.
  const queued = open(PLAY.queued, '教练陪打 · 双打站位', 2, [14, 16]);
  enroll(queued, cardHolder, 96, withCard, PLAY_ENROLLMENT.byCard);
  enroll(queued, online, 93, byWechat, PLAY_ENROLLMENT.online, '左手持拍，想多练反手');
  enroll(queued, inCash, 74, inCashAtDesk);
  enroll(queued, seller, 71, byWechat);
  const gaveUp = enroll(queued, leaver, 52);
  enroll(queued, first, 49, undefined, PLAY_ENROLLMENT.waiting, '有空位请电话通知');
  enroll(queued, second, 27);
  // Dated two hours after the last player joined, so the wait that ends here has others behind it.
  hoursAgo(25, () => cancelWait(gaveUp, staffId, '会员改约了别的场次'));

  const offered = open(PLAY.offered, '教练陪打 · 发球上网', 3, [10, 12]);
  const onOffer = enroll(offered, seller, 95, byWechat, PLAY_ENROLLMENT.onOffer);
  // The order is kept rather than the enrollment, since refundOrder below takes an order.
  const left = orderOf(enroll(offered, leaver, 92, byWechat));
  enroll(offered, cardHolder, 73, withCard);
  enroll(offered, online, 70, byWechat);
  const served = enroll(offered, second, 51);
  // The refund must come before the lookup: served joined without paying, and an order that the
  // freed place brings can be found only afterwards. It is then paid six minutes later.
  hoursAgo(48, () => {
    if (left) refundOrder(left, '临时出差', 'done');
    const order = orderOf(served);
    if (order) backdated(now() + 6 * MINUTE, () => byWechat(order));
  });
  // A day after the refund, so the freed place has been dealt with by the time this one is
  // offered.
  hoursAgo(24, () => offerToWaitlist(onOffer, staffId));

  open(PLAY.empty, '教练陪打 · 底线对拉', 6, [16, 18]);
  // Zero days ahead puts it on today, so catchUpWithToday meets it. It is called off here first,
  // and its cancelled state makes that loop pass it over.
  const rainedOut = open(PLAY.cancelled, '午间网球畅打', 0, [12, 14], PLAY_TYPE.rally);
  hoursAgo(26, () => cancelPlay(rainedOut, '预报有雨，室外场停用', staffId));
}

function markAllPresent(play: StorePlay): void {
  // Answers already given are kept; the gaps alone are filled in.
  for (const enrollment of enrolledIn(play)) if (!enrollment.rollCall) callRoll(enrollment, 'present');
}

/** The desk has kept up with the day so far. What is still to come is left to it. */
function catchUpWithToday(): void {
  for (const play of Object.values(STORE).flatMap((storeId) => storePlays.onDay(storeId, today()))) {
    if (play.state === 'cancelled' || play.startsAt > now()) continue;
    at(play.startsAt, () => beginPlay(play));
    // At 15:00 a play from 14 to 16 has been begun and is left running, while one from 12 to 14
    // goes on to its roll and its finish.
    if (play.endsAt > now()) continue;
    at(play.startsAt, () => markAllPresent(play));
    at(play.endsAt, () => finishPlay(play));
  }
}

/**
 * The order matters: players must be members before the desk enrolls them, and the desk's plays
 * must exist before the day is caught up with.
 */
export function seedPlays(): void {
  for (const { id, phone, name, gender } of Object.values(PLAYER)) {
    addMember({ id, phone, nickname: name, gender, joinedAt: now() - 60 * DAY });
  }
  for (const play of storePlays.where(({ state }) => state === 'completed')) {
    backdated(play.startsAt - 5 * MINUTE, () => markAllPresent(play));
  }
  seedDeskPlays();
  catchUpWithToday();
}
