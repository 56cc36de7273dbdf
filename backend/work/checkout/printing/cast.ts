/** Other stores have no printer. */
export const PRINTER = {
  /** At 朝阳公园店. */
  frontDesk: 1,
  /** At 朝阳公园店. */
  shop: 2,
  /** At 中关村店: set up in the back office, and not yet connected. */
  unconnected: 3,
} as const;
