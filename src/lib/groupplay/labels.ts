import { formatCents } from '@/lib/format/money';

import type { UserGroupPlay } from './types';

export function feeText(play: Pick<UserGroupPlay, 'feeMode' | 'feeCent' | 'joinPayAmountCent'>): string {
  if (play.feeMode === 'free') return '免费';
  const share = `${formatCents(play.joinPayAmountCent || play.feeCent)}/人`;
  return play.feeMode === 'split' ? `AA ${share}` : share;
}

/** 0 is no bound. */
export function levelText(min: number, max: number): string {
  if (!min && !max) return '不限水平';
  return min && max && min !== max ? `${min}-${max} 级` : `${min || max} 级`;
}

const GENDER_TEXT: Record<number, string> = { 1: '仅限男生', 2: '仅限女生' };

export const genderText = (preference: number) => GENDER_TEXT[preference] ?? '男女不限';
