/*
 * Gives the regular member a history of court orders and a few coming ones, most of them under the
 * fixed ids of COURT_ORDER. Each goes through bookCourts with its usual checks, at a moment set
 * back in time, and is then paid, cancelled, refunded or left waiting by a callback. The courts
 * and terms must exist before the first booking, so seedBooking starts with seedCourts.
 */
import { CARD } from '../cards/cast.ts';
import { PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, MINUTE, minutesOf, momentOf, now, today } from '../../core/clock.ts';
import { cancelOrder, refundOrder, setPayDeadline, type Order } from '../../core/ledger.ts';
import { byCard, byWechat } from '../payment/seeding.ts';
import { bookCourts } from './booking.ts';
import { COURT_ORDER, courtIdOf } from './cast.ts';
import { timesOf } from './cells.ts';
import { courts, courtTerms } from './records.ts';
import { seedCourts } from './seedCourts.ts';

/**
 * Negative daysAhead lies in the past. Hours may be a fraction where the cells are shorter than an
 * hour.
 */
type Visit = [storeId: number, court: number, daysAhead: number, hour: number, hours: number];

function book(id: number | undefined, visit: Visit, then: (order: Order) => unknown, at?: number): Order {
  const [storeId, number, daysAhead, hour, hours] = visit;
  const day = today(daysAhead);
  const court = courts.need(courtIdOf(storeId, number));
  // 19:00 for 1.5 hours on a grid of 30 minutes takes the cells at 1140, 1170 and 1200.
  const cells = timesOf(courtTerms.need(storeId))
    .filter((time) => hour * 60 <= time && time < (hour + hours) * 60)
    .map((time) => ({ court, time }));
  // The earlier of two moments. A visit 47 days ago was booked two days before it began; one in 5
  // days was booked 2 hours ago, since two days before its start is still to come.
  const bookedAt = at ?? Math.min(now() - (7 - daysAhead) * HOUR, momentOf(day, hour * 60) - 2 * DAY);
  // The callback runs at the backdated moment as well, so a past visit is paid or cancelled before
  // it starts. bookCourts would refuse these past days at the real time.
  return backdated(bookedAt, () => {
    const order = bookCourts({ id, memberId: PEOPLE.regular.id, storeId, day, cells });
    then(order);
    return order;
  });
}

const { chaoyang, haidian, wangjing, fengtai, tongzhou } = STORE;

function seedPastOrders() {
  book(COURT_ORDER.invoiced, [chaoyang, 5, -47, 19, 2], byWechat);
  book(COURT_ORDER.playedEarlier, [chaoyang, 6, -40, 10, 1], byWechat);
  book(undefined, [wangjing, 7, -33, 19, 1.5], byWechat);
  book(undefined, [chaoyang, 3, -26, 19, 2], byCard(CARD.courtValue));
  book(undefined, [haidian, 2, -19, 20, 1], byCard(CARD.gold));
  book(COURT_ORDER.refunded, [chaoyang, 7, -15, 16, 1], (order) => {
    byWechat(order);
    refundOrder(order, '临时出差', 'done');
  });
  book(COURT_ORDER.playedByUses, [chaoyang, 4, -12, 18, 1], byCard(CARD.courtUses));
  book(COURT_ORDER.cancelled, [haidian, 4, -8, 14, 2], cancelOrder);
  book(undefined, [chaoyang, 3, -5, 19, 2], byCard(CARD.courtValue));
  book(COURT_ORDER.playedElsewhere, [fengtai, 3, -3, 19, 2], byWechat);
  book(COURT_ORDER.played, [chaoyang, 5, -2, 9, 2], byWechat);
}

function seedComingOrders() {
  // At 14:20 this is 19, so the visit is today at 19:00, and at least four hours remain however
  // far the hour has run. From 17:00 on it would be 22 or later, and the visit moves to 08:00
  // tomorrow.
  const laterHour = Math.floor(minutesOf(now()) / 60) + 5;
  const soon: Visit = laterHour < 22 ? [chaoyang, 4, 0, Math.max(8, laterHour), 1] : [chaoyang, 4, 1, 8, 1];
  book(COURT_ORDER.soon, soon, byWechat);
  book(COURT_ORDER.toRedeem, [tongzhou, 3, 1, 15, 2], byWechat);
  book(COURT_ORDER.comingByCard, [chaoyang, 3, 2, 18, 1], byCard(CARD.courtValue));
  book(COURT_ORDER.coming, [chaoyang, 4, 3, 19, 2], byWechat);
  book(COURT_ORDER.refundInReview, [haidian, 4, 5, 20, 1], (order) => {
    byWechat(order);
    refundOrder(order, '球友时间有变', 'store');
  });
  const waits = (order: Order) => setPayDeadline(order, now() + 30 * MINUTE);
  // Booked at the present moment, because the deadline is counted from now() inside the backdated
  // call. With the usual 3 hours back, the half hour would already be over.
  book(COURT_ORDER.unpaid, [chaoyang, 6, 4, 14, 2], waits, now());
}

export function seedBooking(): void {
  seedCourts();
  seedPastOrders();
  seedComingOrders();
}
