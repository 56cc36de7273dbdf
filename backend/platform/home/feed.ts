// The home feed keeps no records: it deals the city's notes, courts, lessons, plays, reviews and venues in turn.

import { today } from '../../core/clock.ts';
import type { Store } from '../../core/stores.ts';
import { distanceKm } from '../../http/distance.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember } from '../../http/signIn.ts';
import type { Call } from '../../http/subject.ts';
import type { FreeSlot } from '../booking/cells.ts';
import { COACHED_SPORT, coaches, coachReviews } from '../coach/records.ts';
import { feedFor } from '../community/feed.ts';
import { areEstranged } from '../community/relations.ts';
import { lessons } from '../course/records.ts';
import { storePlays } from '../groupplay/storePlays.ts';
import { hasVacancy } from '../signup/places.ts';
import type { Session } from '../signup/records.ts';
import type { SessionTable } from '../signup/SessionTable.ts';
import { profiles, reviewsOf } from '../venue/records.ts';
import { findVenues, openings } from '../venue/search.ts';
import { courtCard, postCard, reviewCard, sessionCard, venueCard, type CourtOffer } from './cards.ts';

const ROUND = ['post', 'lesson', 'post', 'court', 'review', 'venue', 'post', 'play', 'coach'] as const;

const COURT_DAYS = 3;
const SESSION_DAYS = 7;
const AFTER_WORK = 19 * 60;

const daysAhead = (count: number) => Array.from({ length: count }, (_, ahead) => today(ahead));

/** Those on the hour, however the store cuts its day. */
const freeHours = (store: Store, day: string): FreeSlot[] =>
  openings(store, day).filter(({ time }) => time % 60 === 0);

/** The first hour after work at which courts are free, or else the last one before it. */
function courtOffer(store: Store, day: string, sportId: number, turn: number): CourtOffer[] {
  const free = freeHours(store, day).filter(({ court }) => [0, court.sportId].includes(sportId));
  const best = free.find(({ time }) => time >= AFTER_WORK) ?? free.at(-1);
  if (!best) return [];
  const others = free.filter(
    (slot) => slot !== best && slot.time === best.time && slot.court.sportId === best.court.sportId,
  );
  return [{ store, day, slots: [best, ...others], cover: pictureOf(store, best.court.sportId, turn) }];
}

/** A gallery has up to three pictures for each sport of the store, the main sport's first. */
function pictureOf(store: Store, sportId: number, turn: number): string {
  const { gallery } = profiles.need(store.id);
  return gallery.at(sportId === store.sportIds[0] ? turn : -1) ?? store.cover;
}

/** A store's cover shows its main sport. */
const coverFor = (store: Store, sportId: number) =>
  [0, store.sportIds[0]].includes(sportId) ? store.cover : pictureOf(store, sportId, 0);

/** Of what a store repeats day after day, the next one with a free place. The soonest come first. */
function openSessions<S extends Session>(table: SessionTable<S>, venues: Store[], sportId: number): S[] {
  const open = daysAhead(SESSION_DAYS)
    .flatMap((day) => venues.flatMap((store) => table.onDay(store.id, day)))
    .filter((session) => [0, session.sportId].includes(sportId) && !session.hidden && hasVacancy(session))
    .sort((a, b) => a.startsAt - b.startsAt);
  return firstOfEach(open, ({ storeId, name }) => `${storeId} ${name}`);
}

/** Each venue's latest review with pictures and words, unless another venue's says the same. */
function tellingReviews(venues: Store[], sportId: number, viewerId: number) {
  const telling = venues
    .filter((store) => [0, store.sportIds[0]].includes(sportId))
    .flatMap(
      (store) =>
        reviewsOf(store.id).find(
          ({ content, images, memberId }) =>
            content && images.length > 0 && !areEstranged(viewerId, memberId),
        ) ?? [],
    );
  return firstOfEach(telling, ({ content }) => content);
}

/** What is said of the coaches who teach at these venues. */
const reviewsOfCoaches = (venues: Store[], sportId: number, viewerId: number) =>
  coachReviews.where(
    ({ coachId, memberId }) =>
      [0, COACHED_SPORT].includes(sportId) &&
      venues.some(({ id }) => id === coaches.need(coachId).storeId) &&
      !areEstranged(viewerId, memberId),
  );

const firstOfEach = <T>(all: T[], keyOf: (one: T) => string) =>
  [...Map.groupBy(all, keyOf).values()].flatMap((group) => group.slice(0, 1));

export function homeFeed(call: Call) {
  const viewerId = optionalMember(call)?.id ?? 0;
  const sportId = call.int('sport_type_id');
  const venues = findVenues(call).toSorted((a, b) => distanceKm(call, a) - distanceKm(call, b));
  const selling = venues.filter((store) => store.businessId);
  const notes = feedFor(viewerId, { sportId, cityCode: call.text('city_code'), seed: today() });

  // A card is drawn up only when its page is asked for.
  const piles = {
    post: notes.map((post) => () => postCard(post, viewerId)),
    court: daysAhead(COURT_DAYS)
      .flatMap((day, turn) => selling.flatMap((store) => courtOffer(store, day, sportId, turn)))
      .map((offer) => () => courtCard(offer, call)),
    lesson: openSessions(lessons, selling, sportId).map((lesson) => () => sessionCard(lesson, call)),
    play: openSessions(storePlays, selling, sportId).map((play) => () => sessionCard(play, call)),
    review: tellingReviews(venues, sportId, viewerId).map((one) => () => reviewCard(one, call, viewerId)),
    coach: reviewsOfCoaches(venues, sportId, viewerId).map((one) => () => reviewCard(one, call, viewerId)),
    venue: venues.map((store) => () => venueCard(store, coverFor(store, sportId), call, sportId)),
  };
  const dealt: (() => object)[] = [];
  while (Object.values(piles).some((pile) => pile.length > 0)) {
    for (const kind of ROUND) dealt.push(...piles[kind].splice(0, 1));
  }

  const { rows, page } = platformPage(call, dealt);
  return { items: rows.map((card) => card()), page };
}
