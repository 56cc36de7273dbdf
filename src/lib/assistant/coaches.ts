/*
 * Turns a member's wishes into coach cards, with a text of each for the model. `findCoaches` tries
 * the exact search and then looser ones, applies the price, and reads free hours only when a time
 * was asked for. Coaches known to be busy give way to the others, unless nobody is free. The same
 * hours then feed both the card and its text, so the two agree.
 */
import { getCoachSlots } from '@/lib/booking/api';
import { getCoachDetail, searchCoaches } from '@/lib/coach/api';
import { COACH_DAYS, freeSlots, runsOf, slotsByDay, type CoachRun } from '@/lib/coach/rules';
import type { CoachListing } from '@/lib/coach/types';
import { distanceText, rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { addDays, clockMinutes, localDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { coachHours } from '@/lib/match/cards';
import { courseDateLabel } from '@/lib/match/dates';

import { isAlike } from './names';
import type { Search } from './readSearch';
import { CARDS, findAll, firstFound, nearestFirst, theirs, withCheapest, withinPrice } from './results';
import type { Found } from './types';

const TENNIS = 1;
const INTRODUCTION = 80;

/**
 * Null in place of this means that the reading failed, and undefined that no time was asked for;
 * `hoursText` and the filter in `findCoaches` rely on the difference.
 */
interface Hours {
  /** Whether these are hours that were asked for. If not, they are others. */
  suit: boolean;
  runs: CoachRun[];
}

/**
 * Today counts as the first bookable day, hence the minus one.
 */
const lastDay = () => localDay(addDays(serverDate(), COACH_DAYS - 1));

/** The coach's free hours on the days that were asked for, or on any; null when they could not be read. */
async function freeHoursOf({ coachId }: CoachListing, search: Search): Promise<Hours | null> {
  const { days, minutes, timeStart, timeEnd } = search;
  // One request spans the first to the last day, so `days` must be in ascending order. For a
  // Monday and a Thursday it also brings Tuesday and Wednesday, which the filter below drops.
  const [from = localDay(serverDate()), to = days.length > 0 ? from : lastDay()] = [days[0], days.at(-1)];
  const slots = await getCoachSlots(coachId, from, to).catch(() => null);
  if (!slots) return null;
  const free = freeSlots(slots).filter(({ date }) => days.length === 0 || days.includes(date));
  // An empty time leaves that side open, from 0 to 1440 minutes.
  const [earliest, latest] = [clockMinutes(timeStart || '00:00'), clockMinutes(timeEnd || '24:00')];
  const runs = runsOf(free, minutes);
  // A run has to lie wholly inside the window: for 18:00 to 20:00, one from 19:00 to 21:00 fails,
  // since 1260 is past 1200.
  const suitable = runs.filter(({ startMin, endMin }) => earliest <= startMin && endMin <= latest);
  const minutesOff = ({ startMin }: CoachRun) => Math.abs(startMin - earliest);
  // Where no run comes back for the wanted length, the plain free slots still give the member
  // something to choose from.
  const others = runs.length > 0 ? runs : free;
  // Other hours are sorted by distance from the wanted start: for 18:00, a run at 17:00 (60
  // minutes off) precedes one at 20:00 (120 off). The copy keeps `sort` from reordering `others`
  // itself.
  return suitable.length > 0
    ? { suit: true, runs: suitable }
    : { suit: false, runs: timeStart ? [...others].sort((a, b) => minutesOff(a) - minutesOff(b)) : others };
}

function hoursText(hours: Hours | null | undefined): string {
  if (hours === undefined) return '';
  if (!hours) return '空闲时间没有读到';
  const days = slotsByDay(hours.runs).map(({ slots }) => coachHours(slots, serverDate()));
  return joined([!hours.suit && '这个时间没空', ...days.slice(0, 3)], '；');
}

async function inWords(coach: CoachListing, hours: Hours | null | undefined, { minutes }: Search) {
  const { pricePerHour, avgRating, skillTags, teachingStyles } = coach;
  // A failed detail costs only the self-introduction, not the whole card.
  const detail = await getCoachDetail(coach.coachId).catch(() => null);
  // Rounded up to full hours: 90 minutes gives 2 and so twice the hourly price, while 0 gives no
  // total.
  const length = Math.ceil(minutes / 60);
  return joined([
    theirs(coach.nickname),
    distanceText(coach.distance),
    theirs(coach.serviceLocationName),
    avgRating > 0 && `评分 ${rating(avgRating)}`,
    theirs([...skillTags, ...teachingStyles].join('、'), INTRODUCTION),
    `每小时 ${yuan(pricePerHour)}`,
    length > 1 && pricePerHour > 0 && `${length} 小时共 ${yuan(pricePerHour * length)}`,
    hoursText(hours),
    theirs(detail?.selfIntro, INTRODUCTION),
  ]);
}

/** The search finds coaches with any of the skills, but a member who names two wants both. */
async function find(search: Search): Promise<CoachListing[]> {
  // Days and price are left out here because `freeHoursOf` and `withinPrice` deal with them later.
  const found = await findAll(searchCoaches, { ...search, days: [], priceMax: 0 });
  const skilled = found.filter(({ skillTags }) => search.tags.every((tag) => skillTags.includes(tag)));
  return nearestFirst(skilled, search, ({ distance }) => distance);
}

async function findAlike(search: Search): Promise<CoachListing[]> {
  const others = await find({ ...search, keyword: '' });
  return others.filter(({ nickname }) => isAlike(search.keyword, nickname));
}

/** Null for other sports than tennis, since only tennis coaches are booked by the hour. */
export async function findCoaches(search: Search): Promise<Found | null> {
  const { keyword, sportTypeId = TENNIS, gender, tags, days, hours, minutes } = search;
  if (sportTypeId !== TENNIS) return null;
  const anySkill = { ...search, tags: [] };
  // Each entry has its note, whether it applies, and its search. The third drops skills along with
  // gender; the last brings both back and loosens only the name.
  const found = await firstFound([
    ['', true, () => find(search)],
    [`没有擅长${tags.join('、')}的，这些擅长别的`, tags.length > 0, () => find(anySkill)],
    [
      `没有符合的${gender === 1 ? '男' : '女'}教练，这些不限性别`,
      gender,
      () => find({ ...anySkill, gender: 0 }),
    ],
    [`没有「${keyword}」，名字最像的是这位`, keyword, () => findAlike(search)],
  ]);
  const { items: coaches, notes } = withinPrice(found, search, ({ pricePerHour }) => pricePerHour);
  if (coaches.length === 0) return null;

  // Compared as text, so days must be written year first. Without a day, the empty string counts
  // as open.
  const isOpen = (days[0] ?? '') <= lastDay();
  const isTimed = isOpen && (days.length > 0 || hours !== '' || minutes > 0);
  // Twice as many as there are cards, to make up for busy coaches without asking for everyone's
  // hours.
  const asked = isTimed ? coaches.slice(0, 2 * CARDS) : coaches;
  const read = asked.map(
    async (coach) => [coach, isTimed ? await freeHoursOf(coach, search) : undefined] as const,
  );
  // Keyed by the coach object itself, so later steps must pass on the same objects, not copies.
  const known = new Map(await Promise.all(read));
  // Hours that were not read or not asked for do not rule a coach out.
  const free = asked.filter((coach) => known.get(coach)?.suit !== false);
  const items = withCheapest(free.length > 0 ? free : asked, ({ pricePerHour }) => pricePerHour);
  // A card opens the first of them.
  const hoursOnCard = (coach: CoachListing) => slotsByDay(known.get(coach)?.runs ?? [])[0]?.slots ?? [];
  // `cards` must keep the order of `items`, since `numbered` pairs them by index.
  return {
    group: {
      kind: 'coaches',
      items,
      free: Object.fromEntries(items.map((coach) => [coach.coachId, hoursOnCard(coach)])),
    },
    summary: `找到 ${free.length || asked.length} 位按小时约的教练${isTimed ? '' : '（没有查谁有空）'}`,
    notes: [
      ...notes,
      isOpen ? '' : `教练的时间现在只开放到 ${courseDateLabel(lastDay(), serverDate())}`,
      free.length > 0 ? '' : '这个时间没有教练有空，卡片上是他们别的空闲时间',
    ],
    cards: await Promise.all(items.map((coach) => inWords(coach, known.get(coach), search))),
  };
}
