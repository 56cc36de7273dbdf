/** At 朝阳公园店. */
export const COMPLAINT = {
  /** `PEOPLE.rival`'s, about a lamp. Nobody has touched it. */
  waiting: 1,
  /** About `PEOPLE.coach`, with a picture and a reply. */
  followedUp: 2,
  anonymous: 3,
} as const;
