/** At 朝阳公园店. */
export const OFFER = {
  /** ¥1,280 with a deposit of ¥200. Full at four; staff may close it from two. */
  camp: 1,
  /** ¥99, paid at once. Full at three. */
  balls: 2,
  /** Over. */
  stringing: 3,
} as const;

/** A team has the id of its leader's order; the others' orders follow on. */
export const TEAM = {
  /** For the camp; only its leader has paid. */
  alone: 6110,
  /** For the balls; two have paid, and a third has yet to. */
  withUnpaid: 6120,
  /** Its only order was cancelled. */
  deserted: 6130,
  /** For the camp, full; its leader still owes the balance. */
  owing: 6100,
  failed: 6090,
} as const;

export const BUYERS = (
  [
    ['葛晓琳', '13811926354'],
    ['任子墨', '18610472938'],
    ['尹佳慧', '13520817649'],
    ['毛振宇', '15901738264'],
    ['黎思彤', '13691284057'],
    ['康立群', '18511639472'],
    ['乔雅楠', '15810294736'],
    ['贾文博', '13718460925'],
  ] as const
).map(([name, phone], index) => ({
  id: 921 + index,
  name,
  phone,
  gender: index % 2 === 0 ? (2 as const) : (1 as const),
  about: 'buys in groups at 朝阳公园店',
}));
