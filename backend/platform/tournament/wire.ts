/*
 * Turns tournaments, events, notices and entries into the replies that clients read. States,
 * counts and flags are worked out from the records at each call, so a reply is true for its moment
 * only. The detail builds on the card and adds events and notices, while an entry is described
 * against its event's present terms. Where a member's id is passed, the reply also tells what that
 * member follows or has entered.
 */
import { dateTimeText, dayOf } from '../../core/clock.ts';
import { isOpen, openRefundOf } from '../../core/ledger.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { signupStateOf, termsOf, type cancelEntry } from './entering.ts';
import { matchesIn, matchesOf } from './matches.ts';
import {
  entriesIn,
  entriesOf,
  entryStatusOf,
  eventsOf,
  followOf,
  holdsPlace,
  isApproved,
  lastDayOf,
  noticesOf,
  SIGNUP_MODE,
  tournamentStatusOf,
  viewCountOf,
  type Entry,
  type Notice,
  type Tournament,
  type TournamentEvent,
} from './records.ts';

export const STAGE_LABEL = { group: '小组赛', main: '淘汰赛' };

/**
 * Keeps the first of equal values in its place, so the stages below come in the order in which
 * their matches do.
 */
export const distinct = <T>(values: T[]) => [...new Set(values)];

/**
 * Sixteen characters hold the day, hour and minute, the form in which an organiser's edit sends
 * the deadline back. No moment gives an empty text.
 */
const minuteText = (moment: number | null) => (moment === null ? '' : dateTimeText(moment).slice(0, 16));

export const stagesToWire = (event: TournamentEvent) =>
  distinct(matchesIn(event).map(({ stage }) => stage)).map((key) => ({ key, label: STAGE_LABEL[key] }));

export function followToWire(tournament: Tournament, memberId?: number) {
  const follow = followOf(tournament, memberId);
  return { followed: follow !== undefined, pinned: follow?.pinned ?? false };
}

/**
 * Spread into the detail as well, so a field added or renamed here changes both replies.
 */
export const cardToWire = (tournament: Tournament, memberId?: number) => ({
  tournament_id: tournament.id,
  title: tournament.title,
  cover_image: tournament.cover,
  series_code: tournament.seriesCode,
  series_name: tournament.seriesName,
  sport_type_id: tournament.sportId,
  sport_name: SPORT_NAMES[tournament.sportId],
  status: tournamentStatusOf(tournament),
  city_name: tournament.place.cityName,
  address: tournament.place.address,
  start_date: tournament.days[0],
  end_date: lastDayOf(tournament),
  match_dates: tournament.days,
  entry_count: entriesOf(tournament).filter(holdsPlace).length,
  view_count: viewCountOf(tournament),
  is_brand: tournament.isBrand,
  ...followToWire(tournament, memberId),
});

function eventToWire(event: TournamentEvent, memberId?: number) {
  const all = entriesIn(event);
  const own = all.filter((entry) => entry.memberId === memberId);
  // A member can have several entries in an event. The latest that holds a place goes first, even
  // if a later one was cancelled; without one, the latest of all is shown.
  const mine = own.findLast(holdsPlace) ?? own.at(-1);
  // The two flags built on this are not opposites: an event whose signup has not begun, or is open
  // but not taken in the app, is neither open nor closed.
  const state = signupStateOf(event);
  // Levels go out times ten, so 3.5 becomes 35. Two zeros mean no limit, and the rating system is
  // then left empty.
  const [min, max] = event.levels;
  return {
    event_id: event.id,
    name: event.name,
    category: event.category,
    gender_limit: event.genderLimit,
    pair_signup: event.pairSignup,
    birth_from: event.birthFrom,
    birth_to: event.birthTo,
    rating_system: min || max ? 'NTRP' : '',
    rating_min: min * 10,
    rating_max: max * 10,
    draw_size: event.drawSize,
    signup_limit: event.signupLimit,
    paid_limit: event.paidLimit,
    signup_count: all.filter(holdsPlace).length,
    approved_count: all.filter(isApproved).length,
    signup_from: minuteText(event.signupFrom),
    signup_to: minuteText(event.signupTo),
    fee_cent: event.fee,
    fee_mode: event.feeMode,
    format_desc: event.formatDesc,
    stages: stagesToWire(event),
    my_entry_id: mine?.id ?? 0,
    my_entry_status: mine ? entryStatusOf(mine) : 0,
    signup_open: state === 'open' && event.tournament.signupMode === SIGNUP_MODE.inApp,
    signup_closed: state === 'closed' || state === 'full',
  };
}

const noticeToWire = (notice: Notice) => ({
  notice_id: notice.id,
  title: notice.title,
  content: notice.content,
  link_url: notice.linkUrl,
  publish_date: dayOf(notice.publishedAt),
  popup: notice.popup,
});

export function detailToWire(tournament: Tournament, memberId?: number) {
  const events = eventsOf(tournament).map((event) => eventToWire(event, memberId));
  // Newest first; the pop-up notices are filtered from this list and keep its order.
  const notices = noticesOf(tournament.id)
    .sort((a, b) => b.publishedAt - a.publishedAt)
    .map(noticeToWire);
  // A draw exists from the first match on, a schedule only once some match has a slot.
  const matches = matchesOf(tournament);
  return {
    ...cardToWire(tournament, memberId),
    subtitle: tournament.subtitle,
    banners: tournament.banners,
    signup_mode: tournament.signupMode,
    audience_type: tournament.audience,
    area_name: tournament.place.areaName,
    lat: tournament.place.lat,
    lon: tournament.place.lon,
    stadium_id: tournament.storeId ?? 0,
    sub_venues: tournament.subVenues,
    signup_from: minuteText(tournament.signupFrom),
    signup_to: minuteText(tournament.signupTo),
    organizer_name: tournament.organizerName,
    co_organizer_name: tournament.coOrganizerName,
    contact_name: tournament.contactName,
    contact_phone: tournament.contactPhone,
    rules_text: tournament.rulesText,
    registration_note: tournament.registrationNote,
    refund_note: tournament.refundNote,
    external_signup_url: tournament.externalSignupUrl,
    events,
    notices,
    popup_notices: notices.filter(({ popup }) => popup),
    has_schedule: matches.some(({ slot }) => slot),
    has_draw: matches.length > 0,
    can_signup: events.some((event) => event.signup_open),
  };
}

export function entryToWire(entry: Entry) {
  const { event, entrant, order } = entry;
  const { tournament } = event;
  const present = termsOf(event);
  // The terms kept with the entry are matched by key to those of today. If the address was edited
  // since, its field holds both texts and is marked as changed. A term that no longer exists reads
  // as empty now, and so counts as changed unless it was empty before.
  const fields = entry.terms.map((term) => {
    const current = present.find(({ key }) => key === term.key)?.value ?? '';
    return { ...term, current, changed: current !== term.value };
  });
  return {
    entry_id: entry.id,
    tournament_id: tournament.id,
    tournament_title: tournament.title,
    cover_image: tournament.cover,
    start_date: tournament.days[0],
    address: tournament.place.address,
    event_id: event.id,
    event_name: event.name,
    name: entrant.name,
    phone: entrant.phone,
    birth_date: entrant.birthDate,
    gender: entrant.gender,
    school: entrant.school,
    partner_name: entry.partner?.name ?? '',
    status: entryStatusOf(entry),
    // Of an entry that has ended nothing is owed: a fee beside it would read as one still to pay.
    fee_cent: holdsPlace(entry) || order?.state === 'paid' ? entry.fee : 0,
    paid: order?.state === 'paid',
    order_id: order?.id ?? 0,
    payment_method: entry.paymentMethod,
    remark: [entry.remark, noteOn(entry)].filter(Boolean).join('；'),
    created_at: dateTimeText(entry.createdAt),
    snapshot: { taken_at: minuteText(entry.createdAt), fields },
    changed_fields: fields.filter(({ changed }) => changed).map(({ label }) => label),
  };
}

/**
 * Without a refund nothing is pending and the amount is 0. A refund that is no longer open still
 * shows its amount.
 */
export const cancellationToWire = ({ refund, alreadyRequested }: ReturnType<typeof cancelEntry>) => ({
  refund_pending: refund !== undefined && isOpen(refund),
  refund_amount: refund?.amount ?? 0,
  alreadyRequested,
});

/** What the entry's status alone does not tell. */
function noteOn(entry: Entry): string {
  // The order of the checks matters: the state of the money comes before the cancelled tournament,
  // so an entrant whose refund is under way reads about that. An entry without an order can only
  // get the last note, and only while it holds a place.
  const { order, event } = entry;
  if (order?.state === 'refunded') return '报名费已原路退回';
  if (order && openRefundOf(order)) return '报名费退款处理中';
  return event.tournament.cancelled && holdsPlace(entry) ? '赛事已取消' : '';
}
