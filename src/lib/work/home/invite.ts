// What staff forward to win customers: a lesson with places left, a play, a venue, an order to pay.
import { formatNumber } from '@/lib/format/number';
import { minToHHMM } from '@/lib/format/time';
import { MERCHANT_API_BASE } from '@/lib/http/apiBase';

export type InviteKind = 'course' | 'group-play' | 'venue';

export interface InviteTarget {
  type: InviteKind;
  /** The lesson, the play or the venue. */
  id: number;
  stadiumId: number;
}

interface InviteFacts {
  kind: InviteKind;
  title: string;
  when: string;
  priceText?: string;
  vacancy?: number | null;
  stadiumName?: string;
}

export interface InviteContent {
  /** Of the WeChat card. */
  title: string;
  /** The share page: a path on the backend, or a whole address. */
  url: string;
  text: string;
  /** The part of `text` that also stands below what the AI writes. */
  footnote?: string;
  /** The day on which the venue's courts open. */
  day?: string;
  coverUrl?: string;
  /** With it, every channel gets a link of its own that credits the sender. */
  target?: InviteTarget;
  /** With them, the AI writes copy. */
  facts?: InviteFacts;
}

export type InviteStyle = 'xiaohongshu' | 'wechat' | 'moments';

export const INVITE_STYLES: readonly { style: InviteStyle; label: string }[] = [
  { style: 'xiaohongshu', label: '小红书笔记' },
  { style: 'wechat', label: '微信消息' },
  { style: 'moments', label: '朋友圈' },
];

export type InviteChannel = 'wechat' | 'moments' | 'app_post' | 'xiaohongshu' | 'douyin' | 'copy';

export type InviteCopyRequest = InviteFacts & { style: InviteStyle };
export type InviteLinkRequest = InviteTarget & { channel: InviteChannel };

export const SHARE_CHANNEL_LABEL: Record<InviteChannel | 'web' | 'other' | 'unknown', string> = {
  wechat: '微信好友',
  moments: '朋友圈',
  xiaohongshu: '小红书',
  douyin: '抖音',
  app_post: 'Ralvo动态',
  copy: '复制链接',
  web: '网页后台',
  other: '其他',
  unknown: '未标记渠道',
};

export function absoluteShareUrl(url?: string | null): string {
  if (!url) return '';
  if (/^https?:\/\//i.test(url)) return url;
  return MERCHANT_API_BASE + (url.startsWith('/') ? url : `/${url}`);
}

/** The day goes along in the address, since the platform's requests for a link know none. */
export const onDay = (url: string, day?: string) =>
  day ? `${url}${url.includes('?') ? '&' : '?'}date=${day}` : url;

/** For showing only: the links that are shared keep their token. */
export const withoutInviteToken = (url: string) =>
  url.replace(/([?&])invite_token=[^&]*(&?)/, (_, before: string, more: string) => (more ? before : ''));

interface InvitedLesson {
  name: string;
  date: string;
  startMin: number;
}

const whenOf = ({ date, startMin }: InvitedLesson) => `${date} ${minToHHMM(startMin)}`;

export function lessonInviteText(lesson: InvitedLesson & { vacancy?: number | null; open?: number | null }) {
  const places = formatNumber(lesson.vacancy ?? lesson.open ?? 0);
  return `${whenOf(lesson)}，${lesson.name}还有${places}个学位，欢迎联系我预约上课（名额以报名时为准）。`;
}

export function lessonInviteContent(
  lesson: InvitedLesson & { id: number; stadiumId: number; surplusCount?: number | null },
  stadiumName?: string,
): InviteContent {
  const { id, name, date, startMin, stadiumId, surplusCount: vacancy } = lesson;
  const when = whenOf(lesson);
  return {
    title: `${name} · ${when}`,
    url: `/v1/platform/share/page/course/${id}?stadium_id=${stadiumId}`,
    target: { type: 'course', id, stadiumId },
    text: lessonInviteText({ name, date, startMin, vacancy }),
    facts: { kind: 'course', title: name, when, vacancy, stadiumName },
  };
}
