// Orders, group plays and tournaments, each as an entry of the member's list of bookings.

import { joined } from '@/lib/format/text';
import { clockMinutes, parseDay } from '@/lib/format/time';
import { hasEnded, isOwnPlay, vacancy } from '@/lib/groupplay/rules';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import { serverDate } from '@/lib/http/serverClock';
import { ORDER, type UpcomingOrder } from '@/lib/orders/types';
import {
  EntryStatus,
  TournamentStatus,
  type TournamentEntry,
  type TournamentListItem,
} from '@/lib/tournament/types';

/**
 * The type and the tables keyed by it follow from this list, so a new kind does not compile until
 * BOOKING_META and countByKind know it too.
 */
export const BOOKING_KINDS = ['course', 'space', 'play', 'tournament'] as const;

export type BookingKind = (typeof BOOKING_KINDS)[number];

export const BOOKING_META: Record<BookingKind, { label: string; unit: string; short: string }> = {
  course: { label: '我的约课', unit: '节', short: '课程' },
  space: { label: '我的订场', unit: '场', short: '场地' },
  play: { label: '我的球局', unit: '局', short: '球局' },
  tournament: { label: '我的赛事', unit: '项', short: '赛事' },
};

/**
 * Text that an entry does not have is '' and not undefined; the detail lines rely on this to leave
 * out empty rows.
 */
export interface MyBooking {
  /**
   * Unique across the merged list, since ids of different sources can be equal. The prefix tells
   * them apart: order 1 is "o1", play 1 "p1", tournament entry 1 "t1", an organized tournament 1
   * "to1".
   */
  key: string;
  kind: BookingKind;
  /** By the device's clock; 0 without a date. */
  startMs: number;
  date: string;
  /** "HH:MM"; a tournament has neither. */
  start: string;
  end: string;
  title: string;
  place: string;
  status: string;
  /** The status asks for the member's attention. */
  warn: boolean;
  route: { pathname: string; params: Record<string, string> };
  // Only orders have the rest.
  coachName: string;
  spaceName: string;
  stadiumName: string;
  orderNo: string;
  /**
   * In cents, and 0 where there is nothing to show.
   */
  amount: number;
  payWay: string;
}

type Status = Pick<MyBooking, 'status' | 'warn'>;

const calm = (status: string): Status => ({ status, warn: false });
const urgent = (status: string): Status => ({ status, warn: true });

/**
 * What each source must supply itself, because booking() has no default for it.
 */
type Essentials = Pick<MyBooking, 'key' | 'kind' | 'date' | 'title' | 'place' | 'route'> & Status;

/**
 * The given fields are spread last, so they win over the defaults. setMinutes returns the
 * timestamp and carries minutes beyond 59 into hours: "19:00" is passed as 1140 and lands on seven
 * in the evening. A date that cannot be parsed gives 0.
 */
const booking = (fields: Essentials & Partial<MyBooking>): MyBooking => ({
  startMs: parseDay(fields.date)?.setMinutes(clockMinutes(fields.start ?? '')) ?? 0,
  start: '',
  end: '',
  coachName: '',
  spaceName: '',
  stadiumName: '',
  orderNo: '',
  amount: 0,
  payWay: '',
  ...fields,
});

const dayIn = (dateTime: string) => dateTime.slice(0, 10);
/**
 * Cuts by position, so it needs the form "2024-05-01 19:00:00", of which it keeps "19:00". An
 * empty string stays empty.
 */
const clockIn = (dateTime: string) => dateTime.slice(11, 16);
/**
 * Dates written year first sort as text just as they do in time. Today is not before today, and an
 * empty date never counts as past, so undated entries stay listed.
 */
const isBefore = (dateTime: string, today: string) => dateTime !== '' && dayIn(dateTime) < today;

/**
 * An order type without an entry here is left out of the list altogether, as orderBooking returns
 * null for it.
 */
const ORDER_TYPES: Record<string, { kind: BookingKind; booked: string }> = {
  schedule: { kind: 'course', booked: '待上课' },
  space: { kind: 'space', booked: '已订场' },
  group_play: { kind: 'play', booked: '已报名' },
};

type OrderView = 'upcoming' | 'history';

/**
 * The order of the checks decides. A pending refund hides that the order is unpaid, and unpaid
 * hides that it has ended. An ended order that still waits for redemption asks for it in the
 * upcoming view, but in the history it is simply over.
 */
function orderStatus(order: UpcomingOrder, view: OrderView, booked: string): Status {
  if (order.refundPending) return urgent('退款处理中');
  if (order.status === ORDER.unpaid) return urgent('待支付');
  if (order.ended && view === 'history') return calm('已结束');
  return order.needRedeem ? urgent('待确认兑换') : calm(booked);
}

/** None for an order of any other type. */
export function orderBooking(order: UpcomingOrder, view: OrderView): MyBooking | null {
  const type = ORDER_TYPES[order.orderType];
  if (!type) return null;
  const { coachName, stadiumName, orderNo, amount, payWay } = order;
  const id = String(order.orderId);
  // The route looks at the payment status alone, so an unpaid order with a pending refund still
  // opens the payment page. The title falls back to the store when the item has no name.
  return booking({
    key: `o${id}`,
    kind: type.kind,
    date: order.date,
    start: order.startTime,
    end: order.endTime,
    title: order.itemName || stadiumName,
    place: stadiumName,
    spaceName: order.spaceNames || order.spaceName,
    coachName,
    stadiumName,
    orderNo,
    amount,
    payWay,
    ...orderStatus(order, view, type.booked),
    route:
      order.status === ORDER.unpaid
        ? { pathname: '/payment', params: { orderId: id } }
        : { pathname: '/orders/[id]', params: { id } },
  });
}

/** None for one that is over: the member's list of plays is also their history. */
export function playBooking(play: UserGroupPlay): MyBooking | null {
  // Read once, so that the end of the play and its vacancy are judged at the same moment.
  const now = serverDate();
  if (!isOwnPlay(play) || hasEnded(play, now)) return null;
  const { isShort, text } = vacancy(play, now);
  return booking({
    key: `p${play.id}`,
    kind: 'play',
    date: dayIn(play.startAt),
    start: clockIn(play.startAt),
    end: clockIn(play.endAt),
    title: play.title,
    place: joined([play.locationName, `${play.currentPlayers}/${play.maxPlayers} 人`]),
    status: text,
    warn: isShort,
    route: { pathname: '/usergroup/[id]', params: { id: String(play.id) } },
  });
}

/**
 * Any other status that gets past the checks in entryBooking is shown as signed up.
 */
const ENTRY_STATUSES: Record<number, Status> = {
  [EntryStatus.PendingPay]: urgent('待支付'),
  [EntryStatus.PendingReview]: calm('待审核'),
};

/**
 * None once the entry is rejected or cancelled, or when the tournament's first day is before
 * today.
 */
export function entryBooking(entry: TournamentEntry, today: string): MyBooking | null {
  const isOut = entry.status === EntryStatus.Rejected || entry.status === EntryStatus.Cancelled;
  if (isOut || isBefore(entry.startDate, today)) return null;
  return booking({
    key: `t${entry.entryId}`,
    kind: 'tournament',
    date: dayIn(entry.startDate),
    title: `${entry.tournamentTitle} · ${entry.eventName}`,
    place: entry.address,
    ...(ENTRY_STATUSES[entry.status] ?? calm('已报名')),
    route: { pathname: '/tournament/my', params: {} },
  });
}

/**
 * Goes by the last day, unlike entryBooking: a tournament that runs from yesterday to tomorrow
 * stays listed for its organizer, but not for somebody who entered it.
 */
export function organizedBooking(tournament: TournamentListItem, today: string): MyBooking | null {
  const { status } = tournament;
  const isOver = status === TournamentStatus.Finished || status === TournamentStatus.Cancelled;
  if (isOver || isBefore(tournament.endDate, today)) return null;
  return booking({
    key: `to${tournament.tournamentId}`,
    kind: 'tournament',
    date: dayIn(tournament.startDate),
    title: tournament.title,
    place: joined([tournament.cityName, tournament.address], ' '),
    ...calm(`我组织的 · ${tournament.entryCount} 人报名`),
    route: { pathname: '/tournament/organize', params: {} },
  });
}

/**
 * A startMs of 0 means no date. Taken as a number it would sort first, so it is swapped for the
 * largest safe integer.
 */
const rankOf = ({ startMs }: MyBooking) => startMs || Number.MAX_SAFE_INTEGER;

/** Undated ones last; those that start together keep their order. */
export const byStart = (bookings: MyBooking[]) => [...bookings].sort((a, b) => rankOf(a) - rankOf(b));

export function countByKind(bookings: readonly MyBooking[]): Record<BookingKind, number> {
  // Each kind starts at 0, so a kind without bookings has a count too.
  const counts = { course: 0, space: 0, play: 0, tournament: 0 };
  for (const { kind } of bookings) counts[kind] += 1;
  return counts;
}
