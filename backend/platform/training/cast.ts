// The latest that `PEOPLE.regular`'s coach wrote, at 朝阳公园店.

export const FEEDBACK = { latest: 3 } as const;
export const GROWTH_RECORD = { latest: 3 } as const;
