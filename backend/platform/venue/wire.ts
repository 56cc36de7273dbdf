/*
 * Turns a store and the records around it into the snake_case objects the app reads. The list row
 * is the base: the detail spreads it and adds gallery, contact data, scores and the first reviews.
 * Both take prices from the same helper, where rates posted on the profile win over those worked
 * out from the booking cells. Nothing is kept between calls, so each reply reflects the records at
 * that moment.
 */
import { sumOf } from '../../core/sums.ts';
import { onlineCourtsOf, priceRange } from '../booking/cells.ts';
import { courtsOf } from '../booking/records.ts';
import { dateTimeText, now } from '../../core/clock.ts';
import { members, type Member } from '../../core/people.ts';
import { businesses, type Store } from '../../core/stores.ts';
import { lessons } from '../course/records.ts';
import { storePlays } from '../groupplay/storePlays.ts';
import { followOf, profiles, reviewsOf, type Rates, type Review } from './records.ts';

/**
 * Reviews are cut to this many in the order in which reviewsOf gives them; nothing here sorts
 * them.
 */
const LATEST_REVIEWS = 6;

/**
 * Rounds to a whole number. With no reviews the divisor becomes 1, so the result is 0 and not NaN;
 * scores of 45, 50 and 50 give 145 / 3, so 48.
 */
export const average = (written: Review[], score: (review: Review) => number) =>
  Math.round(sumOf(written, (review) => score(review)) / (written.length || 1));

const givesLessons = ({ id }: Store) => lessons.ofStore(id).length > 0;
const runsPlays = ({ id }: Store) => storePlays.ofStore(id).length > 0;

/** The rates for the venue's main sport: a tennis centre does not show what table tennis costs. */
function ratesOf({ id, sportIds }: Store): Rates {
  // Falls back from the main sport to all sports, then to 0 for both ends when no price is known.
  const { min = 0, max = 0 } = priceRange(id, sportIds[0]) ?? priceRange(id) ?? {};
  return profiles.need(id).postedRates ?? { courtCount: courtsOf(id).length, minPrice: min, maxPrice: max };
}

/** What every list says of a venue. */
export function venueRow(store: Store) {
  const profile = profiles.need(store.id);
  const business = businesses.get(store.businessId);
  const written = reviewsOf(store.id);
  return {
    stadium_id: store.id,
    business_id: store.businessId,
    name: store.name,
    cover_image: store.cover,
    address: store.address,
    district_name: store.district,
    lat: store.lat,
    lon: store.lon,
    rating_score: average(written, (review) => review.score),
    review_count: written.length,
    min_price: ratesOf(store).minPrice,
    club_name: business?.name ?? '',
    club_logo: business?.logo ?? '',
    tags: profile.tags,
    // The app takes this for "can be booked": a listed venue is not, even once a business has claimed it.
    is_authorized: profile.postedRates === null,
    bookable_space: onlineCourtsOf(store.id).length > 0,
    bookable_course: givesLessons(store) && !store.closed,
  };
}

/**
 * The venue's own `closed` flag switches plays off here, and `bookable_at` is simply the time of
 * the reply.
 */
export const servicesOf = (store: Store) => ({
  support_space: courtsOf(store.id).length > 0,
  support_play: runsPlays(store) && !store.closed,
  support_edu: givesLessons(store),
  bookable_at: dateTimeText(now()),
});

export function reviewRow(review: Review) {
  const { nickname, avatar } = members.need(review.memberId);
  return {
    review_id: review.id,
    nickname,
    avatar,
    rating_score: review.score,
    content: review.content,
    images: review.images,
    created_at: dateTimeText(review.writtenAt),
  };
}

export function venueDetail(store: Store, viewer: Member | null) {
  const row = venueRow(store);
  const profile = profiles.need(store.id);
  // The least price already came in with the row, from the same function, so the two ends of the
  // range agree.
  const { courtCount, maxPrice } = ratesOf(store);
  const written = reviewsOf(store.id);
  return {
    ...row,
    media: profile.gallery.map((url) => ({ url })),
    description: profile.description,
    tel: store.tel,
    max_price: maxPrice,
    court_count: courtCount,
    area_sqm: profile.areaSqm,
    indoor_type: profile.indoor ? 1 : 2,
    ...servicesOf(store),
    club_id: store.businessId,
    is_verified: profile.verified,
    is_followed: viewer !== null && followOf(viewer.id, store.id) !== undefined,
    review_summary: {
      total: row.review_count,
      avg_score: row.rating_score,
      env_score: average(written, (review) => review.envScore),
      service_score: average(written, (review) => review.serviceScore),
      price_score: average(written, (review) => review.priceScore),
    },
    reviews: written.slice(0, LATEST_REVIEWS).map(reviewRow),
  };
}
