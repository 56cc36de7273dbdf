// Money is in cents, times of day are minutes since midnight, days are "YYYY-MM-DD".
import {
  idOrNull,
  isRecord,
  list,
  num,
  numberOrNull,
  record,
  text,
  trueOrOneFlag,
  type Raw,
} from '@/lib/read/fields';

export const PLAN = { cancelled: -1, gathering: 1, formed: 2, running: 3, finished: 4 } as const;
/**
 * These numbers overlap with those of `PLAN` but mean other things: 2 is a formed play there and a
 * waiting person here. Both fields are called `status`, so the compiler won't catch a mix-up.
 */
export const ENROLLMENT = { enrolled: 1, waiting: 2, cancelled: 3, completed: 4 } as const;
export const SIGN = { none: 1, arrived: 2, absent: 3, onLeave: 4 } as const;
/**
 * Compared with an enrollment's `waitlistStatus`, not with its `status`.
 */
export const WAIT_AWAITS_PAYMENT = 2;
export const PAYMENT_CLOSED = 4;
/**
 * Also the fallback when a play or type names no lock mode, so missing data never claims a lock.
 */
export const PLAY_LOCK_NONE = 2;

/** An entry is a court's id, or an object that holds it as `id` or `spaceId`. */
export function playSpaceIds(spaceInfo: unknown): number[] {
  const ids = list(spaceInfo).map((entry) => num(isRecord(entry) ? (entry.id ?? entry.spaceId) : entry));
  // Drops 0 and other values that cannot be ids, then removes duplicates while keeping the first
  // order: [3, { id: 3 }, { spaceId: 5 }, 0] gives [3, 5].
  return [...new Set(ids.filter((id) => Number.isSafeInteger(id) && id > 0))];
}

/**
 * The date is cut to its first ten characters, so '2030-05-01T00:00' becomes '2030-05-01' without
 * any time zone conversion.
 */
const parseWhen = (raw: Raw) => ({
  stadiumId: num(raw.stadiumId),
  date: text(raw.date).slice(0, 10),
  startMin: num(raw.startMin),
  endMin: num(raw.endMin),
});

/**
 * The fields that a play and a play type have in common, which lets a type's values be carried
 * over to a play under the same names.
 */
const parseTerms = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  status: num(raw.status),
  guidePrice: num(raw.guidePrice),
  /** Minutes before the start. */
  confirmTime: num(raw.confirmTime),
  spaceLockMode: num(raw.spaceLockMode, PLAY_LOCK_NONE),
  /** Takes a waitlist. */
  isAlternate: trueOrOneFlag(raw.isAlternate),
});

/**
 * Counts and prices fall back to a number, so code that calculates with them needs no null checks;
 * just `playTypeId` may be null.
 */
export const parsePlayPlan = (raw: Raw) => ({
  ...parseTerms(raw),
  ...parseWhen(raw),
  playTypeId: idOrNull(raw.playTypeId),
  spaceName: text(raw.spaceName),
  spaceIds: playSpaceIds(raw.spaceInfo),
  price: num(raw.price),
  totalCount: num(raw.totalCount),
  /** The group threshold; 0 is none. */
  minUseCount: num(raw.minUseCount),
  useCount: num(raw.useCount),
  alternateCount: num(raw.alternateCount),
});

/**
 * The price is called `playPrice` here but `price` on a play, and the places are `maxCount`
 * instead of `totalCount`.
 */
export const parsePlayType = (raw: Raw) => ({
  ...parseTerms(raw),
  /** Null for every store. */
  stadiumId: idOrNull(raw.stadiumId),
  minCount: num(raw.minCount),
  maxCount: num(raw.maxCount),
  playPrice: num(raw.playPrice),
});

/** Its `id` is that of the enrollment, and its `status` a waitlist code. */
export const parsePlayWaitEntry = (raw: Raw) => ({
  id: num(raw.id),
  status: num(raw.status),
  playId: num(raw.playId),
  playName: text(raw.playName),
  ...parseWhen(raw),
  memberId: idOrNull(raw.memberId),
  memberName: text(raw.memberName),
  memberNickname: text(raw.memberNickname),
  memberPhone: text(raw.memberPhone),
  createdAt: text(raw.createdAt),
  remark: text(raw.remark),
});

/**
 * Extends the wait entry, but `status` now holds an `ENROLLMENT` code. Amounts stay null when
 * absent, because a `paymentAmount` of 0 means a free enrollment. `cashAmount` steps in only for a
 * missing amount, not for a 0.
 */
export const parsePlayEnrollment = (raw: Raw) => ({
  ...parsePlayWaitEntry(raw),
  price: numberOrNull(raw.price),
  signStatus: num(raw.signStatus, SIGN.none),
  signTime: text(raw.signTime),
  waitlistStatus: idOrNull(raw.waitlistStatus),
  waitlistRemark: text(raw.waitlistRemark),
  /** Set while the place is on offer to the waitlist. */
  transferAlternateId: idOrNull(raw.transferAlternateId),
  isTransferred: trueOrOneFlag(raw.isTransferred),
  orderId: idOrNull(raw.orderId),
  orderNo: text(raw.orderNo),
  orderStatus: numberOrNull(raw.orderStatus),
  orderCreatedAt: text(raw.orderCreatedAt),
  orderRemark: text(raw.orderRemark),
  amount: numberOrNull(raw.amount),
  discountAmount: numberOrNull(raw.discountAmount),
  payExpiresAt: text(raw.payExpiresAt),
  cardId: idOrNull(raw.cardId),
  consumeCount: num(raw.consumeCount),
  paymentId: idOrNull(raw.paymentId),
  paymentStatus: numberOrNull(raw.paymentStatus),
  paymentAmount: numberOrNull(raw.paymentAmount) ?? numberOrNull(raw.cashAmount),
  paymentProvider: text(raw.paymentProvider),
  paymentRemark: text(raw.paymentRemark),
  paidAt: text(raw.paidAt),
  providerTxnId: text(raw.providerTxnId),
});

/**
 * `detail` stays untyped since its fields differ by action; whoever reads one has to convert it,
 * as `noteParts` does.
 */
export const parsePlayLogEntry = (raw: Raw) => ({
  id: num(raw.id),
  action: text(raw.action),
  detail: record(raw.detail),
  /** Empty for the system. */
  staffName: text(raw.staffName),
  createdAt: text(raw.createdAt),
});

/**
 * `order` is null unless the reply holds an object, so its presence can be tested directly.
 */
export const parsePlayEnrollReply = (raw: Raw) => ({
  waitlist: trueOrOneFlag(raw.waitlist),
  paid: trueOrOneFlag(raw.paid),
  order: isRecord(raw.order) ? { id: num(raw.order.id) } : null,
});

/**
 * The types follow from the parsers, so a field added or retyped there changes them with no second
 * declaration to keep in step.
 */
export type PlayPlan = ReturnType<typeof parsePlayPlan>;
export type PlayType = ReturnType<typeof parsePlayType>;
export type PlayWaitEntry = ReturnType<typeof parsePlayWaitEntry>;
export type PlayEnrollment = ReturnType<typeof parsePlayEnrollment>;
export type PlayLogEntry = ReturnType<typeof parsePlayLogEntry>;
export type PlayEnrollReply = ReturnType<typeof parsePlayEnrollReply>;

export type PlayWhen = ReturnType<typeof parseWhen>;

/**
 * `playRecordState` can also answer 'enrolled', which is left out here because it is not a kind to
 * filter by.
 */
export type PlayRecordKind = 'pending' | 'paid' | 'canceled' | 'refunded' | 'waitlist';
export type PlayWaitKind = 'queued' | 'transfer' | 'confirming' | 'succeeded' | 'failed';

export interface PlayWaitRow extends PlayWaitEntry {
  /**
   * Waits and offers come from separate lists whose ids can coincide, so the key has the source in
   * front, as in `wait:3` and `transfer:3`.
   */
  key: string;
  kind: PlayWaitKind;
}
