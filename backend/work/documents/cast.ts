// The seeded documents by name. At a store the flow runs: its manager, `PEOPLE.finance`, the owner.

export const DOCUMENT = {
  /** A reimbursement of `PEOPLE.advisor`, with its cost confirmed. */
  paid: 3001,
  rejected: 3002,
  withdrawn: 3003,
  /** An approved payment request of `PEOPLE.advisor` over ¥3,000, to which a reimbursement may refer. */
  linkable: 3004,
  /** Approved, over three months; finance has neither confirmed its cost nor paid it. */
  toPay: 3005,
  /** Handed over to `PEOPLE.hr`, who added two signers before her step; `PEOPLE.operations` has yet to sign. */
  countersigned: 3006,
  /** The manager wants more material from `PEOPLE.advisor`. */
  returned: 3007,
  /** A transfer of `PEOPLE.finance`, waiting for the owner. */
  transfer: 3008,
  /** Waiting for `PEOPLE.hr`. */
  seal: 3009,
  /** Of the manager, waiting for `PEOPLE.finance`. */
  invoice: 3010,
  /** A payment request of the manager, whose own step was skipped. */
  atFinance: 3011,
  /** A reimbursement of `PEOPLE.advisor` with a cost month, waiting for the manager. */
  atManager: 3012,
} as const;
