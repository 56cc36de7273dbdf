// The seeded cards by name, for other seeds and for walks.

export const CARD_TYPE = {
  /** At 朝阳公园店, without a contract. */
  courtValue: 11,
  lessons: 12,
  courtUses: 13,
  playUses: 14,
  playMonths: 15,
  gold: 16,
  /** No longer on sale. */
  summer: 17,
  /** At 中关村店, with one contract that is signed by hand. */
  withContract: 21,
  /** At 中关村店, with a second contract that is signed by consent. */
  withTwoContracts: 22,
  haidianValue: 23,
} as const;

/** All but the last are `PEOPLE.regular`'s. Unless it says otherwise, a card pays at every store of 晨光. */
export const CARD = {
  /** Stored value for courts, with plenty left, good since 300 days. */
  courtValue: 801,
  /** Lesson hours, with plenty left, good since 200 days. */
  lessons: 802,
  /** Uses of courts at 朝阳公园店 alone, good since 120 days. */
  courtUses: 803,
  /** Uses for store-run group plays, good since 120 days. */
  playUses: 804,
  /** A time card for store-run group plays, once a day, good since 40 days. */
  playMonths: 805,
  /** General stored value with privileges, good since 150 days. The first offered for a court. */
  gold: 806,
  /** Lesson hours at 中关村店, bought and not yet opened. */
  unopened: 807,
  /** At 中关村店: its order is unpaid and its contract unsigned. */
  awaitingContract: 808,
  suspended: 809,
  refunding: 810,
  expired: 811,
  usedUp: 812,
  /** `PEOPLE.rival`'s stored value for courts. */
  rival: 830,
} as const;
