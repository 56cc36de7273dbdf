// Money is in cents.
import { num, numberOrNull, parseNamed, records, strictFlag, text, type Raw } from '@/lib/read/fields';
import { parseEvent } from '@/lib/work/approvals/events';

/**
 * Derived from the parser, so a field added there is in the type at once.
 */
export type ReferralReward = ReturnType<typeof parseReward>;

/**
 * The status stays plain text and is not checked against the known ones; rewardActions offers
 * nothing for a status it does not know.
 */
export const parseReward = (raw: Raw) => ({
  id: num(raw.id),
  hiringRequestId: numberOrNull(raw.hiringRequestId),
  referrerId: num(raw.referrerId),
  candidateId: num(raw.candidateId),
  hiredStaffId: numberOrNull(raw.hiredStaffId),
  status: text(raw.status),
  /** Null while none is decided. */
  amount: numberOrNull(raw.amount),
  events: records(raw.events).map(parseEvent),
});

export type ReferralFunnel = ReturnType<typeof parseFunnel>;

/**
 * Shared by the totals and by the job and staff rows, so funnelLine and funnelRewardLine can take
 * any of them. rewardPaid and rewardApproved are sums in cents, but rewardPendingCount is a number
 * of rewards and must not be formatted as money.
 */
export const parseFunnel = (raw: Raw) => ({
  shares: num(raw.shares),
  viewers: num(raw.viewers),
  views: num(raw.views),
  applied: num(raw.applied),
  active: num(raw.active),
  hired: num(raw.hired),
  rewardPaid: num(raw.rewardPaid),
  rewardApproved: num(raw.rewardApproved),
  rewardPendingCount: num(raw.rewardPendingCount),
});

export type ReferralJobStats = ReturnType<typeof parseJobStats>;

/**
 * `||` turns an empty store name into null, which the `??` fallback in jobName relies on.
 */
export const parseJobStats = (raw: Raw) => ({
  ...parseFunnel(raw),
  /** Null for the general link. */
  hiringRequestId: numberOrNull(raw.hiringRequestId),
  /** Null when the store no longer runs. */
  stadiumName: text(raw.stadiumName) || null,
  roleName: text(raw.roleName),
  open: strictFlag(raw.open),
});

export type ReferralStaffStats = ReturnType<typeof parseStaffStats>;

/**
 * rewardHeading matches staffId against a reward's referrerId to find the name.
 */
export const parseStaffStats = (raw: Raw) => ({
  ...parseFunnel(raw),
  staffId: num(raw.staffId),
  name: text(raw.name),
  left: strictFlag(raw.left),
});

/**
 * The rows in staff and jobs carry the same counters as the totals, and they also serve as the
 * lookup for names in rewardHeading.
 */
export interface TeamStats {
  totals: ReferralFunnel;
  staff: ReferralStaffStats[];
  jobs: ReferralJobStats[];
}

export type ReferralJob = ReturnType<typeof parseJob>;

/**
 * The id is the number of the hiring request: otherJobStats compares it with a statistics row's
 * hiringRequestId, and the share link is built from it.
 */
export const parseJob = (raw: Raw) => ({
  id: num(raw.id),
  stadiumName: text(raw.stadiumName),
  roleName: text(raw.roleName),
  deadline: text(raw.deadline),
  /** 0 for no cash reward; null when HR decides later. */
  rewardAmount: numberOrNull(raw.rewardAmount),
  duties: text(raw.duties),
});

export type MyReferral = ReturnType<typeof parseMyReferral>;

/**
 * The stage is the code by which LAST_STAGE_TONES is keyed, so it has to stay as sent and must not
 * be translated here.
 */
export const parseMyReferral = (raw: Raw) => ({
  ...parseNamed(raw),
  position: text(raw.position),
  stage: text(raw.stage),
  appliedAt: text(raw.appliedAt),
  rewardStatus: text(raw.rewardStatus),
  hiringRequestId: numberOrNull(raw.hiringRequestId),
});

export type ReferralPoster = ReturnType<typeof parsePoster>;

/**
 * The link is kept apart from the text because posterLinkUsable checks it alone; copyPosterText
 * joins the two with nothing in between.
 */
export const parsePoster = (raw: Raw) => ({
  link: text(raw.link),
  text: text(raw.text),
  posterUrl: text(raw.posterUrl),
});
