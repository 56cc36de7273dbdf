export const HIRING_REQUEST = {
  /** 望京店's advisor: filled by `PEOPLE.withNotices`, reviewed and closed. */
  filled: 1,
  rejected: 2,
  /** Two coaches for 朝阳公园店, which `PEOPLE.hr` recruits. */
  recruiting: 3,
  /** An advisor for 中关村店: `PEOPLE.storeless` was hired, and the result waits for the manager's review. */
  resultInReview: 4,
  /** Approved, and assigned to nobody. */
  unassigned: 5,
  /** The manager's; it waits for `PEOPLE.hr`. */
  inReview: 6,
} as const;

export const CANDIDATE = {
  hiredLongAgo: 1,
  /** `PEOPLE.storeless`, whom `PEOPLE.coach` referred. */
  hired: 2,
  archived: 3,
  offered: 4,
  interviewing: 5,
  applied: 6,
} as const;

/** `PEOPLE.coach`'s. */
export const REFERRAL_CODE = 'MX7K2Q';

export const HR_CASE = {
  madeRegular: 1,
  /** `COACH.shen` moves to 中关村店: approved, not yet in effect, a task overdue. */
  transfer: 2,
  /** `PEOPLE.storeless`'s; it waits for the owner. */
  onboarding: 3,
  /** `PEOPLE.advisor`'s; it waits for the manager. */
  salary: 4,
} as const;

export const ITEM = {
  /** Returnable. `PEOPLE.coach` holds two. */
  polo: 1,
  balls: 2,
  /** Below its alert line. */
  paper: 3,
  seal: 4,
  /** 望京店's. */
  jacket: 5,
} as const;

/** Ten buckets of `ITEM.balls`: approved, and four have come. */
export const PURCHASE = { balls: 3001 } as const;

/** `PEOPLE.coach`'s, for `CANDIDATE.hiredLongAgo` and `CANDIDATE.hired`. */
export const REWARD = { paid: 1, pending: 2 } as const;

/** All of yesterday. */
export const SHIFT = {
  /** `PEOPLE.academic` never clocked out. */
  noClockOut: 1,
  /** `PEOPLE.configured` came late. */
  late: 2,
  /** `PEOPLE.advisor` left early; `PEOPLE.hr` explained why. */
  inReview: 3,
} as const;

export const HR_NOTICE = {
  /** To `PEOPLE.withNotices` alone, who must confirm it. */
  salary: 1,
  /** To the staff of 望京店; `PEOPLE.withNotices` has yet to confirm it. */
  checkUp: 2,
} as const;
