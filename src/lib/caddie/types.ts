export const CADDIE_ORDER_PENDING = 10;
export const CADDIE_ORDER_CONFIRMED = 20;
export const CADDIE_ORDER_PAID = 25;
export const CADDIE_ORDER_TIMEOUT = 42;

export const CADDIE_SLOT_OPEN = 1;
export const CADDIE_SLOT_LOCKED = 2;
export const CADDIE_SLOT_BOOKED = 3;

/**
 * The name of a picture that ships with the app. Unlike the bundler's number for the picture, it stays the same after
 * an update.
 */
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
  /** The id counts days from the day of listing, so tomorrow the same id means another date. */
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
  /** Who booked it. Other members on the same phone only see that the hours are taken. */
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
  /** When the caddie's time to confirm ends. After that, when the member's time to pay ends. */
  expiredAtMs: number;
  /** 0 until it is confirmed. */
  payExpiredAtMs: number;
  acceptedAtMs?: number;
  paidAtMs?: number;
}
