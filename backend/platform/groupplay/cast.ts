// The seeded group plays and their orders by name, for other seeds and for walks.

/** The last two are 飞羽's. */
export const PLAY_TYPE = {
  rally: 1,
  /** Four places, two of them needed an hour before; takes a waitlist, and locks its courts at once. */
  doubles: 2,
  /** At 朝阳公园店 alone; locks its courts for the first who enrolls. */
  pickleball: 3,
  /** At 望京店 alone. */
  mixed: 4,
  /** Locks no court. */
  coached: 5,
  /** No longer in use. */
  retired: 6,
  badminton: 7,
  basketball: 8,
} as const;

/** At 朝阳公园店. Every series is played daily. */
export const SERIES = { morning: 1, evening: 2, pickleball: 3 } as const;

/** Each series has room for 500 days to either side of today. */
export const playIdOf = (seriesId: number, daysAhead: number) => seriesId * 1000 + 500 + daysAhead;

/** The store's own plays, tomorrow. */
export const STORE_PLAY = {
  /** Five places are free. */
  open: playIdOf(SERIES.morning, 1),
  /** Full; takes a waitlist. */
  waitlist: playIdOf(SERIES.evening, 1),
  /** Full, without a waitlist. */
  full: playIdOf(SERIES.pickleball, 1),
} as const;

export const MEMBER_PLAY = {
  /** `PEOPLE.regular` runs it, and is two players short. */
  regularsOwn: 61,
  /** Full; `PEOPLE.regular` has joined and paid. */
  joined: 62,
  /** `PEOPLE.regular` has called it off. */
  cancelled: 63,
  /** Costs nothing, and has one place left. */
  free: 64,
  /** Has a fee, and one place left. */
  withFee: 65,
} as const;

/** All are `PEOPLE.regular`'s. */
export const PLAY_ORDER = {
  /** In four days, paid by WeChat. */
  coming: 4301,
  /** In seven days, paid with the time card. */
  comingByTimeCard: 4302,
  /** In six days; can still be paid for half an hour. */
  unpaid: 4303,
  /** Paid with one of the card's uses. */
  played: 4304,
  /** The fee of `MEMBER_PLAY.joined`. */
  memberPlay: 4305,
} as const;
