// The tournaments that members run.

import { DAY, isDay, MINUTE, momentOf, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { TENNIS } from '../../core/sports.ts';
import type { Input } from '../../http/Input.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { cancelEntry, isPhone, moveFeeOrders, reviewEntry, tellAbout, termsOf } from './entering.ts';
import { addEvent, addTournament } from './publishing.ts';
import {
  CATEGORY,
  entries,
  entriesIn,
  entriesOf,
  events,
  eventsOf,
  FEE_MODE,
  GENDER_LIMIT,
  holdsPlace,
  lastDayOf,
  tournaments,
  type Entry,
  type Tournament,
} from './records.ts';
import { cardToWire, distinct, entryToWire } from './wire.ts';

/**
 * An absent field gives null, meaning no limit, while a field that is there but unreadable is
 * refused rather than dropped. The pattern is tied only to the start of the text, so seconds after
 * the minutes are ignored.
 */
function momentIn(input: Input, name: string): number | null {
  if (!input.has(name)) return null;
  // Without a match the fallback list leaves the day empty, and isDay then decides. With 18:30 the
  // minutes after the start of the day are 18 * 60 + 30 = 1110.
  const [, day = '', hours, minutes] = /^(\S+) (\d\d):(\d\d)/.exec(input.text(name)) ?? [];
  return isDay(day) ? momentOf(day, Number(hours) * 60 + Number(minutes)) : refuse('报名时间格式不正确');
}

/** A deadline includes its last minute. */
function windowIn(input: Input) {
  // A null deadline passes through the && untouched. 18:30 is kept as the last millisecond before
  // 18:31.
  const signupTo = momentIn(input, 'signup_to');
  return { signupFrom: momentIn(input, 'signup_from'), signupTo: signupTo && signupTo + MINUTE - 1 };
}

/**
 * Only a number that the given table lists gets through: for CATEGORY that is 1, 2 or 3, and 0 is
 * refused, whereas GENDER_LIMIT lists 0 and accepts it.
 */
function codeIn(input: Input, name: string, codes: Record<string, number>): number {
  return Object.values(codes).includes(input.int(name)) ? input.int(name) : refuse('比赛项目设置不正确');
}

/**
 * Zero is let through on purpose of the records, where a limit of 0 is none; only negative numbers
 * are refused.
 */
const countIn = (input: Input, name: string) =>
  input.int(name) >= 0 ? input.int(name) : refuse('比赛项目设置不正确');

/**
 * The result serves both events.update and addEvent in organize, so its keys have to match the
 * fields of TournamentEvent. Levels are not read here, and a new event gets them from the defaults
 * of addEvent.
 */
const readEvent = (input: Input) => ({
  name: input.text('name').trim() || refuse('比赛项目名称不能为空'),
  category: codeIn(input, 'category', CATEGORY),
  genderLimit: codeIn(input, 'gender_limit', GENDER_LIMIT),
  pairSignup: input.flag('pair_signup'),
  birthFrom: input.text('birth_from'),
  birthTo: input.text('birth_to'),
  drawSize: countIn(input, 'draw_size'),
  signupLimit: countIn(input, 'signup_limit'),
  paidLimit: countIn(input, 'paid_limit'),
  fee: countIn(input, 'fee_cent'),
  feeMode: codeIn(input, 'fee_mode', FEE_MODE),
  formatDesc: input.text('format_desc'),
  ...windowIn(input),
});

function readTournament(input: Input) {
  // Repeated days collapse and the rest are put in order, because lastDayOf, closingOf and others
  // take the first and last elements as the first and last day. The 10th, the 3rd and the 10th
  // again become the 3rd and the 10th.
  const [first, ...later] = distinct(input.list('match_dates').map(String)).sort();
  if (!first || ![first, ...later].every(isDay)) refuse('请选择比赛日期');
  if (input.int('sport_type_id') !== TENNIS) refuse('目前仅支持网球赛事');
  if (!isPhone(input.text('contact_phone'))) refuse('请填写正确的联系电话');
  const window = windowIn(input);
  // The bound is the midnight that ends the first match day. A deadline of 23:59 on that day still
  // passes, and one of 00:00 on the next day is refused.
  if (window.signupTo && window.signupTo >= momentOf(first) + DAY) refuse('报名截止不能晚于比赛日期');
  return {
    title: input.text('title').trim() || refuse('请填写赛事名称'),
    cover: input.text('cover_image'),
    sportId: TENNIS,
    seriesCode: input.text('series_code'),
    seriesName: input.text('series_name'),
    audience: input.int('audience_type'),
    place: {
      cityCode: input.text('city_code'),
      cityName: input.text('city_name'),
      areaName: input.text('area_name'),
      address: input.text('address').trim() || refuse('请填写比赛地点'),
      lat: input.number('lat'),
      lon: input.number('lon'),
    },
    days: [first, ...later] satisfies Tournament['days'],
    ...window,
    organizerName: input.text('organizer_name'),
    contactName: input.text('contact_name'),
    contactPhone: input.text('contact_phone'),
    rulesText: input.text('rules_text'),
    refundNote: input.text('refund_note'),
  };
}

/**
 * Hands the tournament back, so a route can check ownership and fetch in one expression. A
 * tournament run by a store has a null organizerId and therefore matches no member.
 */
function ownTournament(call: Call, id: number): Tournament {
  const member = requireMember(call);
  const tournament = tournaments.need(id);
  return tournament.organizerId === member.id ? tournament : refuse('只有赛事发起人可以操作', 403);
}

function tellEntrants(tournament: Tournament, concerned: Entry[], title: string, content: string): void {
  // Entries are narrowed to those that hold a place at this moment, then to distinct members, so
  // someone with three entries gets one message. The organizer, who may have entered too, is left
  // out.
  for (const memberId of distinct(concerned.filter(holdsPlace).map((entry) => entry.memberId))) {
    if (memberId !== tournament.organizerId) tellAbout(tournament, memberId, title, content);
  }
}

/** Everything is read and checked before anything changes. */
function organize(call: Call): Tournament {
  const organizerId = requireMember(call).id;
  // A tournament_id of 0 means a new tournament; from here on an undefined `before` marks that
  // case.
  const before = call.int('tournament_id') ? ownTournament(call, call.int('tournament_id')) : undefined;
  if (before?.cancelled) refuse('赛事已取消，不能修改');
  const fields = readTournament(call);
  // An event id counts only if its event hangs on the very tournament being edited. For a new
  // tournament `before` is undefined, which no event's tournament equals.
  const planned = call.records('events').map((input) => ({
    event: input.int('event_id')
      ? events.need(input.int('event_id'), ({ tournament }) => tournament === before)
      : undefined,
    fields: readEvent(input),
  }));
  if (planned.length === 0) refuse('至少保留一个比赛项目');
  // The submitted list is the whole set of events, not a patch: an existing event that it leaves
  // out is to be removed.
  const dropped = before ? eventsOf(before).filter((old) => !planned.some(({ event }) => event === old)) : [];
  // Unpaid, pending and approved entries block the removal; rejected and cancelled ones do not.
  const entered = dropped.find((event) => entriesIn(event).some(holdsPlace));
  if (entered) refuse(`「${entered.name}」已有人报名，不能删除`);

  const termsNow = (entry: Entry) => JSON.stringify(termsOf(entry.event));
  // Has to be taken before the updates below, since termsNow reads the event as it stands when
  // called. Taken later, both sides of the comparison would be equal and nobody would be told.
  const relied = (before ? entriesOf(before) : []).map((entry) => ({ entry, terms: termsNow(entry) }));
  const tournament = before ? tournaments.update(before, fields) : addTournament({ ...fields, organizerId });
  moveFeeOrders(tournament);
  for (const { id } of dropped) events.remove(id);
  // An event that was sent with its id is updated rather than replaced, so entries filed for it
  // stay attached.
  for (const plan of planned) {
    if (plan.event) events.update(plan.event, plan.fields);
    else addEvent(tournament, plan.fields);
  }
  // JSON text compares the terms by content, so saving without a change tells nobody. For a new
  // tournament the list is empty.
  const affected = relied.filter(({ entry, terms }) => termsNow(entry) !== terms).map(({ entry }) => entry);
  tellEntrants(
    tournament,
    affected,
    '赛事信息有更新',
    `你报名的「${tournament.title}」更新了赛事信息，请留意。`,
  );
  return tournament;
}

/** Entries with a fee stand: their members may cancel them from now on at any time, and get it back. */
export function cancelTournament(tournament: Tournament): void {
  if (tournament.cancelled) refuse('赛事已取消');
  // The comparison is strict, so a tournament can still be cancelled on its last day.
  if (lastDayOf(tournament) < today()) refuse('赛事已结束，不能取消');
  tournament.cancelled = true;
  const content = `「${tournament.title}」已取消。已支付报名费的，可在「我的赛事」取消报名并退款。`;
  // Must come before the loop below. tellEntrants skips entries that no longer hold a place, so
  // members whose entries are cancelled first would hear nothing.
  tellEntrants(tournament, entriesOf(tournament), '赛事已取消', content);
  for (const entry of entriesOf(tournament).filter(holdsPlace)) if (!entry.order) cancelEntry(entry);
}

/**
 * Apart from the list of one's own tournaments and organize itself, the handlers pass through
 * ownTournament, which checks both the sign-in and the ownership.
 */
export const organizerRoutes: Routes = {
  'POST /v1/platform/tournament/organize': (call) => ({ tournament_id: organize(call).id }),
  'GET /v1/platform/tournament/my/organized'(call) {
    const { id } = requireMember(call);
    const own = tournaments.where(({ organizerId }) => organizerId === id).reverse();
    return { items: own.map((tournament) => cardToWire(tournament, id)) };
  },
  'POST /v1/platform/tournament/:id/organize-cancel': (call) =>
    cancelTournament(ownTournament(call, call.int('id'))),
  'GET /v1/platform/tournament/:id/organize-entries': (call) => ({
    items: entriesOf(ownTournament(call, call.int('id'))).map(entryToWire),
  }),
  'POST /v1/platform/tournament/entries/:id/review'(call) {
    const entry = entries.need(call.int('id'));
    // Called only for its refusal: the path names an entry, so ownership is checked on the
    // tournament that the entry's event belongs to.
    ownTournament(call, entry.event.tournament.id);
    reviewEntry(entry, call.flag('approve'), call.text('remark'));
  },
};
