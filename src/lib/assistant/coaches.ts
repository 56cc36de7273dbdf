import { getCoachSlots } from '@/lib/booking/api';
import type { CoachSlot } from '@/lib/booking/types';
import { getCoachDetail, searchCoaches } from '@/lib/coach/api';
import { COACH_DAYS, freeSlots, runsOf, slotsByDay } from '@/lib/coach/rules';
import type { CoachListing, CoachSearchQuery } from '@/lib/coach/types';
import { addDays, clockMinutes, localDay, minToHHMM, monthDayText, parseDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { coachHours } from '@/lib/match/cards';

import { coachWords } from './cardWords';
import { GENDERS } from './readArgs';
import type { Search } from './readSearch';
import { CARDS, choice, dearerInOrder, findAll, withoutRefused } from './results';
import * as say from './summaries';
import type { FoundCards } from './types';

const lastDay = () => localDay(addDays(serverDate(), COACH_DAYS - 1));

/** Beyond the last day no coach has entered any hours. */
const isNotOpen = ({ date = '' }: Search['query']) => date > lastDay();

/** The coach's free hours on the first day with some that suit, or else with any. Null when they could not be read. */
async function freeHoursOf({ coachId }: CoachListing, { hours, query }: Search) {
  const { days, minutes, timeStart = '', timeEnd = '' } = query;
  const date = isNotOpen(query) ? '' : query.date;
  const [from = '', to = from] = date
    ? [...days].sort().filter((_, index) => index === 0 || index === days.length - 1)
    : [localDay(serverDate()), lastDay()];
  const slots = await getCoachSlots(coachId, from, to).catch(() => null);
  if (!slots) return null;
  const single = freeSlots(slots).filter((slot) => !date || days.includes(slot.date));
  const runs = runsOf(single, minutes);
  const free = runs.length > 0 ? runs : single;
  const suitable = free.filter(
    ({ startMin, endMin }) => timeStart <= minToHHMM(startMin) && minToHHMM(endMin) <= (timeEnd || '24:00'),
  );
  const suits = suitable.length > 0 && runs.length > 0;
  const byDay = slotsByDay(suits ? suitable : free);
  const [{ slots: ofDay } = { slots: [] }, ...later] = isNotOpen(query) ? byDay.reverse() : byDay;
  const minutesOff = ({ startMin }: CoachSlot) => Math.abs(startMin - clockMinutes(timeStart || timeEnd));
  // A card opens the first of them.
  const nearestFirst = [...ofDay].sort((a, b) => minutesOff(a) - minutesOff(b));
  return {
    suits,
    slots: suits || !hours ? ofDay : nearestFirst,
    later: date ? later.map((each) => coachHours(each.slots)) : [],
  };
}

/** Those who are free when they are wanted. */
export async function searchFreeCoaches(search: Search, query: CoachSearchQuery & Search['query']) {
  const { items } = await searchCoaches(query);
  if (!search.hasTime && !query.minutes) return { items };
  const hours = await Promise.all(items.map((coach) => freeHoursOf(coach, { ...search, query })));
  return { items: items.filter((_, index) => hours[index]?.suits) };
}

/** The record of a coach does not name their sex: the search for it tells. */
async function gendersOf(coaches: readonly CoachListing[], query: CoachSearchQuery): Promise<string[]> {
  const { cityCode, lat, lon, gender = 0 } = query;
  const areOf = async (wanted: number) =>
    (await findAll(searchCoaches, { cityCode, lat, lon, gender: wanted })).map(({ coachId }) => coachId);
  const [men, women] = gender ? [] : await Promise.all([1, 2].map(areOf)).catch(() => []);
  return coaches.map(({ coachId }) => {
    const found = women?.includes(coachId) ? 2 : Number(men?.includes(coachId));
    const name = GENDERS[gender || found];
    return name ? `${name}教练` : '';
  });
}

/** The search takes coaches with any of the tags; who names two means both. */
export async function findCoaches(
  search: Search,
  wishes: CoachSearchQuery = {},
  remark = '',
  isMeant: (coach: CoachListing) => boolean = () => true,
): Promise<FoundCards | null> {
  const { tags = [], priceMax } = wishes;
  const known = (await findAll(searchCoaches, { ...search.query, ...wishes })).filter(isMeant);
  const all = withoutRefused(known, search, ({ nickname }) => nickname);
  const isDear = search.query.priceMax > 0 && priceMax === 0;
  const found = isDear ? dearerInOrder(all, ({ pricePerHour }) => pricePerHour, search) : all;
  if (found.length === 0) return null;
  const skilled = found.filter(({ skillTags }) => tags.every((tag) => skillTags.includes(tag)));
  const suitable = skilled.length > 0 ? skilled : found;
  const notice = remark + (skilled.length === 0 && tags.length > 1 ? say.someTags(tags) : '');

  const hasTime = search.hasTime || search.query.minutes > 0;
  const asked = hasTime ? suitable.slice(0, 2 * CARDS) : suitable;
  const hours = new Map(
    await Promise.all(
      hasTime ? asked.map(async (coach) => [coach, await freeHoursOf(coach, search)] as const) : [],
    ),
  );
  const free = asked.filter((coach) => hours.get(coach)?.suits !== false);
  if (free.length === 0 && tags.length > 0) {
    const others = await findCoaches(
      search,
      { ...wishes, tags: [] },
      remark + say.otherSkills(tags),
      isMeant,
    );
    if (others && !others.isTaken) return others;
  }
  const offered = free.length > 0 ? free : asked;
  const items = choice(offered, ({ pricePerHour }) => pricePerHour);
  const { minutes } = search.query;
  const [genders, ...intros] = await Promise.all([
    search.asksForGender || wishes.gender ? gendersOf(items, { ...search.query, ...wishes }) : [],
    ...items.map(({ coachId }) =>
      getCoachDetail(coachId).then(
        ({ selfIntro }) => selfIntro,
        () => '',
      ),
    ),
  ]);
  const words = items.map((coach, index) =>
    coachWords(coach, hours.get(coach), minutes / 60, [genders[index], intros[index]]),
  );
  const wholeHours = minutes % 60 > 0 ? say.wholeHours(minutes / 60) : '';
  const isOnlyAnHour = search.hours && !minutes ? say.BY_THE_HOUR : '';
  const hasOthers = offered.some((coach) => hours.get(coach)?.slots.length);
  const freeNote = free.length > 0 ? isOnlyAnHour : say.noCoachFree(minutes / 60, hasOthers);
  const { date } = search.query;
  const daysNote = isNotOpen(search.query)
    ? say.coachNotOpen(monthDayText(parseDay(date ?? '') ?? serverDate()), lastDay())
    : date
      ? ''
      : say.daysRead(COACH_DAYS);
  const hoursNote = hasTime ? daysNote + freeNote : say.HOURS_NOT_READ;
  return {
    group: {
      kind: 'coaches',
      items,
      free: Object.fromEntries(items.map((coach) => [coach.coachId, hours.get(coach)?.slots ?? []])),
    },
    isBroad: search.hours === '',
    isTaken: free.length === 0,
    ...say.found(
      '位教练，前几位',
      offered.length,
      words,
      search,
      notice + wholeHours + (search.isParty ? say.TWO_PUPILS : '') + hoursNote,
      say.COACH_STEPS,
    ),
  };
}
