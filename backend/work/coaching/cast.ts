/** Teaching feedback of `PEOPLE.coach` on yesterday's `PLAN.completed`. */
export const GROWTH = { empty: 4, begun: 5, returned: 6, submitted: 7, published: 9 } as const;

/** Reviews of the same lesson. Neither has a reply yet. */
export const REVIEW = { fiveStars: 101, threeStars: 102 } as const;
