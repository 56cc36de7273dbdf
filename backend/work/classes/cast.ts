/** Beside those that members can book. */
export const CATALOG_COURSE = {
  /** At 朝阳公园店 and 中关村店, with a description that was laid out in the web console. */
  shared: 31,
  stopped: 32,
  deleted: 33,
} as const;

/** At 朝阳公园店. Members' lists leave out their lessons, and those to come hold no courts. */
export const CLASS = {
  /**
   * Meets daily, with four students and two subscribers. Enrolled up to today; tomorrow without `LAPSING`;
   * opened for the day after, cancelled for the third day, and waiting from then on.
   */
  intensive: { id: 1, name: '正反手两周集训班' },
  /** Its first day, in two days, could not be opened: the coach has a lesson then. */
  clashing: { id: 2, name: '晚间发球强化班' },
  /** Opens itself a day ahead. */
  automatic: { id: 3, name: '午间体能步法班' },
  stopped: { id: 4, name: '周五晚场对拉班' },
} as const;

/** A student of `CLASS.intensive` whose card is good until today. */
export const LAPSING = { id: 203_001, name: '裴景川' } as const;
