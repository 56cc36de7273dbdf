/*
 * Builds the rows for clubs and their stores. A club's row is summed up from its open stores: the
 * venue rows give distance, price and what can be booked, and reviews, coaches and cards are
 * gathered on top. Closed stores therefore count for nothing except among the coaches, who are
 * looked up by business.
 */
import { isActive, staffMembers } from '../../core/staff.ts';
import type { Business, Store } from '../../core/stores.ts';
import { distanceKm } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import { cardTypes } from '../cards/records.ts';
import { reviewsOf } from '../venue/records.ts';
import { average, servicesOf, venueRow } from '../venue/wire.ts';
import { clubProfiles, openStoresOf } from './records.ts';

/** Without a position they keep their order. */
export const stadiumRows = (stores: Store[], query: Input) =>
  stores
    .map((store) => ({
      ...venueRow(store),
      ...servicesOf(store),
      distance: distanceKm(query, store, 'user_'),
    }))
    .sort((a, b) => a.distance - b.distance);

export function clubRow({ id, name, logo }: Business, query: Input) {
  const stores = openStoresOf(id);
  // Already sorted by distance, which makes the first row the nearest one. The cover below follows
  // the stores' own order instead and may show another venue.
  const stadiums = stadiumRows(stores, query);
  const reviews = stores.flatMap((store) => reviewsOf(store.id));
  // A price of 0 is dropped, so [0, 180, 260] gives a minimum of 180. If nothing is left, the row
  // shows 0, as Math.min without numbers would give Infinity.
  const prices = stadiums.map((stadium) => stadium.min_price).filter(Boolean);
  // Staff of the whole business who are active and have the coach workspace; someone who also
  // works in another role counts too.
  const coaches = staffMembers.where(
    (staff) => staff.businessId === id && isActive(staff) && staff.workspaces.includes('coach'),
  );
  return {
    club_id: id,
    club_name: name,
    club_logo: logo,
    club_intro: clubProfiles.get(id)?.intro ?? '',
    cover_image: stores[0]?.cover ?? '',
    stadium_count: stores.length,
    nearest_distance: stadiums[0]?.distance ?? 0,
    is_authorized: stadiums.some((stadium) => stadium.is_authorized),
    pay_enabled: stadiums.some((stadium) => stadium.bookable_space || stadium.bookable_course),
    rating_score: average(reviews, (review) => review.score),
    review_count: reviews.length,
    min_price: prices.length > 0 ? Math.min(...prices) : 0,
    coach_count: coaches.length,
    has_card: cardTypes
      .all()
      .some((type) => type.onSale && stores.some((store) => store.id === type.storeId)),
    sport_type_ids: [...new Set(stores.flatMap((store) => store.sportIds))],
  };
}
