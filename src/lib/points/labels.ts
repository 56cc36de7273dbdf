import { formatNumber } from '@/lib/format/number';
import { errorText } from '@/lib/load/errorText';

import type { SignReward } from './types';

export function signRewardText({ integral, days }: SignReward): string {
  const run = `已连签 ${days} 天`;
  return integral > 0 ? `获得 ${formatNumber(integral)} 积分，${run}` : run;
}

export function signFailureText(error: unknown): string {
  const message = errorText(error, '请稍后重试');
  return message.includes('配置') ? '该门店暂未开启签到活动' : message;
}

/** An unknown balance is shown as "--", not as 0. */
export const pointsText = (points: number | null) => (points === null ? '--' : formatNumber(points));

export const changeText = (change: number) => (change >= 0 ? `+${change}` : String(change));
