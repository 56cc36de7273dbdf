import { stripSportPrefix } from '@/lib/format/display';
import { firstNumber, list, num, oneFlag, record, records, text, texts, type Raw } from '@/lib/read/fields';

import type {
  AvailableSlot,
  AvailableSpaceVenue,
  StadiumDetail,
  StadiumReview,
  Venue,
  VenuePlace,
} from './types';

const parseListed = (raw: Raw) => ({
  stadiumId: num(raw.stadium_id),
  name: stripSportPrefix(text(raw.name)),
  coverImage: text(raw.cover_image),
  address: text(raw.address),
  lat: num(raw.lat),
  lon: num(raw.lon),
  ratingScore: num(raw.rating_score),
  minPrice: num(raw.min_price),
  clubName: text(raw.club_name),
  clubLogo: text(raw.club_logo),
  tags: list(raw.tags),
});

export const parseVenue = (raw: Raw): Venue => ({
  ...parseListed(raw),
  isAuthorized: Boolean(raw.is_authorized),
  reviewCount: num(raw.review_count),
  districtName: text(raw.district_name),
  distanceKm: num(raw.distance_km),
  bookableSpace: Boolean(raw.bookable_space),
  bookableCourse: Boolean(raw.bookable_course),
});

const parseSlot = (raw: Raw): AvailableSlot => ({
  id: num(raw.id),
  spaceId: num(raw.space_id),
  spaceName: text(raw.space_name),
  date: text(raw.date),
  time: text(raw.time),
  startTime: text(raw.start_time),
  endTime: text(raw.end_time),
  price: num(raw.price),
});

export const parseAvailableSpaceVenue = (raw: Raw): AvailableSpaceVenue => ({
  ...parseListed(raw),
  businessId: num(raw.business_id),
  sportType: text(raw.sport_type),
  availableSpaceCount: num(raw.available_space_count),
  availableSlots: records(raw.available_slots).map(parseSlot),
});

export const parseReview = (raw: Raw): StadiumReview => ({
  nickname: text(raw.nickname, '球友'),
  avatar: text(raw.avatar),
  score: num(raw.rating_score),
  content: text(raw.content),
  date: text(raw.created_at ?? raw.c_time),
  images: texts(raw.images),
});

function parseImages(raw: Raw): string[] {
  const gallery = list(raw.media ?? raw.image ?? raw.images).map((entry) =>
    typeof entry === 'string' ? entry : (record(entry).url ?? record(entry).image),
  );
  return [...new Set(texts([raw.cover_image, ...gallery]))];
}

export function parseStadiumDetail(raw: Raw, askedId: number): StadiumDetail {
  const summary = record(raw.review_summary);
  return {
    id: num(raw.stadium_id, askedId),
    name: stripSportPrefix(text(raw.name)),
    coverImage: text(raw.cover_image),
    images: parseImages(raw),
    description: text(raw.description),
    address: text(raw.address),
    tel: text(raw.tel),
    phone: text(raw.tel ?? raw.phone),
    ratingScore: firstNumber(raw.rating_score, summary.avg_score),
    reviewCount: firstNumber(raw.review_count, summary.total),
    envScore: firstNumber(raw.env_score, summary.env_score),
    serviceScore: firstNumber(raw.service_score, summary.service_score),
    priceScore: firstNumber(raw.price_score, summary.price_score),
    minPrice: num(raw.min_price),
    maxPrice: num(raw.max_price),
    courtCount: num(raw.court_count),
    areaSqm: num(raw.area_sqm),
    indoorType: num(raw.indoor_type),
    supportSpace: Boolean(raw.support_space),
    supportPlay: Boolean(raw.support_play),
    supportEdu: Boolean(raw.support_edu),
    bookableSpace: Boolean(raw.bookable_space),
    bookableCourse: Boolean(raw.bookable_course),
    bookableAt: text(raw.bookable_at),
    clubId: num(raw.club_id),
    businessId: num(raw.business_id),
    clubName: text(raw.club_name),
    clubLogo: text(raw.club_logo),
    isAuthorized: Boolean(raw.is_authorized ?? oneFlag(raw.auth_state)),
    isVerified: Boolean(raw.is_verified),
    isFollowed: Boolean(raw.is_followed),
    tags: list(raw.tags).filter((tag) => typeof tag === 'string'),
    reviews: records(raw.reviews).map(parseReview),
  };
}

/** `own` is the lesson or the group play, where the reply holds it apart. */
export function parseVenuePlace(reply: Raw, own = reply): VenuePlace {
  const stadium = record(reply.stadium);
  return {
    stadiumName: text(stadium.name ?? stadium.stadium_name ?? own.stadium_name ?? reply.stadium_name),
    address: text(stadium.address ?? own.address ?? reply.address),
    lat: num(stadium.lat ?? stadium.latitude ?? own.lat ?? reply.lat ?? reply.latitude),
    lon: num(stadium.lon ?? stadium.lng ?? stadium.longitude ?? own.lon ?? reply.lon ?? reply.longitude),
  };
}
