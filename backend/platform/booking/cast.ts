// The seeded courts and court orders by name, for other seeds and for walks.

/** Courts are numbered within their store, from 1. */
export const courtIdOf = (storeId: number, number: number) => storeId * 100 + number;

/** The crowd leaves these hours free every day, on the first courts of every store. */
export const KEPT_FREE = { courts: 2, hours: [10, 11, 19, 20] } as const;

/** All are `PEOPLE.regular`'s. Unless it says otherwise: at 朝阳公园店, paid by WeChat. */
export const COURT_ORDER = {
  /** In four days; can still be paid for half an hour. */
  unpaid: 4101,
  /** 4号场 in three days, 19:00 to 21:00: refunded without a review. */
  coming: 4102,
  /** In two days, paid with the stored value for courts. */
  comingByCard: 4103,
  /** Starts in a few hours: its refund needs the store's approval. */
  soon: 4104,
  /** At 中关村店 in five days; its refund waits for the store. */
  refundInReview: 4105,
  /** At 通州店 tomorrow; has to be redeemed on site. */
  toRedeem: 4106,
  played: 4107,
  /** Paid with one of the card's uses. */
  playedByUses: 4108,
  cancelled: 4109,
  refunded: 4110,
  /** Played before `played`, with which it can share an invoice. */
  playedEarlier: 4091,
  /** Played, and its invoice is issued. */
  invoiced: 4092,
  /** Played at 飞羽's 丰台店, so it cannot share an invoice with `played`. */
  playedElsewhere: 4093,
} as const;
