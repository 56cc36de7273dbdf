import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { createSignal } from '@/lib/load/signal';

import type { LevelBoardKind, LevelBoardRow, LevelStats } from './types';

export const levelAssessed = createSignal();

export const LEVEL_BOARD_TABS = [
  { key: 'overall', label: '总排名', hint: '按级别 → 积分 → 胜率排序' },
  { key: 'improve', label: '涨球榜', hint: '本月级别涨幅' },
  { key: 'active', label: '卷王榜', hint: '本月参赛场次' },
  { key: 'practice', label: '练球榜', hint: '本月上课次数与时长' },
] as const satisfies { key: LevelBoardKind; label: string; hint: string }[];

export const UNRATED = '未定级';

export const LEVEL_STAGE_TEXT: Record<number, string> = {
  0: UNRATED,
  1: '已自测申报',
  2: '裁判已评估',
  3: '首赛校准完成',
};

export const NO_LEVEL: LevelStats = { level: '', levelStage: 0, points: 0, played: 0, winRate: 0 };

export const assessLabel = ({ levelStage }: LevelStats) => (levelStage === 0 ? '去自测定级' : '重新自测');

/** `lead` is a level or a stage; without one the line begins at the points. */
export const recordLine = (
  lead: string | undefined,
  { points, played, winRate }: Omit<LevelStats, 'levelStage'>,
) => joined([lead, `积分 ${points}`, `${formatNumber(played)} 场`, `胜率 ${winRate}%`]);

export function boardLine(kind: LevelBoardKind, row: LevelBoardRow): string {
  const level = row.level || UNRATED;
  switch (kind) {
    case 'overall':
      return recordLine(level, row);
    case 'improve':
      return `${level} · 本月 ${row.gain > 0 ? '+' : ''}${row.gain}`;
    case 'active':
      return `${formatNumber(row.matches)} 场 · 胜 ${row.wins} · 胜率 ${row.winRate}%`;
    case 'practice':
      return `${formatNumber(row.lessons)} 次 · ${formatNumber(row.hours)} 小时`;
  }
}
