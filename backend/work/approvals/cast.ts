/** Applications that `PEOPLE.advisor` filed at 朝阳公园店. All of them wait. */
export const OPERATION = {
  extension: 251,
  paidExtension: 252,
  limit: 253,
  transfer: 254,
  leveling: 255,
  /** Above the rule: for a supervisor, and then for the owner. */
  refund: 256,
  /** The same, and the manager has passed it. */
  refundForOwner: 257,
  /** A move to another store, which the manager alone decides. */
  storeChange: 258,
} as const;

/** Holds the card of `OPERATION.refund`. */
export const LEAVING = { name: '罗子衿', phone: '13910847236' } as const;

/** Holds the card of `OPERATION.extension`. */
export const TRAVELLING = { name: '魏书航', phone: '18610473925' } as const;

/** Work approvals that wait. */
export const APPROVAL = {
  /** By `PEOPLE.manager`, so for the owner alone. */
  lighting: 651,
  /** By `PEOPLE.finance`; it becomes next month's rent of 朝阳公园店. */
  rent: 652,
  seal: 653,
  /** By `PEOPLE.coach`. */
  leave: 654,
  /** By `PEOPLE.twoBusinesses`, for 望京店. */
  newLead: 655,
} as const;
