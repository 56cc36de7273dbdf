/*
 * Plays the tournament routes through as a guest, an entrant and an organiser, and checks the
 * replies along with orders, wallet and notices. The tests share the seeded records and one clock,
 * which each moves on from where the last left it, so their order matters. Entries made in one
 * test are still there in the next, which is why the later ones enter the same event under new
 * names.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { DAY, MINUTE, momentOf, moveClock, now, today } from '../../core/clock.ts';
import { orders, payOrder } from '../../core/ledger.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { connect } from '../../testing/connect.ts';
import { walletOf } from '../wallet/rules.ts';
import { EVENT, eventIdOf, TOURNAMENT } from './cast.ts';
import { closingOf, entriesOf, tournaments } from './records.ts';

type Wire = Record<string, unknown>;
type Items<T = Wire> = { items: T[] };
interface EntryWire {
  entry_id: number;
  order_id: number;
  /**
   * As the tests meet it: 1 is entered but unpaid, 2 paid, 3 cancelled with the refund under way,
   * 4 rejected, 5 cancelled and refunded.
   */
  status: number;
  changed_fields: string[];
}

const BASE = '/v1/platform/tournament';
const guest = connect();
const member = connect(PEOPLE.newcomer);
const organizer = connect(PEOPLE.rival);
const ENTRANT = { name: '许安然', phone: '13800000003', gender: 2 };

/**
 * The path needs the tournament's id, which is the event's without its last digit: event 123 is
 * posted under tournament 12. Fields given here override those of ENTRANT.
 */
const enter = (eventId: number, fields: Wire = {}) =>
  member<EntryWire>(`POST ${BASE}/${Math.floor(eventId / 10)}/entries`, {
    event_id: eventId,
    ...ENTRANT,
    ...fields,
  });

/**
 * Payment goes straight to the ledger, not through a route, so the entry returned still shows its
 * state before paying; statusOf reads the present one.
 */
async function enterAndPay(eventId: number, name: string) {
  const entry = await enter(eventId, { name });
  payOrder(orders.need(entry.order_id), { method: 'wechat' });
  return entry;
}

const cancel = ({ entry_id }: EntryWire) => member(`POST ${BASE}/entries/${entry_id}/cancel`);
/**
 * Reads the entry afresh from the member's own list, so that what the clock or the organiser has
 * changed since shows up.
 */
const reread = async ({ entry_id }: EntryWire) =>
  (await member<Items<EntryWire>>(`GET ${BASE}/my/entries`)).items.find(
    (entry) => entry.entry_id === entry_id,
  );
const statusOf = async (entry: EntryWire) => (await reread(entry))?.status;

test('the list heeds its filters', async () => {
  const cases: [query: string, found: (keyof typeof TOURNAMENT)[]][] = [
    ['status=3', ['closed']],
    ['status=4', ['drawn']],
    ['status=5', ['ongoing']],
    ['status=7', ['cancelled']],
    ['tab=finished', ['finished', 'clubCup']],
    ['audience_type=1', ['youth']],
    ['city_code=310000', ['shanghai']],
    ['category=2&gender_limit=3', ['open']],
    ['series_code=CLUB&sport_type_id=2', ['badminton']],
    ['keyword=周子航', ['clubCup']],
    ['keyword=会员杯 周子航', ['clubCup']],
    ['keyword=红土', []],
  ];
  // Staff have published more.
  const announced = new Set<unknown>(Object.values(TOURNAMENT));
  // The order of the list is compared too, so 'finished' has to come before 'clubCup'. The query
  // serves as the message of a failure and tells which case it was.
  for (const [query, found] of cases) {
    const { items } = await guest<Items>(`GET ${BASE}/list?${query}`);
    assert.deepEqual(
      items.map((item) => item.tournament_id).filter((id) => announced.has(id)),
      found.map((key) => TOURNAMENT[key]),
      query,
    );
  }
});

test('an entry that does not suit its event is refused in words', async () => {
  // This unpaid entry sets up two of the cases: the same name is refused as already entered, and
  // another name finds the event full.
  await enter(EVENT.badmintonSingles);
  const cases: [eventId: number, fields: Wire, words: RegExp][] = [
    [EVENT.men, {}, /仅限男子/],
    [EVENT.mixed, {}, /搭档/],
    [EVENT.boysUnder12, { gender: 1, birth_date: '2001-01-01' }, /年龄要求/],
    [EVENT.badmintonSingles, {}, /已报名/],
    [EVENT.badmintonSingles, { name: '许安心' }, /名额已满/],
    [eventIdOf(TOURNAMENT.youth, 3), { birth_date: today(-8 * 365) }, /尚未开始/],
    [eventIdOf(TOURNAMENT.closed, 1), {}, /已截止/],
    [eventIdOf(TOURNAMENT.offline, 1), {}, /联系主办方/],
    [eventIdOf(TOURNAMENT.cancelled, 1), {}, /已取消/],
  ];
  // Each pattern is tested against the error, so a refusal for some other reason fails the case as
  // well.
  for (const [eventId, fields, words] of cases) await assert.rejects(enter(eventId, fields), words);

  // The unpaid entry lapses with its order, and frees the last place.
  moveClock(11 * MINUTE);
  assert.equal((await enter(EVENT.badmintonSingles, { name: '许安心' })).status, 1);
});

test('a paid entry stands until its refund is done, and its event can then be entered again', async () => {
  const entry = await enterAndPay(EVENT.rookies, '许安然');
  const pending = { refund_pending: true, refund_amount: 8000 };
  assert.deepEqual(await cancel(entry), { ...pending, alreadyRequested: false });
  // Asking twice must not start a second refund: the reply is the same but for alreadyRequested.
  assert.deepEqual(await cancel(entry), { ...pending, alreadyRequested: true });
  assert.equal(await statusOf(entry), 3);
  // Somebody else's entry is reported as not existing, even to another signed-in member.
  await assert.rejects(organizer(`POST ${BASE}/entries/${entry.entry_id}/cancel`), /不存在/);

  moveClock(3 * MINUTE);
  assert.equal(await statusOf(entry), 5);
  // A tournament has days, not hours.
  const news = noticesOf(PEOPLE.newcomer.id, 'system').map(({ content }) => content);
  // The pattern allows just a space between the day and 的, so a time of day in the notice would
  // fail it.
  assert.ok(news.some((content) => /^\d{4}-\d\d-\d\d 的「.*退款已完成/.test(content)));
  assert.equal((await enter(EVENT.rookies)).status, 1);
});

test('the organiser gets the fee, and a rejection takes it back to the entrant', async () => {
  const earned = () => walletOf(PEOPLE.rival.id).totalIn;
  const before = earned();
  const entry = await enterAndPay(EVENT.rivalsSingles, '许安然');
  // The fee of 60 yuan counts as the organiser's income once it is paid, before any review.
  assert.deepEqual([await statusOf(entry), earned()], [2, before + 6000]);

  const review = `POST ${BASE}/entries/${entry.entry_id}/review`;
  await assert.rejects(member(review, { approve: true }), /发起人/);
  await organizer(review, { approve: true });
  // Taking an approval back may only put a slip right.
  await organizer(review, { approve: false });
  // The first refusal only undid the approval: the entry is back at 2, and the money has not
  // moved.
  assert.deepEqual([await statusOf(entry), earned()], [2, before + 6000]);
  // With no approval left to undo, the same request now rejects the entry. Its refund needs the
  // clock to move before the order is refunded and the income is back where it was.
  await organizer(review, { approve: false });
  moveClock(3 * MINUTE);
  assert.deepEqual(
    [await statusOf(entry), orders.need(entry.order_id).state, earned()],
    [4, 'refunded', before],
  );
  await assert.rejects(organizer(review, { approve: true }), /已被拒绝/);
  // The bar applies to the rejected entrant, not to the member's account: the next line enters
  // another name from the same account.
  await assert.rejects(enter(EVENT.rivalsSingles), /不能再次报名/);
  assert.equal((await enter(EVENT.rivalsSingles, { name: '许安心' })).status, 1);
});

test('an edit keeps the entered events, and shows to those who entered before', async () => {
  const entry = await enterAndPay(EVENT.rivalsSingles, '许安康');
  const loaded = await guest<Wire & { events: Wire[] }>(`GET ${BASE}/${TOURNAMENT.rivals}`);
  // The edit sends back the whole detail reply with a few fields replaced, so what detailToWire
  // gives must be accepted by the organiser's route.
  const save = (changes: Wire, as = organizer) => as(`POST ${BASE}/organize`, { ...loaded, ...changes });

  await assert.rejects(save({}, member), /发起人/);
  await assert.rejects(save({ title: '改了一半', events: loaded.events.slice(0, 1) }), /已有人报名/);
  await assert.rejects(save({ signup_to: `${today(60)} 23:59` }), /不能晚于比赛日期/);
  await save({ address: '五棵松网球馆', match_dates: [today(60)], city_code: '310000' });
  // Just the date and the address are reported to the entrant, though the city code was saved with
  // them.
  assert.deepEqual((await reread(entry))?.changed_fields, ['比赛日期', '比赛地址']);
  // The order's period has to follow the new date, and begins at the start of that day.
  assert.equal(orders.need(entry.order_id).period?.startsAt, momentOf(today(60)));
  const { items } = await guest<Items>(`GET ${BASE}/list?city_code=310000&keyword=五棵松`);
  assert.deepEqual(
    items.map(({ title }) => title),
    [loaded.title],
  );
});

interface MatchWire extends Wire {
  match_id: number;
  status: number;
  winner_side: number;
  next_match_id: number;
}

/**
 * Collects an event's matches round by round, then holds them against the group tables, the links
 * between matches and the schedule. Returns them so that the caller can look at their states.
 */
async function checkDrawAgreesWithItself(id: number) {
  const read = <T>(path: string) => guest<T>(`GET ${BASE}/${id}${path}`);
  const sidesOf = (match: MatchWire) => [match.side_a_player_id, match.side_b_player_id];
  const drawn: MatchWire[] = [];
  for (const { event_id } of (await read<{ events: Wire[] }>('')).events) {
    for (const { stage, round } of (await read<{ rounds: Wire[] }>(`/draw?event_id=${event_id}`)).rounds) {
      const query = `event_id=${event_id}&stage=${stage}&round=${round}`;
      drawn.push(...(await read<{ matches: MatchWire[] }>(`/draw?${query}`)).matches);
    }
    const { groups } = await read<{ groups: { rows: Wire[] }[] }>(`/standings?event_id=${event_id}`);
    for (const { player_id, wins } of groups.flatMap(({ rows }) => rows)) {
      // winner_side counts from 1, so 2 picks index 1, side b. Without a winner, 0 gives index -1,
      // which is undefined and matches no player.
      const won = drawn.filter(
        (match) => match.group_no && sidesOf(match)[match.winner_side - 1] === player_id,
      );
      assert.equal(won.length, wins);
    }
  }

  for (const match of drawn.filter(({ next_match_id }) => next_match_id)) {
    const next = await guest<MatchWire>(`GET ${BASE}/match/${match.next_match_id}`);
    // The next match names its two feeders, and the place of this one among them tells which side
    // its winner must fill.
    const side = [next.prev_match_a_id, next.prev_match_b_id].indexOf(match.match_id);
    assert.equal(sidesOf(next)[side], sidesOf(match)[match.winner_side - 1]);
  }

  const scheduled: MatchWire[] = [];
  for (const date of (await read<{ dates: string[] }>('/schedule')).dates) {
    const { columns } = await read<{ columns: { slots: MatchWire[] }[] }>(`/schedule?date=${date}`);
    scheduled.push(...columns.flatMap(({ slots }) => slots.filter(({ match_id }) => match_id)));
  }
  const ids = (matches: MatchWire[]) => matches.map(({ match_id }) => match_id).sort((a, b) => a - b);
  // A bye needs no court, so it is left out. Sorted lists, unlike sets, would also betray a match
  // that is scheduled twice.
  assert.deepEqual(ids(scheduled), ids(drawn.filter(({ bye }) => !bye)));
  // One key for each player, day and court_seq: a repeated key shrinks the set below the list.
  // Sides without a player yet are dropped, or they would clash with one another.
  const appearances = scheduled.flatMap((match) =>
    sidesOf(match).flatMap((player) => (player ? `${player} ${match.match_date} ${match.court_seq}` : [])),
  );
  assert.equal(new Set(appearances).size, appearances.length, 'somebody is on two courts at once');
  return drawn;
}

test('links, tables and courts agree while a tournament is played out', async () => {
  const states = async () =>
    new Set((await checkDrawAgreesWithItself(TOURNAMENT.ongoing)).map(({ status }) => status));
  assert.ok((await states()).isSupersetOf(new Set([1, 3])));

  moveClock(2 * DAY);
  assert.deepEqual(await states(), new Set([3]));
  const draw = `GET ${BASE}/${TOURNAMENT.ongoing}/draw?event_id=${eventIdOf(TOURNAMENT.ongoing, 1)}`;
  const { ranks } = await guest<{ ranks: Wire[] }>(draw);
  // Losers of the same round share a rank: two from the semi-finals are third, four from the
  // quarter-finals fifth.
  assert.deepEqual(
    ranks.map(({ rank }) => rank),
    [1, 2, 3, 3, 5, 5, 5, 5],
  );
});

test('after the deadline an entry can be cancelled only if the tournament was', async () => {
  const entry = await enterAndPay(EVENT.rivalsSingles, '许安宁');
  // Moves to the very moment of closing, which already counts as too late.
  moveClock(closingOf(tournaments.need(TOURNAMENT.rivals)) - now());
  await assert.rejects(cancel(entry), /已截止/);
  await organizer(`POST ${BASE}/${TOURNAMENT.rivals}/organize-cancel`);
  assert.partialDeepStrictEqual(await cancel(entry), { refund_pending: true, refund_amount: 6000 });

  // Where nothing has to go back, there is nothing left to do.
  const free = entriesOf(tournaments.need(TOURNAMENT.cancelled));
  // Comparing sets also demands that there is at least one such entry.
  assert.deepEqual(new Set(free.map(({ decision }) => decision)), new Set(['cancelled']));
});
