/*
 * Decides which steps a viewer is offered on a referral reward and builds the body that carries
 * the chosen one. The status drives the path: a pending reward can be approved or rejected, an
 * approved one registered as paid, and other statuses offer nothing. typedReward turns stored
 * cents into input text, and rewardBody reads such text back on approval alone.
 */
import { centsToPlainInput } from '@/lib/format/money';
import { hasBaseRole, type MaybeAccess } from '@/lib/work/core/permissions';
import { moneyInput } from '@/lib/work/core/workflow';

import { officeCan } from '../officeRights';
import { isOwner, isViewer } from '../rules';
import type { ReferralReward } from './types';

export const REWARD_STATUS = {
  pending: '待核定',
  approved: '待支付',
  paid: '已登记支付',
  rejected: '未通过',
};

export const REWARD_ACTION_TEXT = { approve: '核定奖励', reject: '不予发奖', paid: '登记实际支付' };

export type RewardAction = keyof typeof REWARD_ACTION_TEXT;

/** Nobody decides a reward that they would get, or that was earned by hiring them. */
export function rewardActions(access: MaybeAccess, reward: ReferralReward): RewardAction[] {
  const leads = isOwner(access) || (hasBaseRole(access, 'hr') && access?.isLead);
  // A null hiredStaffId matches nobody, so until it is set only the referrer is kept out.
  const concerned = isViewer(access, reward.referrerId) || isViewer(access, reward.hiredStaffId);
  if (!leads || concerned || !officeCan(access, 'candidates', 'edit')) return [];
  if (reward.status === 'pending') return ['approve', 'reject'];
  // An HR lead who could approve gets an empty list here; payment is left to the owner.
  return reward.status === 'approved' && isOwner(access) ? ['paid'] : [];
}

export type RewardBody = ReturnType<typeof rewardBody>;

/** Throws words for the user. */
export const rewardBody = (action: RewardAction, amount: string, note: string) => ({
  action,
  note,
  amount: action === 'approve' ? moneyInput(amount) : undefined,
});

export const typedReward = ({ amount }: ReferralReward) => (amount === null ? '' : centsToPlainInput(amount));
