export const TOURNAMENT = {
  /** On a weekend, in 7 to 13 days, with every kind of fee. The regular is entered, and its rules have changed since. */
  open: 1,
  /** The rival's own. The regular's entry waits for his review. */
  rivals: 2,
  /** The regular's own, with entries to review. */
  regulars: 3,
  /** Its events have age limits. */
  youth: 4,
  badminton: 5,
  external: 6,
  offline: 7,
  closed: 8,
  drawn: 9,
  /** From yesterday until tomorrow: a knockout, and groups with a knockout after them. */
  ongoing: 10,
  /** The regular played in it. */
  finished: 11,
  /** The regular played in its groups. */
  clubCup: 12,
  cancelled: 13,
  shanghai: 14,
} as const;

/** Events are numbered by their tournament and their place in it. */
export const eventIdOf = (tournamentId: number, place: number) => tournamentId * 10 + place;

export const EVENT = {
  /** ¥150 online, levels 2.5 to 3.5. */
  women: eventIdOf(TOURNAMENT.open, 1),
  men: eventIdOf(TOURNAMENT.open, 2),
  /** For pairs; ¥240, online or on arrival. */
  mixed: eventIdOf(TOURNAMENT.open, 3),
  /** ¥80 online, for anybody. */
  rookies: eventIdOf(TOURNAMENT.open, 4),
  /** ¥60 online, which goes to the rival. */
  rivalsSingles: eventIdOf(TOURNAMENT.rivals, 2),
  regularsSingles: eventIdOf(TOURNAMENT.regulars, 1),
  boysUnder12: eventIdOf(TOURNAMENT.youth, 1),
  /** ¥60 online, with one place left. */
  badmintonSingles: eventIdOf(TOURNAMENT.badminton, 1),
} as const;
