// The one-day tournaments that a store publishes. Each is a members' tournament with one event.

import { HOUR, isDay, now } from '../../core/clock.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { TENNIS } from '../../core/sports.ts';
import { businesses, type Store } from '../../core/stores.ts';
import type { Input } from '../../http/Input.ts';
import { levelText } from '../../platform/rank/levels.ts';
import { playInGroups, scheduleMatches } from '../../platform/tournament/drawing.ts';
import { tellAbout } from '../../platform/tournament/entering.ts';
import { hasGivenUp } from '../../platform/tournament/matches.ts';
import { addEvent, addTournament } from '../../platform/tournament/publishing.ts';
import {
  CATEGORY,
  entriesOf,
  events,
  eventsOf,
  FEE_MODE,
  holdsPlace,
  isApproved,
  openingOf,
  playerNameOf,
  TOURNAMENT_STATUS,
  tournaments,
  tournamentStatusOf,
  type Entry,
  type Tournament,
} from '../../platform/tournament/records.ts';

/**
 * A draw of 4 makes one group and a draw of 8 makes two.
 */
const GROUP_SIZE = 4;
/**
 * In cents, the 100,000 yuan that the refusal in check() speaks of.
 */
const HIGHEST_FEE = 10_000_000;

/** A tournament as its forms see it. */
export interface Plan {
  coverImage: string;
  name: string;
  matchDate: string;
  startTime: string;
  /**
   * Empty when no end is announced.
   */
  endTime: string;
  category: number;
  drawSize: number;
  /**
   * 0 leaves this end of the range open, and likewise for levelMax.
   */
  levelMin: number;
  levelMax: number;
  entryFee: number;
  courtNo: string;
  organizerName: string;
  coOrganizerName: string;
  contactPhone: string;
  address: string;
  rulesText: string;
  /** Null: six hours before the start. */
  signupTo: number | null;
}

/**
 * The label used in refusals, and the greatest length after trimming.
 */
const TEXTS = {
  coverImage: ['赛事海报', 500],
  name: ['比赛名称', 100],
  matchDate: ['比赛日期', 10],
  startTime: ['开始时间', 5],
  endTime: ['结束时间', 5],
  courtNo: ['场地号', 40],
  organizerName: ['主办', 200],
  coOrganizerName: ['承办', 200],
  contactPhone: ['联系电话', 30],
  address: ['比赛地址', 300],
  rulesText: ['竞赛规程', 4000],
} as const;
const NUMBERS = ['category', 'drawSize', 'levelMin', 'levelMax', 'entryFee'] as const;
/**
 * The terms people entered under; they stay fixed while anyone holds a place.
 */
const FROZEN_BY_ENTRIES = ['matchDate', 'startTime', 'endTime', ...NUMBERS] as const;

/** The fields that the body names. Null empties a text. */
export function changesIn(body: Input): Partial<Plan> {
  const changes: Partial<Plan> = {};
  for (const key of Object.keys(TEXTS) as (keyof typeof TEXTS)[]) {
    // A key that is absent leaves the earlier text alone, while one that is present overwrites it,
    // even with an empty text.
    if (!(key in body.values)) continue;
    const [label, longest] = TEXTS[key];
    const value = body.text(key).trim();
    changes[key] = value.length > longest ? refuse(`${label}最多 ${longest} 个字`) : value;
  }
  // A NaN is stored here without complaint; check() refuses it later, as it is in none of the
  // permitted lists and is no integer.
  for (const key of NUMBERS) if (body.has(key)) changes[key] = body.number(key, NaN);
  if (body.has('signupTo')) {
    // Date.parse gives NaN for unreadable text, which is falsy and so leads to the refusal.
    changes.signupTo = Date.parse(body.text('signupTo')) || refuse('报名截止时间不正确');
  }
  return changes;
}

export const rulesTemplate = (drawSize: number, category: number) =>
  [
    `一、本场为${category === CATEGORY.double ? `双打，共 ${drawSize} 对` : `单打，共 ${drawSize} 人`}，开赛前 1 小时随机分组。`,
    drawSize > GROUP_SIZE
      ? '二、分两组单循环，小组前两名交叉淘汰。'
      : '二、单循环，按胜场数、净胜局排定名次。',
    '三、每场一盘 6 局，6:6 抢七，平分后无占先。',
    '四、请提前 15 分钟到场签到，迟到 10 分钟按弃赛处理。',
    '五、比赛采用信任制，用球由门店提供。',
  ].join('\n');

const isClock = (time: string) => /^([01]\d|2[0-3]):[0-5]\d$/.test(time);

/**
 * The offset is written out, so the result does not depend on the server's time zone: 09:00 here
 * is 01:00 UTC.
 */
const startOf = ({ matchDate, startTime }: Plan) => Date.parse(`${matchDate}T${startTime}:00+08:00`);

/**
 * The day and the start time must be proved well-formed before startOf is used. From a malformed
 * one it returns NaN, and every comparison with NaN is false, so the tests against now and the
 * sign-up deadline would let it through.
 */
function check(plan: Plan): void {
  const { startTime, endTime, levelMin, levelMax, entryFee } = plan;
  if (!plan.name) refuse('请填写比赛名称');
  if (!isDay(plan.matchDate)) refuse('请选择比赛日期');
  if (!isClock(startTime)) refuse('请选择开始时间');
  // Zero-padded times sort correctly as text, "09:30" before "10:00". The end has to fall on the
  // same day, so a finish at midnight is given as 23:59.
  if (endTime && !(isClock(endTime) && endTime > startTime)) refuse('结束时间要晚于开始时间');
  if (startOf(plan) <= now()) refuse('开赛时间已经过了，请重新选择比赛日期和时间');
  if (![1, 2].includes(plan.category) || ![4, 8].includes(plan.drawSize)) refuse('项目或签位不正确');
  if (![levelMin, levelMax].every((level) => [0, 25, 30, 35, 40, 45].includes(level))) {
    refuse('参赛级别不正确');
  }
  // An upper level of 0 sets no limit, so any lower level may stand beside it.
  if (levelMax > 0 && levelMin > levelMax) refuse('级别下限不能高于上限');
  if (!Number.isInteger(entryFee) || entryFee < 0 || entryFee > HIGHEST_FEE) {
    refuse('报名费要在 0 到 100,000 元之间');
  }
  if ((plan.signupTo ?? 0) > startOf(plan)) refuse('报名截止时间不能晚于开赛时间');
}

function tournamentFields(plan: Plan, place: Omit<Tournament['place'], 'address'>) {
  const { startTime, endTime, courtNo, organizerName, coOrganizerName, contactPhone } = plan;
  // An end of 23:59 is shown as 24:00, and without an end only the start is announced.
  const hours = endTime ? `${startTime}–${endTime === '23:59' ? '24:00' : endTime}` : `${startTime} 开赛`;
  return {
    title: plan.name,
    // The members' page has no other line for the hours and the court.
    subtitle: [hours, courtNo].filter(Boolean).join(' · '),
    cover: plan.coverImage,
    days: [plan.matchDate] satisfies Tournament['days'],
    sitting: { startTime, endTime, courtNo, groupedAt: null },
    place: { ...place, address: plan.address },
    signupTo: plan.signupTo ?? startOf(plan) - 6 * HOUR,
    rulesText: plan.rulesText || rulesTemplate(plan.drawSize, plan.category),
    organizerName,
    coOrganizerName,
    contactPhone,
  };
}

function eventFields({ category, drawSize, levelMin, levelMax, entryFee }: Plan) {
  // Open ends drop out and equal bounds merge into one. With both ends open nothing is left, and
  // trim() removes the space after the kind of play.
  const levels = [...new Set([levelMin, levelMax].filter(Boolean))].map(levelText).join('–');
  return {
    name: `${category === CATEGORY.double ? '双打' : '单打'} ${levels}`.trim(),
    category,
    pairSignup: category === CATEGORY.double,
    levels: [levelMin, levelMax] satisfies [number, number],
    drawSize,
    signupLimit: drawSize,
    fee: entryFee,
    feeMode: entryFee > 0 ? FEE_MODE.online : FEE_MODE.offline,
  };
}

/**
 * Turns a stored tournament back into form values, the reverse of tournamentFields and
 * eventFields. One that lacks a sitting or does not have exactly one event still gets a plan, with
 * blanks, zeros or singles in place of what cannot be told.
 */
export function planOf(tournament: Tournament): Plan {
  const { sitting, organizerName, coOrganizerName, contactPhone, rulesText, signupTo } = tournament;
  const all = eventsOf(tournament);
  const only = all.length === 1 ? all[0] : undefined;
  return {
    coverImage: tournament.cover,
    name: tournament.title,
    matchDate: sitting ? tournament.days[0] : '',
    startTime: sitting?.startTime ?? '',
    endTime: sitting?.endTime ?? '',
    courtNo: sitting?.courtNo ?? '',
    category: only?.category ?? CATEGORY.single,
    drawSize: only?.drawSize ?? 0,
    levelMin: only?.levels[0] ?? 0,
    levelMax: only?.levels[1] ?? 0,
    entryFee: Math.max(0, ...all.map(({ fee }) => fee)),
    address: tournament.place.address,
    organizerName,
    coOrganizerName,
    contactPhone,
    rulesText,
    signupTo,
  };
}

function tellOpponents(tournament: Tournament, group: Entry[]): void {
  for (const entry of group) {
    const others = group.filter((other) => other !== entry).map(playerNameOf);
    // A group of one has no opponents to announce.
    if (others.length === 0) continue;
    const content = `${playerNameOf(entry)}在「${tournament.title}」的小组对手：${others.join('、')}。对阵见签表。`;
    tellAbout(tournament, entry.memberId, '比赛已分组', content);
  }
}

/**
 * Queues the draw for one hour before the start. It is called after publishing and after each
 * edit, so several jobs may wait for one tournament, and each must find out when it runs whether
 * it still applies.
 */
function groupBeforeStart(tournament: Tournament): void {
  const start = openingOf(tournament);
  at(start - HOUR, () => {
    const { sitting, cancelled } = tournament;
    // A job queued for an earlier start time sees that the opening has moved and stops. If an edit
    // left the start alone, the first job to run sets groupedAt and the next one stops at it.
    if (!sitting || sitting.groupedAt !== null || cancelled || openingOf(tournament) !== start) return;
    sitting.groupedAt = now();
    // Only approved entries that have not given up are drawn. Sorting by the sine of the id mixes
    // them without chance: the same entries come out in the same order.
    const shuffled = entriesOf(tournament)
      .filter((entry) => isApproved(entry) && !hasGivenUp(entry))
      .sort((a, b) => Math.sin(a.id * 12.9898) - Math.sin(b.id * 12.9898));
    // Dealing entries out in turn keeps the group sizes within one of each other: five entries
    // make two groups, of three and two, not four and one.
    const count = Math.ceil(shuffled.length / GROUP_SIZE);
    const groups = Array.from({ length: count }, (_, no) =>
      shuffled.filter((_, index) => index % count === no),
    );
    const [event] = eventsOf(tournament);
    if (!event) return;
    playInGroups(event, groups);
    scheduleMatches(event, [sitting.courtNo || '比赛场地']);
    for (const group of groups) tellOpponents(tournament, group);
  });
}

/**
 * Fills in what the store's own record can supply, then lays the wanted fields over it, so a text
 * sent empty also replaces its default.
 */
export function publish(store: Store, wanted: Partial<Plan>, id?: number): Tournament {
  const plan: Plan = {
    coverImage: '',
    name: '',
    matchDate: '',
    startTime: '',
    endTime: '',
    category: CATEGORY.single,
    drawSize: 4,
    levelMin: 0,
    levelMax: 0,
    entryFee: 0,
    courtNo: '',
    rulesText: '',
    signupTo: null,
    organizerName: businesses.need(store.businessId).name,
    coOrganizerName: store.name,
    contactPhone: store.tel,
    address: store.address,
    ...wanted,
  };
  // Comes before anything is stored, so a refused plan leaves no tournament without its event.
  check(plan);
  const { cityCode, city, district, lat, lon } = store;
  const tournament = addTournament({
    ...tournamentFields(plan, { cityCode, cityName: city, areaName: district, lat, lon }),
    id,
    storeId: store.id,
    sportId: TENNIS,
    seriesCode: 'CLUB',
    seriesName: '俱乐部赛',
    signupFrom: now(),
    refundNote: '报名截止前可自行取消，报名费全额退回；截止后请联系门店。',
  });
  addEvent(tournament, eventFields(plan));
  groupBeforeStart(tournament);
  return tournament;
}

/**
 * Compares status numbers, so it depends on every stage before the start being numbered below
 * `ongoing`.
 */
export const isBeforeStart = (tournament: Tournament) =>
  tournamentStatusOf(tournament) < TOURNAMENT_STATUS.ongoing;

export function edit(tournament: Tournament, changes: Partial<Plan>) {
  const [event] = eventsOf(tournament);
  if (!isBeforeStart(tournament)) refuse('只有报名中的比赛可以编辑');
  if (!tournament.sitting || !event) refuse('这场比赛不是用「发布比赛」创建的，请到网页后台维护');
  if (tournament.sitting.groupedAt !== null) refuse('比赛已经分组，不能再改');

  // Both sides of the comparison below come from this plan, so a form that sends every field back
  // unchanged is accepted; only a real difference in a frozen field is refused.
  const before = planOf(tournament);
  const plan = { ...before, ...changes };
  const hasLiveEntries = entriesOf(tournament).some(holdsPlace);
  if (hasLiveEntries && FROZEN_BY_ENTRIES.some((key) => plan[key] !== before[key])) {
    refuse('已有人报名，比赛日期和时间、报名费、单打 / 双打、参赛级别、签位不能再改', 409);
  }
  check(plan);
  // This builds a new sitting with groupedAt at null. No draw is lost by it, because a grouped
  // tournament was turned away above.
  tournaments.update(tournament, tournamentFields(plan, tournament.place));
  events.update(event, eventFields(plan));
  // Queues a draw for the start as it now stands; the job queued before stays and checks for
  // itself.
  groupBeforeStart(tournament);
  return { hasLiveEntries };
}
