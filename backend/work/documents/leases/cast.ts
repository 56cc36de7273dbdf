export const LEASE = {
  /** Paid by the quarter. The request for the quarter that begins next month waits for `PEOPLE.manager`. */
  chaoyang: 3401,
  /** Of the closed store: this month's request found no manager to approve it, and the rest is cancelled. */
  terminated: 3405,
} as const;
