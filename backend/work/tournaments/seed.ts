/*
 * Fills the first store with four cups in different states: one with entries and a withdrawal, a
 * doubles cup, one nobody has entered and one called off. seedCups first makes the contestants
 * members with files, since the entries refer to them, then hosts each cup and signs people up.
 * All of it runs under a clock set back, and the moments have to keep their order: joining,
 * publishing, entering, cancelling. The ids come from CUP, so tests can find each cup again.
 */
import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { backdated, daysAgo, DAY, momentOf, now, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { posterPicture } from '../../core/pictures.ts';
import { staffOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { courtLocks, courts } from '../../platform/booking/records.ts';
import { cancelEntry, placeEntry } from '../../platform/tournament/entering.ts';
import { cancelTournament } from '../../platform/tournament/organizing.ts';
import { eventsOf, type Tournament } from '../../platform/tournament/records.ts';
import { CONTESTANT, CUP } from './cast.ts';
import { publish, type Plan } from './hosting.ts';

/**
 * `more` is spread last, so a cup can replace the default evening hours, as the morning cup does
 * with 08:00 to 11:00.
 */
function host(id: number, daysAhead: number, name: string, views: number, more: Partial<Plan>): Tournament {
  const store = stores.need(STORE.chaoyang);
  const matchDate = today(daysAhead);
  const plan = { name, matchDate, startTime: '19:00', endTime: '22:00', address: store.name, ...more };
  // Published at 10:00 six days ago, ahead of the earliest sign-up: 5.4 days before midnight is
  // 14:24 on that same day, and later in the day it only moves further on.
  const cup = backdated(momentOf(today(-6), 10 * 60), () => publish(store, plan, id));
  cup.views = views;
  return cup;
}

/** The court is the cup's for these hours. */
function keepCourt({ days: [day] }: Tournament, ...hours: number[]): void {
  const court = courts.need(courtIdOf(STORE.chaoyang, 4));
  const staffId = staffOf(PEOPLE.manager, BUSINESS.chenguang).id;
  // One lock stands for one hour, and its time is in minutes after midnight: 19 becomes 1140.
  // Hours 19, 20 and 21 therefore hold the court until 22:00.
  for (const hour of hours) {
    courtLocks.add({ day, cell: { court, time: hour * 60 }, remark: '比赛用场', staffId });
  }
}

/**
 * Enters the person in each event of the tournament and pays at once under the same past clock.
 * The entries are returned so that the caller can withdraw them later.
 */
const signUp = (
  tournament: Tournament,
  days: number,
  { id, name, phone, gender }: Person,
  partner?: Person,
) =>
  daysAgo(days, () =>
    eventsOf(tournament).map((event) => {
      const entry = placeEntry(event, {
        memberId: id,
        playerId: id,
        entrant: { name, phone, gender, idCardNo: '', birthDate: '', school: '' },
        partner: partner ? { name: partner.name, phone: partner.phone } : null,
      });
      if (entry.order) payOrder(entry.order, { method: 'wechat' });
      return entry;
    }),
  );

export function seedCups(): void {
  const { first, second, third, fourth } = CONTESTANT;
  for (const { id, phone, name, gender } of Object.values(CONTESTANT)) {
    // Joining and opening the file both lie 45 days back, well before any cup is published.
    addMember({ id, phone, nickname: name, gender, joinedAt: now() - 45 * DAY });
    daysAgo(45, () => openMemberFile(id, STORE.chaoyang));
  }

  const singles = {
    coverImage: posterPicture('nightCup'),
    drawSize: 8,
    levelMin: 30,
    levelMax: 35,
    entryFee: 8800,
    courtNo: '4号场',
  };
  const entered = host(CUP.entered, 4, '朝阳夜场 3.0 级单打赛', 128, singles);
  keepCourt(entered, 19, 20, 21);
  // Gives 5.4, 4.5 and 3.6 days ago, so the three entries have a fixed order by time.
  [first, second, third].forEach((player, index) => signUp(entered, 5.4 - index * 0.9, player));
  const withdrawn = signUp(entered, 3.2, fourth);
  // Later than the sign-up 3.2 days ago, so the cup keeps three live entries and one withdrawn
  // after payment.
  daysAgo(2.1, () => withdrawn.forEach((entry) => cancelEntry(entry)));

  const doubles = host(CUP.doubles, 5, '会员双打交流赛', 86, {
    coverImage: posterPicture('doublesCup'),
    category: 2,
    courtNo: '4号场',
    endTime: '21:00',
  });
  // Two hours are enough here, because this cup ends at 21:00 instead of the default 22:00.
  keepCourt(doubles, 19, 20);
  signUp(doubles, 4.3, first, second);
  signUp(doubles, 2.6, fourth, third);

  // Nobody signs up here, which leaves the draw size and the other frozen fields open to editing.
  host(CUP.empty, 12, '新手 2.5 级体验赛', 41, {
    coverImage: posterPicture('noviceCup'),
    levelMin: 25,
    levelMax: 25,
    entryFee: 5000,
    startTime: '14:00',
    endTime: '17:00',
  });

  const cancelled = host(CUP.cancelled, 2, '早场 4.0 级挑战赛', 57, {
    levelMin: 40,
    levelMax: 45,
    entryFee: 12_000,
    startTime: '08:00',
    endTime: '11:00',
  });
  signUp(cancelled, 4.8, third);
  // The entry was paid 4.8 days ago, so the cancellation meets a cup with a paying entrant.
  daysAgo(1, () => cancelTournament(cancelled));
}
