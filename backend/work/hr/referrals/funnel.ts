// How far referral links got: shared, opened, answered, hired, rewarded.

import { MINUTE, now } from '../../../core/clock.ts';
import type { Staff } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { sumOf } from '../../../core/sums.ts';
import { candidates, isInProgress, type Candidate } from '../candidates/records.ts';
import { HIRING_ROLES, hiringRequests } from '../hiring/records.ts';
import { isOpenJob } from './jobs.ts';
import { rewardFor, type Reward } from './rewards.ts';

/**
 * A view exactly 30 minutes after the last counted one counts again.
 */
const SAME_VISIT = 30 * MINUTE;

/** Whose link, and to which job; null for the general one. */
interface Link {
  staffId: number;
  hiringRequestId: number | null;
}

/**
 * Shares and views are held in memory and only appended to, so they stand in order of time.
 */
const shares: Link[] = [];
const views: (Link & { visitor: string; at: number })[] = [];

export const countShare = (link: Link) => void shares.push(link);

/**
 * Only counted views move the window. Opening a link at 10:00, 10:20 and 10:35 gives two views,
 * because 10:20 was not stored and 10:35 is measured from 10:00. Another job's link is counted
 * apart, even for the same visitor.
 */
export function countView(link: Link, visitor: string): void {
  const last = views.findLast(
    (view) =>
      view.visitor === visitor &&
      view.staffId === link.staffId &&
      view.hiringRequestId === link.hiringRequestId,
  );
  if (!last || now() - last.at >= SAME_VISIT) views.push({ ...link, visitor, at: now() });
}

export const referredBy = (staffIds: readonly number[]) =>
  candidates.where(({ referral }) => referral && staffIds.includes(referral.staffId));

interface Activity {
  shared: Link[];
  opened: typeof views;
  applicants: Candidate[];
}

export function activityOf(referrers: readonly Staff[]): Activity {
  const ids = referrers.map(({ id }) => id);
  const theirs = ({ staffId }: Link) => ids.includes(staffId);
  return { shared: shares.filter(theirs), opened: views.filter(theirs), applicants: referredBy(ids) };
}

/**
 * One visitor who opens two job links is one viewer with two views. Candidates without a reward
 * drop out through the empty array. Pending rewards are counted, not summed, since their amount is
 * not set yet.
 */
export function funnelOf({ shared, opened, applicants }: Activity) {
  const earned = applicants.flatMap((candidate) => rewardFor(candidate) ?? []);
  const rewardsIn = (state: Reward['status']) => earned.filter(({ status }) => status === state);
  const sum = (some: Reward[]) => sumOf(some, ({ amount }) => amount ?? 0);
  return {
    shares: shared.length,
    viewers: new Set(opened.map(({ visitor }) => visitor)).size,
    views: opened.length,
    applied: applicants.length,
    active: applicants.filter(isInProgress).length,
    hired: applicants.filter(({ stage }) => stage === 'hired').length,
    rewardPaid: sum(rewardsIn('paid')),
    rewardApproved: sum(rewardsIn('approved')),
    rewardPendingCount: rewardsIn('pending').length,
  };
}

/**
 * Only jobs with a share, a view or an applicant get a row. A visitor who opened two jobs is a
 * viewer in both rows, so the rows can add up to more than the viewers of the whole.
 */
export function funnelsByJob({ shared, opened, applicants }: Activity) {
  const jobIds = new Set([...shared, ...opened, ...applicants].map(({ hiringRequestId }) => hiringRequestId));
  return [...jobIds].map((id) => {
    const ofJob = (row: Pick<Link, 'hiringRequestId'>) => row.hiringRequestId === id;
    // For the general link, null becomes 0, an id meant to match no request. Its row then has no
    // store or role name and counts as open.
    const request = hiringRequests.get(id ?? 0);
    const store = request && stores.need(request.storeId);
    return {
      hiringRequestId: id,
      stadiumName: store && !store.closed ? store.name : null,
      roleName: request ? HIRING_ROLES[request.role] : '',
      open: !request || isOpenJob(request),
      ...funnelOf({
        shared: shared.filter(ofJob),
        opened: opened.filter(ofJob),
        applicants: applicants.filter(ofJob),
      }),
    };
  });
}
