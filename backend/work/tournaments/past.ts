// The first store's cup of the seeded past, on every fourth Saturday.

import { STORE } from '../../core/cast.ts';
import { backdated } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { members } from '../../core/people.ts';
import { posterPicture } from '../../core/pictures.ts';
import type { Store } from '../../core/stores.ts';
import { customersOf, hasJoined, type Customer } from '../../history/customers.ts';
import { Luck, type PastDay } from '../../history/day.ts';
import { someOf } from '../../history/seating.ts';
import { placeEntry } from '../../platform/tournament/entering.ts';
import { eventsOf, type TournamentEvent } from '../../platform/tournament/records.ts';
import { publish } from './hosting.ts';

/**
 * Also the count handed to someOf, so the number of players asked for matches the places in the
 * draw.
 */
const DRAW_SIZE = 8;

function signUp(event: TournamentEvent, { file: { memberId, name } }: Customer): void {
  const { phone, gender } = members.need(memberId);
  const entrant = { name, phone, gender, idCardNo: '', birthDate: '', school: '' };
  const { order } = placeEntry(event, { memberId, playerId: memberId, entrant, partner: null });
  // Runs inside the caller's backdated clock, so entry and payment fall at the same past moment.
  // An entry without an order has nothing to pay.
  if (order) payOrder(order, { method: 'wechat' });
}

export function pastDay(store: Store, day: PastDay): void {
  // Counts whole weeks back and keeps one in four: a Saturday 10 days ago gives 1 and passes, 17
  // days gives 2 and is skipped, 38 days gives 5 % 4 = 1 and passes again.
  if (store.id !== STORE.chaoyang || day.weekday !== 6 || Math.floor(day.ago / 7) % 4 !== 1) return;
  const luck = new Luck(store, day, 8);
  const plan = {
    coverImage: posterPicture('monthlyCup'),
    name: `${Number(day.date.slice(5, 7))} 月会员单打赛`,
    matchDate: day.date,
    startTime: '14:00',
    endTime: '18:00',
    drawSize: DRAW_SIZE,
    entryFee: 12_800,
    address: store.name,
  };
  // publish refuses a start that has passed, so it has to run under a clock set before the match
  // day.
  const cup = backdated(luck.moment(day, 10, 12, -8), () => publish(store, plan));
  // The older it is, the more people have come by.
  cup.views = 80 + day.ago;
  const [event] = eventsOf(cup);
  for (const player of someOf(customersOf(store).courts, DRAW_SIZE, luck)) {
    const moment = luck.moment(day, 9, 22, -1 - luck.count(luck.next() * 6));
    // hasJoined is asked under the backdated clock too; a customer who fails it is left out, so
    // the cup may stay below eight entries.
    backdated(moment, () => event && hasJoined(player) && signUp(event, player));
  }
}
