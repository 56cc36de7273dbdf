/*
 * Ranks the venues that a search finds into two public boards, one by review score and one by
 * recent activity. Both routes hand a scoring function to one shared builder, which scores, drops,
 * sorts, cuts and numbers the venues. A score of 0 is how either scorer keeps a venue off its
 * board.
 */
import { DAY, now } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { type Store } from '../../core/stores.ts';
import { distanceKm } from '../../http/distance.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { follows, reviews, reviewsOf, venueEvents } from '../venue/records.ts';
import { findVenues } from '../venue/search.ts';
import { venueRow } from '../venue/wire.ts';

const FEWEST_REVIEWS = 3;

/** Every venue begins with these middling reviews, so that a few raves do not outrank a long good record. */
const PRIOR = { reviews: 5, score: 42 };

const HEAT_DAYS = 30;
const HEAT = { visit: 1, follow: 3, review: 5, order: 10 };
const OPENED = 2;

/**
 * With the prior worth 5 × 42 = 210, three reviews of 50 give (210 + 150) / 8 = 45, not 50. Below
 * three reviews the 0 leaves the venue off the board.
 */
function ratingOf({ id }: Store): number {
  const written = reviewsOf(id);
  if (written.length < FEWEST_REVIEWS) return 0;
  const sum = written.reduce((total, { score }) => total + score, PRIOR.reviews * PRIOR.score);
  return sum / (written.length + PRIOR.reviews);
}

/**
 * Sums weights per store over the last 30 days: two visits and one paid order make 1 + 1 + 10 =
 * 12. A store with no activity has no entry.
 */
function heatByStore(): Map<number, number> {
  const heat = new Map<number, number>();
  const since = now() - HEAT_DAYS * DAY;
  const add = (storeId: number, at: number, weight: number) =>
    at >= since && heat.set(storeId, (heat.get(storeId) ?? 0) + weight);

  for (const { storeId, type, at } of venueEvents.all()) if (type === OPENED) add(storeId, at, HEAT.visit);
  for (const { storeId, at } of follows.all()) add(storeId, at, HEAT.follow);
  for (const { storeId, writtenAt } of reviews.all()) add(storeId, writtenAt, HEAT.review);
  // An order counts from when it was created, and only while its state is paid.
  for (const { storeId, state, createdAt } of orders.all()) {
    if (state === 'paid') add(storeId, createdAt, HEAT.order);
  }
  return heat;
}

/** The venues of the city and sport that score above 0, the highest first. */
function board(call: Call, title: string, scoreOf: (store: Store) => number) {
  // Ties keep the search's order, since the sort is stable. A limit of 0 or less still gives one
  // row.
  const items = findVenues(call)
    .map((store) => ({ store, score: scoreOf(store) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .slice(0, Math.max(1, call.int('limit', 20)))
    .map(({ store }, index) => ({
      rank: index + 1,
      ...venueRow(store),
      sport_type: SPORT_NAMES[call.int('sport_type_id') || store.sportIds[0]],
      // To a hundred metres: the home shows this number as it comes.
      distance_km: Math.round(distanceKm(call, store) * 10) / 10,
    }));
  return { title, items };
}

export const venueBoardRoutes: Routes = {
  'GET /v1/platform/rank/rating': (call) => board(call, '好评榜', ratingOf),

  'GET /v1/platform/rank/heat'(call) {
    // Tallied once per call, so scoring each venue is only a lookup.
    const heat = heatByStore();
    return board(call, '热门榜', ({ id }) => heat.get(id) ?? 0);
  },
};
