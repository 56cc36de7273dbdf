/*
 * Runs the desk's tournament routes against the seeded cups, mostly as the store's manager, and
 * checks the result from the desk, the entrant and the match records. The tests share one clock
 * and one set of records, and the clock only moves forward: to the day of the entered cup, then of
 * the doubles, then to a day nine days later. Their order therefore matters, since the first cup's
 * day is computed as today(4) before anything has moved. moveTo sets the time, and the status,
 * grouping and matches are then read at that moment.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, momentOf, moveClock, now, today } from '../../core/clock.ts';
import { failRefund, payOrder } from '../../core/ledger.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { runDueWork } from '../../core/queue.ts';
import { staffOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { careerOf, playedBy } from '../../platform/athlete/career.ts';
import { cancelEntry, placeEntry } from '../../platform/tournament/entering.ts';
import { matchesOf, progressOf } from '../../platform/tournament/matches.ts';
import { eventsOf, tournaments, type Entry } from '../../platform/tournament/records.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { CONTESTANT, CUP } from './cast.ts';
import { publish } from './hosting.ts';
import type { entryToWire, tournamentToWire } from './wire.ts';

const desk = <T = Record<string, unknown>>(route: string, body?: object) =>
  connectStaff(PEOPLE.manager)<T>(route, body);

/**
 * Reads through the list route, so it sees what staff see, including the limit to their stores.
 */
const listed = async (id: number) =>
  (await desk<ReturnType<typeof tournamentToWire>[]>('GET /api/tournaments')).find((each) => each.id === id);

const entriesOf = (id: number, asker = PEOPLE.manager) =>
  connectStaff(asker)<ReturnType<typeof entryToWire>[]>(`GET /api/tournaments/${id}/entries`);

test('a start that has passed is refused', async () => {
  await assert.rejects(
    desk('POST /api/tournaments/publish', { name: '昨晚', matchDate: today(-1), startTime: '19:00' }),
    /已经过了/,
  );
});

test('a manager publishes without that right, and nobody else does', async (t) => {
  const manager = staffOf(PEOPLE.manager);
  // Both staff now share one template without the publishing right, so the role is the only thing
  // that can let the manager through.
  manager.templateId = staffOf(PEOPLE.configured).templateId;
  // The manager is shared with the later tests, which need the template gone again.
  t.after(() => void (manager.templateId = null));
  const plan = { name: '周末单打赛', matchDate: today(9), startTime: '19:00' };
  await assert.rejects(
    connectStaff(PEOPLE.configured)('POST /api/tournaments/publish', plan),
    /没有操作权限/,
  );
  const { id } = await desk<{ id: number }>('POST /api/tournaments/publish', plan);
  assert.equal((await listed(id))?.name, plan.name);
});

test('entries freeze what they rely on, and entrants see what else has changed', async () => {
  // The fee is frozen as soon as someone has entered, while the court in the next step may still
  // change.
  await assert.rejects(desk(`PATCH /api/tournaments/${CUP.entered}`, { entryFee: 100 }), /已有人报名/);
  assert.deepEqual(await desk(`PATCH /api/tournaments/${CUP.entered}`, { courtNo: '6号场' }), {
    hasLiveEntries: true,
  });
  const { items } = await connect(CONTESTANT.first)<{ items: { changed_fields: string[] }[] }>(
    `GET /v1/platform/tournament/my/entries?tournament_id=${CUP.entered}`,
  );
  // The entrant gets the name of the changed field, not the values before and after.
  assert.deepEqual(items[0]?.changed_fields, ['场地']);

  // With no entries the draw size may change, and a null rules text falls back to the template,
  // which then speaks of 8 people.
  await desk(`PATCH /api/tournaments/${CUP.empty}`, { drawSize: 8, rulesText: null });
  assert.match((await listed(CUP.empty))?.rulesText ?? '', /共 8 人/);
});

test('phones are masked for staff without the right', async () => {
  // Three digits, four stars and four digits remain. The partner's phone is checked because it
  // takes a different path from the entrant's own.
  assert.match((await entriesOf(CUP.doubles, PEOPLE.advisor))[0]?.partnerPhone ?? '', /^\d{3}\*{4}\d{4}$/);
});

/**
 * moveClock takes a distance, not a time. The extra minute lands just past the hour, at 18:01 for
 * 18, so whatever falls due on the hour is already due.
 */
const moveTo = (day: string, hour: number) => moveClock(momentOf(day, hour * 60) + MINUTE - now());
const progressIn = (cupId: number) => matchesOf(tournaments.need(cupId)).map(progressOf);

test('staff cancel an entry after the close; the rest learn an hour before the start whom they play', async () => {
  const day = today(4);
  // At 14:01 sign-up has closed but the 19:00 start is still ahead, so staff may cancel.
  moveTo(day, 14);
  const [first] = await entriesOf(CUP.entered);
  const cancelled = await desk(`POST /api/tournaments/entries/${first?.id}/cancel`, {});
  // The whole fee of the seeded cup, 8800, is to go back.
  assert.deepEqual(cancelled, { refund_pending: true, refund_amount: 8800, alreadyRequested: false });

  // One minute into the last hour before the start, so the grouping has been done.
  moveTo(day, 18);
  const rows = (await entriesOf(CUP.entered)).map(({ status, groupNo }) => `${status} ${groupNo}`);
  // In order of sign-up: cancelled by the desk just now, two players in group 1, and the one who
  // withdrew in the seed.
  assert.deepEqual(rows, ['-1 null', '1 1', '1 1', '-1 null']);
  assert.equal((await listed(CUP.entered))?.status, 2);
  await assert.rejects(desk(`PATCH /api/tournaments/${CUP.entered}`, { name: '改名' }), /已经分组/);
  const { id, name } = CONTESTANT.second;
  assert.match(
    noticesOf(id, 'system')[0]?.content ?? '',
    new RegExp(`^${name}.*小组对手：${CONTESTANT.third.name}`),
  );
  const states = () => progressIn(CUP.entered).map(({ state }) => state);
  // Two players are left, so the group has a single match.
  assert.deepEqual(states(), ['pending']);
  moveTo(day, 19);
  assert.equal((await listed(CUP.entered))?.status, 3);
  assert.deepEqual(states(), ['ongoing']);
  moveTo(day, 22);
  assert.deepEqual(states(), ['finished']);
});

test('whose entry staff cancel after the grouping gives up their matches', async () => {
  const [day] = tournaments.need(CUP.doubles).days;
  // Past the grouping but before the 19:00 start, so the entry already has an opponent when it is
  // cancelled.
  moveTo(day, 18);
  const [first] = await entriesOf(CUP.doubles);
  await desk(`POST /api/tournaments/entries/${first?.id}/cancel`, {});
  moveTo(day, 19);
  const [match] = progressIn(CUP.doubles);
  // winnerSide is 1 or 2 and players counts from 0: a win of side 1 gives index 1, a win of side 2
  // gives index 0, each time the other player.
  const loser = match?.players[2 - match.winnerSide];
  assert.deepEqual([match?.state, loser?.id], ['finished', first?.id]);
});

test('who gives up has no place, not even while their refund is late', () => {
  const day = today(9);
  const plan = { name: '周末收费赛', matchDate: day, startTime: '19:00', endTime: '21:00', entryFee: 5000 };
  const [event = assert.fail()] = eventsOf(publish(stores.need(STORE.chaoyang), plan));
  // The defaults run only when an entry is missing, so the test fails at once instead of going on
  // with undefined.
  const [early = assert.fail(), late = assert.fail(), ...others] = Object.values(CONTESTANT).map((player) => {
    const entrant = { ...player, idCardNo: '', birthDate: '', school: '' };
    const entry = placeEntry(event, { memberId: player.id, playerId: player.id, entrant, partner: null });
    payOrder(entry.order ?? assert.fail(), { method: 'wechat' });
    return entry;
  });
  // Makes the refund fail for lack of funds, so the money is still owed while the place must
  // already be gone.
  const giveUp = (entry: Entry) =>
    failRefund(cancelEntry(entry, PEOPLE.manager.id).refund ?? assert.fail(), '余额不足');
  // Gives the place in this cup, 0 if there is none, and the number of matches played since the
  // match day began.
  const resultOf = ({ memberId }: Entry) => [
    careerOf(memberId).results.find(({ title }) => title === plan.name)?.place ?? 0,
    playedBy(memberId).filter(({ at }) => at >= momentOf(day)).length,
  ];

  moveTo(day, 17);
  // Gives up before the grouping, so this entry is never drawn and its group number stays 0.
  giveUp(early);
  moveTo(day, 18);
  // The grouping is queued work and has to run before the second player gives up, or both would be
  // the same case.
  runDueWork();
  giveUp(late);
  moveTo(day, 21);
  assert.deepEqual([early.lot.groupNo, late.lot.groupNo], [0, 1]);
  // Neither quitter has a place or a match. The other two count 2 matches each, one against each
  // other and one conceded by the late quitter, and take places 1 and 2.
  assert.deepEqual([early, late].map(resultOf), [[0, 0], [0, 0]]); // prettier-ignore
  assert.deepEqual(others.map(resultOf).sort(), [[1, 2], [2, 2]]); // prettier-ignore
});
