/*
 * Turns status codes into the pills that are shown, and holds the fixed texts for a missing
 * tournament and for the leaderboards. Tournaments and entries have separate tables, because the
 * same code means different things in each. The sign-up pill also depends on the clock, so the
 * caller passes the current time.
 */
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

import { STATUS, type BoardKind, type WorkTournament } from './types';

/**
 * Entry 1 is required because both pill lookups fall back to it for an unknown code.
 */
type StatusTable = Record<number, StatusPill> & { 1: StatusPill };

export const TOURNAMENT_STATUS: StatusTable = {
  [-1]: { text: '已取消', tint: STATUS_TINT.canceled },
  1: { text: '草稿', tint: STATUS_TINT.neutral },
  2: { text: '报名中', tint: STATUS_TINT.done },
  3: { text: '进行中', tint: STATUS_TINT.active },
  4: { text: '已结算', tint: STATUS_TINT.ready },
};

/**
 * Here 2 is a signed-in entry, whereas for a tournament it is an open sign-up.
 */
export const TOURNAMENT_ENTRY_STATUS: StatusTable = {
  [-1]: { text: '已取消', tint: STATUS_TINT.canceled },
  0: { text: '待支付', tint: STATUS_TINT.pending },
  1: { text: '已报名', tint: STATUS_TINT.active },
  2: { text: '已签到', tint: STATUS_TINT.done },
  3: { text: '弃赛', tint: STATUS_TINT.failed },
  4: { text: '替补', tint: STATUS_TINT.pending },
};

const SIGNUP_OVER: StatusPill = { text: '报名截止', tint: STATUS_TINT.pending };

/** The platform's status stays open until the tournament begins, even when the sign-up is over. */
export const tournamentPill = ({ status, signupTo }: WorkTournament, now: number) =>
  status === STATUS.open && Date.parse(signupTo) <= now
    ? SIGNUP_OVER
    : (TOURNAMENT_STATUS[status] ?? TOURNAMENT_STATUS[1]);

export const entryPill = (status: number) => TOURNAMENT_ENTRY_STATUS[status] ?? TOURNAMENT_ENTRY_STATUS[1];

export const NO_TOURNAMENT = {
  icon: 'trophy-outline',
  title: '没有找到这场赛事',
  text: '可能已被删除，或不在你负责的门店范围内',
} as const;

/**
 * The satisfies check ties the keys to BoardKind yet keeps their literal types.
 */
export const BOARD_KIND_OPTIONS = [
  { key: 'overall', label: '总排名', hint: '按级别 → 积分 → 胜率排序', monthly: false },
  { key: 'improve', label: '涨球榜', hint: '本月级别净涨幅（升 +0.5 / 降 -0.5）', monthly: true },
  { key: 'active', label: '卷王榜', hint: '本月参赛场次', monthly: true },
  { key: 'practice', label: '练球榜', hint: '本月已点到的上课次数与时长，仅统计会员', monthly: true },
] as const satisfies readonly { key: BoardKind; label: string; hint: string; monthly: boolean }[];
