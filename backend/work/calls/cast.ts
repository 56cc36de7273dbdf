/** 晨光's host numbers. All but `haidian` belong to 朝阳公园店. */
export const HOST = {
  hotline: { id: 1, number: '4008006601' },
  frontDesk: { id: 2, number: '01085962018' },
  switchedOff: { id: 3, number: '01085962077' },
  haidian: { id: 4, number: '01062183526' },
} as const;

/** At 朝阳公园店: key 1 of the hotline, and extension 1 of the front desk's number. */
export const EXTENSION = { hotlineKey: 1, sales: 2 } as const;

/** At 朝阳公园店. All but `missed` are the advisor's. */
export const CALL = {
  /** A member asks about renewing. Both sides are recorded. */
  notAnalysed: 70_001,
  analysisFailed: 70_002,
  voicemail: 70_003,
  missed: 70_004,
  /** The first call of `LEAD.overdue`. */
  analysed: 70_005,
} as const;
