export const CADDIE_ORDER_PENDING = 10;
export const CADDIE_ORDER_CONFIRMED = 20;
export const CADDIE_ORDER_PAID = 25;
export const CADDIE_ORDER_TIMEOUT = 42;

export const CADDIE_SLOT_OPEN = 1;
export const CADDIE_SLOT_LOCKED = 2;
export const CADDIE_SLOT_BOOKED = 3;

/** The name of a picture that ships with the app. Unlike the bundler's number for it, it outlasts an update. */
export type Portrait = `caddie_${1 | 2 | 3 | 4 | 5 | 6}`;

export interface CaddieReview {
  name: string;
  rating: number;
  date: string;
  content: string;
}

/** Ratings are tenths of a star, prices cents. */
export interface Caddie {
  id: number;
  name: string;
  avatar: Portrait;
  /** 1 male, 2 female */
  gender: number;
  age: number;
  heightCm: number;
  serviceYears: number;
  rating: number;
  ratingCount: number;
  servedCount: number;
  pricePerHour: number;
  cityName: string;
  cityCode: string;
  locationName: string;
  address: string;
  distanceKm: number;
  radiusKm: number;
  tags: string[];
  styles: string[];
  availableText: string;
  intro: string;
  /** The newest first. */
  reviews: CaddieReview[];
}

export interface CaddieSlot {
  /** Counts days from the day of listing: tomorrow the same id names another date. */
  slotId: number;
  caddieId: number;
  date: string;
  startMin: number;
  endMin: number;
  status: number;
  lockedReason?: string;
  /** The booking that holds it, if it is the member's own. */
  ownOrderId?: number;
}

/** Stored on the device under these names. */
export interface CaddieOrder {
  orderId: number;
  orderNo: string;
  /** Who booked it. For the phone's other members it is only hours that are taken. */
  userId?: number;
  caddieId: number;
  caddieName: string;
  caddieAvatar: Portrait;
  slotIds: number[];
  date: string;
  startMin: number;
  endMin: number;
  slots: CaddieSlot[];
  serviceLocationName: string;
  serviceAddress: string;
  payAmount: number;
  status: number;
  studentMessage: string;
  createdAtMs: number;
  /** The caddie's time to confirm; from then on, the member's time to pay. */
  expiredAtMs: number;
  /** 0 until it is confirmed. */
  payExpiredAtMs: number;
  acceptedAtMs?: number;
  paidAtMs?: number;
}
