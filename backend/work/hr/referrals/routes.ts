/*
 * Serves referrals from two sides: staff get their code, posters and own results, while HR sees
 * the funnels of referrers and decides rewards. Staff routes start from the caller's own account;
 * HR routes ask for the recruitment right and narrow by the viewer's reach. A code has to be made
 * before a poster can be. The route for decisions checks the role and the input, then leaves the
 * order of states and conflicts of interest to decideReward.
 */
import { randomBytes } from 'node:crypto';

import { dateTimeText, isoText } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffMembers, type Staff } from '../../../core/staff.ts';
import { requireStaffAccount } from '../../../http/rights.ts';
import type { Routes } from '../../../http/subject.ts';
import { reaches, reachesPerson, requireStaffRight } from '../access.ts';
import { candidates, isInProgress, type Candidate } from '../candidates/records.ts';
import { hiringRequests } from '../hiring/records.ts';
import { codeIn, textIn, wholeIn } from '../input.ts';
import { referralCodes } from '../referralCodes.ts';
import { activityOf, countShare, funnelOf, funnelsByJob, referredBy } from './funnel.ts';
import { jobWire, openJob, openJobsOf } from './jobs.ts';
import { posterOf } from './pages.ts';
import { decideReward, REWARD_ACTIONS, rewardFor, rewards, rewardStatusOf, type Reward } from './rewards.ts';

/**
 * In cents, so 100,000 yuan.
 */
const MOST_REWARD = 10_000_000;

const codeOf = ({ id }: Staff) => referralCodes.get(id)?.code ?? null;

/**
 * The referrer sees only the first character of the name: three characters become one and two
 * stars, and a name of one character still gets a star. Array.from splits by code point, so a rare
 * character is not cut in half.
 */
function referralRow(candidate: Candidate) {
  const { id, name, position, stage, appliedAt, hiringRequestId } = candidate;
  const [surname, ...rest] = Array.from(name);
  const reward = rewardFor(candidate);
  return {
    id,
    name: `${surname}${'*'.repeat(rest.length || 1)}`,
    position: hiringRequests.get(hiringRequestId ?? 0)?.role ?? position,
    stage,
    appliedAt: isoText(appliedAt),
    rewardStatus: reward || isInProgress(candidate) ? rewardStatusOf(reward) : '未入职，无奖励',
    hiringRequestId,
  };
}

function rewardRow({ events, ...reward }: Reward) {
  const { hiringRequestId, staffId } = candidates.need(reward.candidateId);
  return {
    ...reward,
    hiringRequestId,
    hiredStaffId: staffId,
    events: events.map(({ at, note }) => ({ at: dateTimeText(at).slice(0, 16), note })),
  };
}

/**
 * A reward has no store of its own, so the candidate's decides who reaches it, both in the list
 * and for a decision.
 */
const within = (viewer: Staff) => (reward: Reward) => reaches(viewer, candidates.need(reward.candidateId));

function statsOf(referrers: readonly Staff[]) {
  const activity = activityOf(referrers);
  return { totals: funnelOf(activity), jobs: funnelsByJob(activity) };
}

export const referralRoutes: Routes = {
  'GET /api/hr-referrals/mine'(call) {
    const staff = requireStaffAccount(call);
    const referred = referredBy([staff.id]).sort((a, b) => b.appliedAt - a.appliedAt);
    return { code: codeOf(staff), rows: referred.map(referralRow) };
  },

  'POST /api/hr-referrals/code'(call) {
    const staff = requireStaffAccount(call);
    // Asking again keeps the existing code, so links already sent out go on working.
    if (!codeOf(staff)) {
      referralCodes.add({ id: staff.id, code: randomBytes(4).toString('hex').toUpperCase() });
    }
  },

  'GET /api/hr-referrals/jobs': (call) => ({
    jobs: openJobsOf(requireStaffAccount(call).businessId).map(jobWire),
  }),

  'POST /api/hr-referrals/jobs/:id/poster'(call) {
    const staff = requireStaffAccount(call);
    const code = codeOf(staff) ?? refuse('请先生成推荐码');
    return posterOf(call.origin, code, openJob(staff.businessId, call.int('id')));
  },

  'POST /api/hr-referrals/shares'(call) {
    const staff = requireStaffAccount(call);
    // Without a job the share counts for the general link, stored as null.
    const job = call.has('hiringRequestId') ? openJob(staff.businessId, call.int('hiringRequestId')) : null;
    countShare({ staffId: staff.id, hiringRequestId: job?.id ?? null });
  },

  'GET /api/hr-referrals/stats': (call) => statsOf([requireStaffAccount(call)]),

  'GET /api/hr/referral-stats'(call) {
    const { staff: viewer } = requireStaffRight(call, 'hr_recruitment', 'view');
    // People who have left stay in, marked by left in their row, as long as they have a code.
    const referrers = staffMembers.where((staff) => codeOf(staff) && reachesPerson(viewer, staff));
    const staff = referrers
      .map((one) => ({
        staffId: one.id,
        name: one.name,
        left: one.state === 'left',
        ...funnelOf(activityOf([one])),
      }))
      .filter(({ shares, views, applied }) => shares + views + applied > 0);
    // Totals are counted afresh over all referrers, not added up from the rows: a visitor who
    // opened the links of two people is one viewer here but one in each row.
    return { ...statsOf(referrers), staff };
  },

  'GET /api/hr/referral-rewards': (call) =>
    rewards
      .where(within(requireStaffRight(call, 'hr_recruitment', 'view').staff))
      .toReversed()
      .map(rewardRow),

  'POST /api/hr/referral-rewards/:id'(call) {
    const { staff } = requireStaffRight(call, 'hr_recruitment', 'edit');
    // The edit right alone is not enough: HR staff must also be the lead, while the owner needs no
    // such mark.
    const decides = staff.role === 'owner' || (staff.role === 'hr' && staff.isLead);
    if (!decides) refuse('仅人事负责人或企业管理员可以核定奖励', 403);
    const reward = rewards.need(call.int('id'), within(staff));
    const action = codeIn(call, 'action', '办理方式', REWARD_ACTIONS);
    // The amount is read only for an approval, so one sent along with a rejection or a payment is
    // ignored.
    decideReward(reward, staff, {
      action,
      note: textIn(call, 'note', '依据或凭证说明'),
      amount: action === 'approve' ? wholeIn(call, 'amount', '奖励金额（分）', [0, MOST_REWARD]) : undefined,
    });
  },
};
