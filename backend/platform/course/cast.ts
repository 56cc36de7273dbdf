// The seeded lessons and lesson orders by name, for other seeds and for walks.

/** At 朝阳公园店. Every course meets daily. */
export const COURSE = { beginners: 1, improvers: 2, doubles: 3, juniors: 4, taster: 5 } as const;

/** Each course has room for 500 days to either side of today. */
export const lessonIdOf = (courseId: number, daysAhead: number) => courseId * 1000 + 500 + daysAhead;

/** Tomorrow, unless it says otherwise. */
export const LESSON = {
  /** Four places are free. */
  open: lessonIdOf(COURSE.beginners, 1),
  lastPlace: lessonIdOf(COURSE.doubles, 1),
  /** Full; takes a waitlist, on which nobody stands. */
  waitlist: lessonIdOf(COURSE.improvers, 1),
  /** Full, without a waitlist. */
  full: lessonIdOf(COURSE.juniors, 1),
  /** Costs nothing, and has room. */
  free: lessonIdOf(COURSE.taster, 1),
  /** In six days: like `waitlist`, and one place is `LESSON_ORDER.resellable`. */
  resale: lessonIdOf(COURSE.improvers, 6),
  /** In four days: full, and `PEOPLE.regular` waits for a place. */
  awaited: lessonIdOf(COURSE.doubles, 4),
  /** At 中关村店: like `waitlist`. */
  waitlistElsewhere: lessonIdOf(7, 1),
} as const;

/** All are `PEOPLE.regular`'s. */
export const LESSON_ORDER = {
  /** Paid by WeChat. */
  resellable: 4201,
  /** In two days, paid with lesson hours. */
  comingByCard: 4202,
  /** In five days; can still be paid for half an hour. */
  unpaid: 4203,
  /** Four days ago, paid with lesson hours; not yet reviewed. */
  attended: 4204,
  cancelled: 4205,
  refunded: 4206,
} as const;
