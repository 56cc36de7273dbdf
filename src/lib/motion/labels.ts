/*
 * Gives the wording and colours for motion data: status numbers and option keys map to Chinese
 * labels, and scores or their changes map to theme colours.
 */
import { colors } from '@/lib/theme/tokens';

import { MOTION_STATUS, type KeyedLabel } from './types';

export const MOTION_STATUS_TEXT: Record<number, string> = {
  [MOTION_STATUS.pending]: '后台分析中',
  [MOTION_STATUS.done]: '已完成',
  [MOTION_STATUS.failed]: '分析失败',
};

export const RELATION_OPTIONS: readonly KeyedLabel[] = [
  { key: 'self', label: '我自己' },
  { key: 'child', label: '孩子' },
  { key: 'family', label: '家人' },
  { key: 'student', label: '学员' },
  { key: 'other', label: '其他' },
];

export const HAND_OPTIONS: readonly KeyedLabel[] = [
  { key: 'right', label: '右手' },
  { key: 'left', label: '左手' },
];

/**
 * 79.9 is still amber, and NaN fails both comparisons and gets the accent colour.
 */
export function barColor(score: number): string {
  if (score >= 80) return colors.primary;
  return score >= 60 ? '#F0A63C' : colors.accent;
}

/** How a change of a score is written and drawn. */
export function changeLook(delta: number) {
  // Only a gain needs its sign added, since String(-3) already carries the minus.
  if (delta > 0) return { text: `+${delta}`, color: colors.primary, icon: 'trending-up' } as const;
  if (delta < 0) return { text: String(delta), color: colors.accent, icon: 'trending-down' } as const;
  return { text: '持平', color: colors.inkTertiary, icon: 'remove' } as const;
}
