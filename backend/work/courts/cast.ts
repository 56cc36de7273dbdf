// All at 朝阳公园店. A court's light has the id of its court.

export const LIGHT = {
  off: 101,
  /** On, with most of an hour and a half to go. */
  countingDown: 103,
  /** On until somebody switches it off. */
  on: 104,
  /** Acknowledges a command only after some seconds. */
  slow: 106,
  /** Belongs to no court. */
  walkway: 190,
} as const;

export const DESK_ORDER = {
  /** In eight days, early in the morning; to be paid at the store. */
  paysOnArrival: 4151,
} as const;
