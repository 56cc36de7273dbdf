/*
 * Turns raw backend replies about tournaments, their entries and leaderboard rows into plain
 * objects of a fixed shape. Each record type is derived from what its parser returns, so changing
 * a parser's field changes the type with it. The parsers keep no state and can run in any order.
 * Statuses stay plain numbers, to be compared with the constants declared here.
 */
import { num, numberOrNull, record, text, type Raw } from '@/lib/read/fields';

export const STATUS = { cancelled: -1, draft: 1, open: 2, running: 3, settled: 4 } as const;
export const ENTRY = { cancelled: -1, unpaid: 0, entered: 1, signedIn: 2, withdrawn: 3, reserve: 4 } as const;
export const SINGLES = 1;
export const DOUBLES = 2;

/** Its day and hours are China's wall clock; levels are in tenths, and 0 is no limit. */
export type WorkTournament = ReturnType<typeof parseWorkTournament>;

/**
 * Only a category of exactly 2 becomes doubles; a 3 or a missing value ends up as singles. The
 * statuses get no such narrowing, so a number outside `STATUS` passes through.
 */
export function parseWorkTournament(raw: Raw) {
  const config = record(raw.config);
  return {
    id: num(raw.id),
    name: text(raw.name),
    status: num(raw.status),
    stadiumId: numberOrNull(raw.stadiumId),
    coverImage: text(raw.coverImage).trim(),
    matchDate: text(raw.matchDate).trim(),
    startTime: text(raw.startTime).trim(),
    endTime: text(raw.endTime).trim(),
    category: num(raw.category) === DOUBLES ? DOUBLES : SINGLES,
    isTeam: !!raw.isTeam,
    drawSize: num(raw.drawSize),
    levelMin: num(raw.levelMin),
    levelMax: num(raw.levelMax),
    courtNo: text(raw.courtNo).trim(),
    entryFee: num(raw.entryFee),
    signupFrom: text(raw.signupFrom),
    signupTo: text(raw.signupTo),
    groupedAt: text(raw.groupedAt),
    organizerName: text(raw.organizerName).trim(),
    coOrganizerName: text(raw.coOrganizerName).trim(),
    contactPhone: text(raw.contactPhone).trim(),
    address: text(raw.address).trim(),
    rulesText: text(raw.rulesText),
    /** Of a tournament that was set up in the web back office. */
    config: {
      sport: text(config.sport),
      startDate: text(config.startDate),
      endDate: text(config.endDate),
      maxEntries: num(config.maxEntries),
    },
  };
}

export type WorkTournamentEntry = ReturnType<typeof parseWorkTournamentEntry>;

/**
 * Status is read with `entered` as its fallback, whereas a tournament's own status is read without
 * one. Fee and group stay nullable, so a missing value can be told from a real 0.
 */
export const parseWorkTournamentEntry = (raw: Raw) => ({
  id: num(raw.id),
  status: num(raw.status, ENTRY.entered),
  memberId: num(raw.memberId),
  memberName: text(raw.memberName).trim(),
  partnerName: text(raw.partnerName).trim(),
  contactPhone: text(raw.contactPhone).trim(),
  partnerPhone: text(raw.partnerPhone).trim(),
  phoneMasked: !!raw.phoneMasked,
  paymentStatus: text(raw.paymentStatus),
  /** The fee of this entry, if the backend sends it: events of one tournament may cost different amounts. */
  entryFee: numberOrNull(raw.entryFee),
  groupNo: numberOrNull(raw.groupNo),
});

export type BoardKind = 'overall' | 'improve' | 'active' | 'practice';

export type LeaderboardEntry = ReturnType<typeof parseLeaderboardEntry>;

/**
 * One row shape holds the figures of different boards side by side, so a caller has to pick the
 * columns that fit its board. Level stays text here, unlike the tournament's numeric level limits.
 */
export const parseLeaderboardEntry = (raw: Raw) => ({
  memberId: num(raw.memberId),
  name: text(raw.name),
  level: text(raw.level),
  points: num(raw.points),
  played: num(raw.played),
  winRate: num(raw.winRate),
  gain: num(raw.gain),
  matches: num(raw.matches),
  wins: num(raw.wins),
  lessons: num(raw.lessons),
  hours: num(raw.hours),
});
