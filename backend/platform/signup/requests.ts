// How the routes of lessons and of group plays read a call and answer it alike.

import { dayOf, hhmm, minutesOf, now } from '../../core/clock.ts';
import { distanceKm, isInSearchedCity } from '../../http/distance.ts';
import { amountDue } from '../../core/ledger.ts';
import { members } from '../../core/people.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { isShop, stores } from '../../core/stores.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call } from '../../http/subject.ts';
import { creditOfInvite, type InviteTarget } from '../share/invites.ts';
import { hasVacancy, placedIn } from './places.ts';
import { orderOf, type Session } from './records.ts';
import type { SessionTable } from './SessionTable.ts';
import { signUp } from './signups.ts';

/**
 * Day lists and searches both pass through this test. `namedSession` does not, so naming an id is
 * not held back by `hidden` or a cancellation here.
 */
const isListed = ({ hidden, state }: Session) => !hidden && state !== 'cancelled';

/** The session that the field names, which has to be of the store that the call names. */
export const namedSession = <S extends Session>(call: Call, table: SessionTable<S>, field: string) =>
  table.need(call.int(field), ({ storeId }) => storeId === call.int('stadium_id', storeId));

export function sessionsOfDay<S extends Session>(
  call: Call,
  table: SessionTable<S>,
  dayField: string,
  isMeant: (session: S) => boolean = () => true,
): S[] {
  const ofDay = table.onDay(call.int('stadium_id'), call.text(dayField));
  // Filtering comes before paging, so a page is cut from rows the member may see and does not come
  // out short because of hidden ones.
  return offsetPage(call, ofDay.filter(isListed).filter(isMeant));
}

/**
 * The member signs up for themselves: no `staffId` is passed, so `signUp` applies the stricter
 * rules for members. Repeating the call while the order is unpaid answers with that same order.
 */
export function answerSignup(call: Call, session: Session, type: InviteTarget['type']) {
  const memberId = requireMember(call).id;
  const credit = creditOfInvite(call, { type, stadiumId: session.storeId, id: session.id });
  // `is_alternate` states only a willingness to wait. `signUp` gives a vacant place first and
  // reads `waitlist` just when there is none, so such a call may still be answered with an order.
  const enrollment = signUp(session, {
    memberId,
    order: { credit },
    remark: call.text('remark'),
    waitlist: call.flag('is_alternate')
      ? { cardId: call.int('card_id'), cutoffMinutes: call.int('latest_cancel_time') }
      : null,
  });
  const order = orderOf(enrollment);
  // `signUp` charges for each place it gives here, even when the amount is 0. An enrollment
  // without an order is therefore one that waits.
  if (!order) return { is_alternate: true };
  return { order: { platform_order_id: order.id, order_no: order.no, actual_amount: amountDue(order) } };
}

export const attendeesToWire = (session: Session) =>
  placedIn(session)
    .map(({ memberId }) => members.need(memberId))
    .map(({ id, nickname, avatar }) => ({
      member_id: id,
      platform_member_id: id,
      nick_name: nickname,
      avatar,
    }));

export function storeToWire({ storeId }: Session) {
  const { id, name, address, lat, lon } = stores.need(storeId);
  return { stadium_id: id, name, address, lat, lon };
}

export const kmToSession = (call: Call, session: Session) => distanceKm(call, stores.need(session.storeId));

/** The coming sessions that a search asks for, soonest first. A `maxKm` of 0 is no limit. */
export function searchSessions<S extends Session>(
  call: Call,
  table: SessionTable<S>,
  maxKm: number,
  moreWordsOf: (session: S) => string[] = () => [],
): S[] {
  const keyword = call.text('keyword').trim();
  const from = call.text('time_start') || '00:00';
  // Times are compared as text, which needs two-digit hours on both sides. '24:00' sorts after
  // every clock time, so an open end keeps a session at 23:59.
  const to = call.text('time_end') || '24:00';
  return table
    .where((session) => session.startsAt > now())
    .filter((session) => {
      const { name, sportId, storeId, startsAt } = session;
      const clock = hhmm(minutesOf(startsAt));
      const words = [name, SPORT_NAMES[sportId], stores.need(storeId).name, ...moreWordsOf(session)];
      // A sport of 0, an empty date and an empty keyword each let everything through;
      // `includes('')` is true for any word. The window takes its start but not its end: from
      // 18:00 to 20:00 keeps a session at 18:00 and drops one at 20:00.
      return (
        isListed(session) &&
        isInSearchedCity(call, stores.need(storeId)) &&
        [0, sportId].includes(call.int('sport_type_id')) &&
        ['', dayOf(startsAt)].includes(call.text('date')) &&
        from <= clock &&
        clock < to &&
        (words.some((word) => word?.includes(keyword)) || isShop(stores.need(storeId), keyword)) &&
        (maxKm === 0 || kmToSession(call, session) <= maxKm)
      );
    })
    .sort((a, b) => a.startsAt - b.startsAt);
}

/** The rows of a search: every session alone, or each store's first with room, and the store's others behind it. */
export function searchRows<S extends Session>(
  found: S[],
  oneEachStore: boolean,
): { first: S; others: S[] }[] {
  // Grouped by its own id, a session stands alone and `others` is empty. A Map keeps insertion
  // order, so rows follow the order of `found`.
  const groups = Map.groupBy(found, (session) => (oneEachStore ? session.storeId : session.id));
  return [...groups.values()].flatMap((group) => {
    // If A is full and B and C have room, B leads and A and C follow. When all are full, the
    // group's first leads.
    const first = group.find(hasVacancy) ?? group[0];
    return first ? { first, others: group.filter((session) => session !== first) } : [];
  });
}
