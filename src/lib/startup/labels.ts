import { localDayClock, pad2 } from '@/lib/format/time';

/** "2025-01-09 08:05:03" on the device's clock. */
export function fmt(iso: string | null | undefined): string {
  const date = new Date(iso ?? '');
  if (Number.isNaN(date.getTime())) return '—';
  return `${localDayClock(date)}:${pad2(date.getSeconds())}`;
}

const SHARE_OUTCOME_TEXT: Record<string, string> = {
  ok: '✅ 小程序卡片已发出',
  'ok-default-cover': '✅ 小程序卡片已发出（使用默认封面）',
  timeline: '朋友圈（微信不支持小程序卡，走网页卡是对的）',
  'no-mini-path': '这个内容没有对应的小程序页面',
  disabled: '小程序分享未开启',
  'native-false': '❌ 分享未成功（可能是封面下载失败或微信拒绝）',
};

export const shareOutcomeText = (outcome: string | undefined) =>
  outcome ? (SHARE_OUTCOME_TEXT[outcome] ?? outcome) : '还没试过';
