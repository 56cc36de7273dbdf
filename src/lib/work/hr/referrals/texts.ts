/*
 * Builds the wording and the figures shown for referrals: reward amounts, job and team statistics,
 * metric tiles and headings. Its functions take parsed records, keep no state and format money
 * from cents. One table of final stages both colours a stage and decides whether a referral still
 * counts as in progress. Job names are built in one place, so the statistics and the reward
 * headings call a job the same.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import type { HrTone } from '@/lib/work/kit/statusTint';

import { codeText, HR_ROLES } from '../labels';
import type {
  MyReferral,
  ReferralFunnel,
  ReferralJob,
  ReferralJobStats,
  ReferralReward,
  TeamStats,
} from './types';

/**
 * The spread comes first, so the wording for `other` given here wins over one in HR_ROLES.
 */
export const referralRoleName = (role: string) => codeText({ ...HR_ROLES, other: '其他岗位' }, role);

/**
 * Null is tested before 0 because a falsy check would tell a referrer that no cash is due while
 * the amount is still open.
 */
export function rewardText(amount: number | null): string {
  if (amount === null) return '奖励待人事核定';
  return amount === 0 ? '无现金奖励' : `推荐奖励 ${formatCents(amount)}`;
}

export const jobStatsLine = (stats: ReferralFunnel | undefined, shown: boolean) =>
  shown
    ? `分享 ${formatNumber(stats?.shares)} 次 · 浏览 ${formatNumber(stats?.viewers)} 人 · 申请 ${formatNumber(stats?.applied)} 人 · 入职 ${formatNumber(stats?.hired)} 人`
    : '';

/**
 * The two fallbacks use different operators because the parser turns an empty store name into null
 * but leaves an empty role name as empty text.
 */
const jobName = ({ stadiumName, roleName }: ReferralJobStats) =>
  `${stadiumName ?? '门店已停用'} · ${roleName || '岗位'}`;

export const jobStatsTitle = (job: ReferralJobStats) =>
  job.hiringRequestId === null
    ? '通用链接 / 未指定岗位'
    : `${jobName(job)}${job.open ? '' : '（已停止内推）'}`;

/** The general link, and jobs that are no longer offered. While the jobs are unknown, a row's own flag decides. */
export const otherJobStats = (stats: readonly ReferralJobStats[], jobs?: readonly ReferralJob[]) =>
  stats.filter(
    ({ hiringRequestId, open }) =>
      hiringRequestId === null || !(jobs ? jobs.some(({ id }) => id === hiringRequestId) : open),
  );

/**
 * The stages at which a referral has ended. A stage missing here counts as in progress: stageTone
 * gives it blue and referralMetrics adds it to 跟进中.
 */
const LAST_STAGE_TONES: Record<string, HrTone> = {
  hired: 'green',
  rejected: 'neutral',
  withdrawn: 'neutral',
};

export const stageTone = (stage: string) => LAST_STAGE_TONES[stage] ?? 'blue';

const tile = (label: string, count: number) => ({ label, value: formatNumber(count) });

/**
 * Without totals the tiles are counted from the rows. Three rows, one hired, one rejected and one
 * in a stage outside the table, give 3, 1 and 1; the rejected one shows up in the first tile only.
 */
export function referralMetrics(rows: readonly Pick<MyReferral, 'stage'>[], totals?: ReferralFunnel) {
  if (!totals) {
    return [
      tile('累计推荐', rows.length),
      tile('跟进中', rows.filter(({ stage }) => !LAST_STAGE_TONES[stage]).length),
      tile('已入职', rows.filter(({ stage }) => stage === 'hired').length),
    ];
  }
  return [
    tile('分享次数', totals.shares),
    tile('浏览人数', totals.viewers),
    tile('申请人数', totals.applied),
    tile('跟进中', totals.active),
    tile('已入职', totals.hired),
    tile('浏览次数', totals.views),
  ];
}

export const funnelLine = ({ shares, viewers, views, applied, active, hired }: ReferralFunnel) =>
  joined([
    `分享 ${formatNumber(shares)} 次`,
    `浏览 ${formatNumber(viewers)} 人 / ${formatNumber(views)} 次`,
    `申请 ${formatNumber(applied)} 人`,
    `跟进中 ${formatNumber(active)} 人`,
    `入职 ${formatNumber(hired)} 人`,
  ]);

/**
 * The two money parts stay even at 0, while the count waiting for HR turns into false at 0 instead
 * of a text.
 */
export const funnelRewardLine = ({ rewardPaid, rewardApproved, rewardPendingCount }: ReferralFunnel) =>
  joined([
    `已发放奖励 ${formatCents(rewardPaid)}`,
    `待发放 ${formatCents(rewardApproved)}`,
    rewardPendingCount !== 0 && `待人事核定 ${formatNumber(rewardPendingCount)} 笔`,
  ]);

export const rewardSummary = funnelRewardLine;

/** A reward knows its job and its referrer by number only; the statistics know their names. */
export function rewardHeading(
  { hiringRequestId, referrerId, candidateId }: ReferralReward,
  stats: TeamStats | null,
) {
  // A reward with a null hiringRequestId would match the row of the general link, whose id is null
  // too. The returned title therefore tests the id before it uses this job.
  const job = stats?.jobs.find((one) => one.hiringRequestId === hiringRequestId);
  const referrer = stats?.staff.find(({ staffId }) => staffId === referrerId);
  // Before the statistics have loaded, or for a job they lack, the number stands in for the name.
  const title = job ? jobName(job) : `招聘需求 #${hiringRequestId}`;
  return {
    title: hiringRequestId ? title : '未关联招聘需求',
    subtitle: `推荐员工 ${referrer?.name ?? `#${referrerId}`} · 候选人 #${candidateId}`,
  };
}
