import { formatCents } from '@/lib/format/money';
import { colors } from '@/lib/theme/tokens';

import { USER_PLAY_STATUS, InviteStatus, type UserGroupPlay, type UserGroupPlayParticipant } from './types';

export const UGC_STATUS_TEXT: Record<number, string> = {
  [USER_PLAY_STATUS.recruiting]: '招募中',
  [USER_PLAY_STATUS.full]: '已满员',
  [USER_PLAY_STATUS.cancelled]: '已取消',
};

/** `closed` is the reason why no more players are wanted. */
export const vacancyText = (missing: number, closed = '') =>
  closed || (missing > 0 ? `还缺 ${missing} 人` : '已满员');

/** "2025-06-01 18:00-20:00" */
export const playTimeText = ({ startAt, endAt }: Pick<UserGroupPlay, 'startAt' | 'endAt'>) =>
  `${startAt.slice(0, 10)} ${startAt.slice(11, 16)}-${endAt.slice(11, 16)}`.trim();

export const participantName = ({ role, nickname }: UserGroupPlayParticipant) =>
  role === 'creator' ? '队长' : nickname || '球友';

const INVITE_ANSWERS: Record<number, { text: string; color: string }> = {
  [InviteStatus.Accepted]: { text: '已加入', color: colors.teal },
  [InviteStatus.Declined]: { text: '已拒绝', color: colors.inkDisabled },
};

export const inviteAnswer = (status: number) =>
  INVITE_ANSWERS[status] ?? { text: '等待回应', color: colors.inkSecondary };

export function feeText(play: Pick<UserGroupPlay, 'feeMode' | 'feeCent' | 'joinPayAmountCent'>): string {
  if (play.feeMode === 'free') return '免费';
  const cents = play.joinPayAmountCent || play.feeCent;
  const share = cents > 0 ? `${formatCents(cents)}/人` : '面议';
  return play.feeMode === 'split' ? `AA ${share}` : share;
}

/** 0 is no bound. */
export function levelText(min: number, max: number): string {
  if (!min && !max) return '不限水平';
  return min && max && min !== max ? `${min}-${max} 级` : `${min || max} 级`;
}

const GENDER_TEXT: Record<number, string> = { 1: '仅限男生', 2: '仅限女生' };

export const genderText = (preference: number) => GENDER_TEXT[preference] ?? '男女不限';
