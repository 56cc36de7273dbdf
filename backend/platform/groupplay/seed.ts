/*
 * Fills the group plays with demo records: the play types first, then the stores' plays, then
 * those that members organize. Each row of a series becomes one play for each day it is given, and
 * its id is worked out from the series and the day, which is how later steps find it again. The
 * order inside the store plays matters: plays are scheduled before anyone signs up, and the
 * regular signs up before the crowd fills what is left. Member plays draw their players from the
 * same crowd, the nearest to the store first.
 */
import { matchProfileOf, playersOf } from '../buddy/records.ts';
import { CARD } from '../cards/cast.ts';
import { CROWD, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, dayOf, now, today } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { venuePicture } from '../../core/pictures.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { stores } from '../../core/stores.ts';
import { kmBetween } from '../../http/distance.ts';
import { byCard, byWechat } from '../payment/seeding.ts';
import {
  crowdFills,
  heldOn,
  periodOn,
  regularHasYetToPay,
  regularSignsUp,
  SEEDED_DAYS,
  signUpEarlier,
} from '../signup/seeding.ts';
import { MEMBER_PLAY, PLAY_ORDER, PLAY_TYPE, playIdOf, SERIES, STORE_PLAY } from './cast.ts';
import { invite, noteLeaving } from './invitations.ts';
import { joinPlay, startPlay, type MemberPlay } from './memberPlays.ts';
import { placePlay } from './running.ts';
import { seedPlayTypes, USUAL_DESCRIPTION } from './seedTypes.ts';
import { storePlays, type StorePlay } from './storePlays.ts';

const { chaoyang, haidian, wangjing, xuhui, fengtai, tongzhou } = STORE;

/**
 * Hours of the day, where a fraction is part of an hour: 19.5 stands for half past seven in the
 * evening.
 */
type Hours = [from: number, to: number];
type Series = [
  id: number,
  storeId: number,
  sportId: number,
  name: string,
  hours: Hours,
  yuan: number,
  places: number,
  takesWaitlist: boolean,
  tags: string,
  courts: number[],
];

/**
 * Nothing checks the courts when these are placed, so two rows of one store must not share a court
 * at the same hours. Court 5 of chaoyang serves twice, from 8 to 10 and again from 20 to 22.
 * Places are even because half of them becomes the minimum, and tags are parted by '、', on which
 * schedule splits them.
 */
const ALL_SERIES: Series[] = [
  [SERIES.morning, chaoyang, 1, '晨间网球畅打', [8, 10], 68, 8, true, '新手友好、拉球练习', [5, 6]],
  [SERIES.evening, chaoyang, 1, '夜场双打轮转局', [20, 22], 98, 8, true, '3.0 以上', [3, 5]],
  [SERIES.pickleball, chaoyang, 24, '匹克球欢乐局', [15, 17], 45, 6, false, '提供球拍', [8, 9]],
  [4, haidian, 1, '下班网球双打局', [19, 21], 108, 4, true, '室内恒温', [5]],
  [5, wangjing, 2, '羽毛球混双畅打', [19, 22], 55, 12, true, '含用球', [12, 13, 14]],
  [6, xuhui, 1, '滨江日落网球局', [17, 19], 118, 6, true, '江景球场', [3, 4]],
  [7, fengtai, 2, '羽毛球午后畅打', [14, 17], 35, 12, false, '不限水平、可单打', [4, 5, 6]],
  [8, tongzhou, 3, '篮球全场五对五', [19.5, 21.5], 40, 10, true, '配裁判、计分赛', [4]],
];

/**
 * A series without an entry, such as the morning one or 6, falls back to PLAY_TYPE.rally in
 * schedule.
 */
const TYPES: Record<number, number> = {
  [SERIES.evening]: PLAY_TYPE.doubles,
  [SERIES.pickleball]: PLAY_TYPE.pickleball,
  4: PLAY_TYPE.doubles,
  5: PLAY_TYPE.mixed,
  7: PLAY_TYPE.badminton,
  8: PLAY_TYPE.basketball,
};

/** Covers that show the hour and the hall of a series. */
const SCENES: Record<number, number> = { [SERIES.morning]: 0, [SERIES.evening]: 3, 4: 5 };

/** The days on which `PEOPLE.regular` played. */
const PAST_DAYS = [-22, -9];

/** The days on which the locals played. */
const LOCALS_DAYS = [-1, -6, -13, -20];

/**
 * Keyed by play id, not by series. For a play that is not listed, the lookup hands undefined to
 * crowdFills.
 */
const FREE_PLACES: Record<number, number> = {
  [STORE_PLAY.open]: 5,
  [STORE_PLAY.waitlist]: 0,
  [STORE_PLAY.full]: 0,
};

/**
 * Places one play for each day and answers them in the order of the days, on which localsPlayed
 * relies for its week number.
 */
function schedule(
  [id, storeId, sportId, name, hours, yuan, places, takesWaitlist, tags, courts]: Series,
  days: number[],
): StorePlay[] {
  // Amounts are kept in hundredths of a yuan: a series at 68 yuan with 8 places gets price 6800,
  // listPrice 8800 and minPlaces 4. With 120 confirm minutes, a play that starts at 8:00 is
  // counted at 6:00.
  return days.map((day) =>
    placePlay({
      ...heldOn(day, hours, storeId, courts),
      id: playIdOf(id, day),
      kind: 'group_play',
      typeId: TYPES[id] ?? PLAY_TYPE.rally,
      sportId,
      name,
      cover: venuePicture(sportId, SCENES[id] ?? id + 2),
      description: USUAL_DESCRIPTION,
      price: yuan * 100,
      unitsPerSeat: 1,
      listPrice: (yuan + 20) * 100,
      places,
      minPlaces: places / 2,
      confirmMinutes: 120,
      takesWaitlist,
      tags: tags.split('、'),
    }),
  );
}

/** The crowd's players of a sport, those who live nearest to the store first. */
function localsOf(storeId: number, sportId: number): number[] {
  // The order counts, because callers cut from the front: localsPlayed takes the first two as
  // regulars, and organize takes as many as it needs.
  const kmOf = (id: number) => kmBetween(matchProfileOf(id).home, stores.need(storeId));
  return playersOf(sportId)
    .filter((id) => CROWD.some((person) => person.id === id))
    .toSorted((a, b) => kmOf(a) - kmOf(b));
}

/** Most who come are regulars of the neighbourhood; the others change from week to week. */
function localsPlayed(play: StorePlay, week: number): void {
  // The week is the play's index in LOCALS_DAYS, passed on by forEach. Ranks 0 and 1 come each
  // time; anyone else misses one week in three. A member with id 102 stays away in week 0 (102 % 3
  // is 0), comes in weeks 1 and 2, and is away again in week 3.
  const came = localsOf(play.storeId, play.sportId).filter((id, rank) => rank < 2 || (id + week) % 3 > 0);
  // Cut to the places of the play, since more locals may want to come than it can hold.
  for (const id of came.slice(0, play.places)) signUpEarlier(play, id);
}

function seedStorePlays() {
  for (const series of ALL_SERIES) {
    // The morning series also gets the past days, as the regular's sign-ups below look for its
    // plays on days -22 and -9. These days must stay apart from LOCALS_DAYS, or two plays would
    // get the same id.
    schedule(series, series[0] === SERIES.morning ? [...PAST_DAYS, ...SEEDED_DAYS] : SEEDED_DAYS);
  }
  // Builds the id just as schedule does, so it finds a play only on a day for which that series
  // has been scheduled.
  const on = (day: number, seriesId: number = SERIES.morning) => storePlays.need(playIdOf(seriesId, day));
  regularSignsUp(on(-22), byWechat);
  regularSignsUp(on(-9), byCard(CARD.playUses), PLAY_ORDER.played);
  regularSignsUp(on(4, SERIES.evening), byWechat, PLAY_ORDER.coming);
  regularSignsUp(on(7), byCard(CARD.playMonths), PLAY_ORDER.comingByTimeCard);
  regularHasYetToPay(on(6, SERIES.pickleball), PLAY_ORDER.unpaid);
  // Today's are counted at any moment, and all of them take place.
  for (const [id] of ALL_SERIES) crowdFills(on(0, id), id % 3);
  // Today's plays were filled just above and are passed over here, so that the crowd is not sent
  // to them twice.
  for (const play of storePlays.where(({ startsAt }) => dayOf(startsAt) !== today())) {
    crowdFills(play, FREE_PLACES[play.id]);
  }
  // Scheduled last on purpose: were these past plays there earlier, the loop above would fill them
  // with the crowd as well as the locals.
  for (const series of ALL_SERIES.filter(([id, storeId]) => id !== SERIES.pickleball && storeId !== xuhui)) {
    schedule(series, LOCALS_DAYS).forEach(localsPlayed);
  }
}

/**
 * The three picked fields have no default in organize, so each draft must bring them; whatever
 * else it brings replaces a default.
 */
type Draft = Pick<MemberPlay, 'creatorId' | 'title' | 'maxPlayers'> & Partial<MemberPlay>;

/**
 * Starts a member play at a store, on its main sport unless the draft says otherwise, and lets up
 * to `crowd` locals join it. The draft is spread last, so its fields win over the defaults.
 */
function organize(draft: Draft, storeId: number, daysAhead: number, hours: Hours, crowd: number): MemberPlay {
  const { name, address, cityCode, lat, lon, sportIds } = stores.need(storeId);
  const period = periodOn(daysAhead, hours);
  const play = startPlay({
    ...period,
    joinBy: period.startsAt,
    description: '场地已订好，自带球拍即可。节奏轻松，以球会友。',
    sportId: sportIds[0],
    place: { name, address, cityCode, lat, lon },
    courtNo: '',
    feeMode: 'free',
    fee: 0,
    minPlayers: 2,
    levels: [2, 4],
    gender: 0,
    recruits: true,
    tags: [SPORT_NAMES[sportIds[0]] ?? '', '约球搭子'],
    unchargedIds: [draft.creatorId],
    cancelled: false,
    ...draft,
  });
  // Gender 0 admits everyone; otherwise only members of that gender fit. The filter runs before
  // the cut, so a play with gender 2 and a crowd of 3 gets the three nearest who fit, not those
  // left over from the nearest three.
  const suits = (id: number) => id !== play.creatorId && [0, members.need(id).gender].includes(play.gender);
  for (const id of localsOf(storeId, play.sportId).filter(suits).slice(0, crowd)) joinYesterday(play, id);
  return play;
}

/**
 * Joining and paying both happen inside the backdated call, so the payment is not dated a day
 * after the sign-up.
 */
const joinYesterday = (play: MemberPlay, memberId: number, orderId?: number) =>
  backdated(now() - DAY, () => {
    // Joining may bring no order, and then there is nothing to pay.
    const order = joinPlay(play, members.need(memberId), orderId);
    if (order) byWechat(order);
  });

// prettier-ignore
function seedMemberPlays() {
  const regular = PEOPLE.regular.id;
  const rival = PEOPLE.rival.id;
  const own = organize({ id: MEMBER_PLAY.regularsOwn, creatorId: regular, title: '网球双打约局 诚邀球友', maxPlayers: 4, feeMode: 'split', fee: 9000, courtNo: '4号场' }, chaoyang, 3, [19, 21], 1);
  // 1.1 days is 26.4 hours, which puts the invitations a little before the moment, 24 hours back,
  // at which the locals joined.
  backdated(now() - 1.1 * DAY, () => invite(own, [102, 115], '一起来打双打'));
  noteLeaving(own, 115);
  const joined = organize({ id: MEMBER_PLAY.joined, creatorId: rival, title: '羽毛球混双 三缺一速来', maxPlayers: 4, feeMode: 'fixed', fee: 4500 }, wangjing, 5, [15, 17], 2);
  joinYesterday(joined, regular, PLAY_ORDER.memberPlay);
  organize({ id: MEMBER_PLAY.cancelled, creatorId: regular, title: '早起拉球 找个搭子', maxPlayers: 2, cancelled: true }, haidian, 2, [7, 8], 0);
  organize({ id: MEMBER_PLAY.free, creatorId: 111, title: '篮球半场三对三 新手友好', maxPlayers: 6, levels: [0, 0] }, tongzhou, 2, [18, 20], 4);
  organize({ id: MEMBER_PLAY.withFee, creatorId: 107, title: '下班来场网球 缺人补位', maxPlayers: 4, feeMode: 'split', fee: 12_000 }, haidian, 1, [20, 22], 2);
  organize({ creatorId: 107, title: '网球单打切磋 长期约', maxPlayers: 2, feeMode: 'split', fee: 8000, levels: [3, 4] }, haidian, 4, [12, 13], 0);
  organize({ creatorId: 112, title: '女生羽毛球欢乐局', maxPlayers: 6, feeMode: 'fixed', fee: 3000, gender: 2, minPlayers: 4, description: '都是女生，双打轮转，不计分。球我来带，打完一起去吃夜宵。' }, fengtai, 3, [19, 21], 3);
  organize({ creatorId: 131, title: '上班前拉一小时球', maxPlayers: 2, feeMode: 'split', fee: 6000, levels: [3, 3], courtNo: '2号场', description: '七点准时开打，以对拉和发球练习为主，八点收拍去上班。' }, chaoyang, 2, [7, 8], 0);
  organize({ creatorId: 125, title: '网球双打 四人抢七', maxPlayers: 4, minPlayers: 4, feeMode: 'fixed', fee: 8800, levels: [3, 5], courtNo: '1号场', description: '每盘换搭档，一盘一个抢七。费用含场地和两筒新球。' }, chaoyang, 5, [16, 18], 2);
  // The sport differs from the store's main one, so the tags are given too: the default tag is
  // named after the main sport.
  organize({ creatorId: 129, title: '午休乒乓 来两局', sportId: 5, tags: ['乒乓球', '午休局'], maxPlayers: 4, levels: [2, 5], description: '球台我请，五局三胜，输的下台。没带拍子可以借我的。' }, wangjing, 1, [12, 13], 1);
  organize({ creatorId: 110, title: '滨江网球约起 一起打球', maxPlayers: 4, feeMode: 'split', fee: 7500 }, xuhui, 2, [9, 11], 1);
}

export function seedGroupPlays(): void {
  seedPlayTypes();
  seedStorePlays();
  seedMemberPlays();
}
