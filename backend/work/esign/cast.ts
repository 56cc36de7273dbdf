/** 晨光体育's. The junior one belongs to 朝阳公园店, the others to every store. */
export const TEMPLATE = { membership: 201, junior: 205, named: 206, employment: 207 } as const;

/** At 朝阳公园店. */
export const CONTRACT = {
  /** `STUDENT.parent` signed it yesterday; the seal is missing. */
  toSeal: 1001,
} as const;
