/** Last month's handoffs that wait; `PEOPLE.hr` submitted them. 徐汇滨江's is still to be submitted. */
export const HANDOFF = {
  /** 朝阳公园's, for `PEOPLE.manager`. */
  atRegion: 3201,
  /** 望京's, for `PEOPLE.finance`. It goes stale once `PAYSLIP.toPay` is paid. */
  atFinance: 3202,
} as const;
