// Hiring someone who was referred makes a reward. Deciding it moves no money.

import { yuanText } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffMembers, type Staff } from '../../../core/staff.ts';
import { notifyStaff } from '../../../core/staffNotices.ts';
import { Table } from '../../../core/table.ts';
import { addEvent, type HistoryEvent } from '../../approvals/events.ts';
import { onCandidateHired } from '../candidates/following.ts';
import { candidates, type Candidate } from '../candidates/records.ts';

export interface Reward {
  id: number;
  candidateId: number;
  referrerId: number;
  /**
   * Goes from pending to approved to paid, or from pending to rejected, where it ends.
   */
  status: 'pending' | 'approved' | 'paid' | 'rejected';
  /**
   * In cents, and null until an approval sets it.
   */
  amount: number | null;
  events: HistoryEvent[];
}

export const rewards = new Table<Reward>('奖励记录不存在');

const rewardsOfCandidate = rewards.index(({ candidateId }) => candidateId);

export const rewardFor = ({ id }: Candidate): Reward | undefined => rewardsOfCandidate(id)[0];

/** As its referrer reads it. */
export function rewardStatusOf(reward: Reward | undefined): string {
  if (!reward) return '入职后核定';
  const amount = `¥${yuanText(reward.amount ?? 0)}`;
  // Tested before the status, so an approved 0 does not read as money still to come. Null is not
  // 0, so an undecided reward goes on to the pending text.
  if (reward.amount === 0) return '无现金奖励';
  return {
    pending: '待人事核定',
    approved: `${amount} 待发放`,
    paid: `${amount} 已发放`,
    rejected: '不予发奖',
  }[reward.status];
}

function tellReferrer(reward: Reward, title: string): void {
  const content = `内推奖励：${rewardStatusOf(reward)}`;
  notifyStaff(staffMembers.need(reward.referrerId), { title, content, path: '/referrals' });
}

// A hire without a referral makes no reward. Otherwise the reward starts without an amount,
// whatever the job announced, and waits for HR.
onCandidateHired(({ id, name, referral }) => {
  if (!referral) return;
  const reward = rewards.add({
    candidateId: id,
    referrerId: referral.staffId,
    status: 'pending',
    amount: null,
    events: [],
  });
  addEvent(reward.events, referral.staffId, 'hired', `候选人${name}已入职，等待核定`);
  tellReferrer(reward, '你推荐的候选人已入职');
});

/**
 * The keys are also the action codes the route accepts, so a step added here is open to callers at
 * once.
 */
export const REWARD_ACTIONS = {
  approve: { from: 'pending', to: 'approved', deed: '核定奖励' },
  reject: { from: 'pending', to: 'rejected', deed: '不予发奖' },
  paid: { from: 'approved', to: 'paid', deed: '登记实际支付' },
} as const;

interface Decision {
  action: keyof typeof REWARD_ACTIONS;
  note: string;
  /** With an approval. */
  amount?: number;
}

/**
 * All checks come before the first change, so a refusal leaves the reward untouched.
 */
export function decideReward(reward: Reward, by: Staff, { action, note, amount }: Decision): void {
  const { from, to, deed } = REWARD_ACTIONS[action];
  // Neither the referrer nor the person hired may decide on it, whatever their role.
  const concerned = [reward.referrerId, candidates.need(reward.candidateId).staffId];
  if (concerned.includes(by.id)) refuse('不能办理与本人有关的奖励', 403);
  if (action === 'paid' && by.role !== 'owner') refuse('仅企业管理员可以登记支付', 403);
  // If two people have the same reward open, the second to approve it finds it no longer pending
  // and is refused.
  if (reward.status !== from) refuse('奖励状态已变化，请刷新后查看');
  reward.status = to;
  // Only an approval brings an amount, so paying keeps the approved one; with ?? an approved 0 is
  // kept too.
  reward.amount = amount ?? reward.amount;
  addEvent(reward.events, by.id, action, `${by.name}${deed}：${note}`);
  tellReferrer(reward, '你的内推奖励有新进展');
}
