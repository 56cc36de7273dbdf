/** Last month's payslips that are still on their way. All others of the past are settled; this month's are drafts. */
export const PAYSLIP = {
  /** `PEOPLE.coach`'s, paid in two parts. */
  toAudit: 7001,
  /** Before tax, past its deadline. */
  overdue: 7002,
  disputed: 7003,
  toAuditAfterTax: 7004,
  /** `PEOPLE.withPayslip`'s, after tax. */
  toConfirm: 7005,
  toSubmit: 7006,
  toAccept: 7007,
  /** `PEOPLE.withNotices`'s, in one sum. */
  toPay: 7008,
} as const;

/** The id of 晨光's template value for an advisor's share of a card sale. */
export const COMMISSION_PARAM = 2;

/** The renewal that `PEOPLE.coach` has yet to sign. */
export const OWN_CONTRACT = 8001;
