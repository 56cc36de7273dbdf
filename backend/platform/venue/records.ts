import { Table } from '../../core/table.ts';

export interface Rates {
  courtCount: number;
  /** Cents an hour. */
  minPrice: number;
  maxPrice: number;
}

/** What a venue says about itself; `id` is the store's. */
export interface Profile {
  id: number;
  description: string;
  tags: string[];
  /** Kinds of court, floors, amenities and devices, by the codes with which a search asks for them. */
  facilities: string[];
  gallery: string[];
  areaSqm: number;
  indoor: boolean;
  verified: boolean;
  /** The board at the door of a venue that lets no courts online. */
  postedRates: Rates | null;
}

/** Scores are tenths of a star. */
export interface Review {
  id: number;
  storeId: number;
  memberId: number;
  score: number;
  envScore: number;
  serviceScore: number;
  priceScore: number;
  content: string;
  images: string[];
  writtenAt: number;
}

interface Follow {
  id: number;
  memberId: number;
  storeId: number;
  at: number;
}

/** A venue was shown to somebody, or opened. */
interface VenueEvent {
  id: number;
  storeId: number;
  type: number;
  at: number;
}

export const profiles = new Table<Profile>('场馆不存在');
export const reviews = new Table<Review>('评价不存在');
export const follows = new Table<Follow>('尚未收藏');
export const venueEvents = new Table<VenueEvent>('记录不存在');

const reviewsByStore = reviews.index((review) => review.storeId);

/** The latest first. */
export const reviewsOf = (storeId: number) =>
  reviewsByStore(storeId).sort((a, b) => b.writtenAt - a.writtenAt);

export const followOf = (memberId: number, storeId: number) =>
  follows.find((follow) => follow.memberId === memberId && follow.storeId === storeId);
