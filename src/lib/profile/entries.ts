import { router } from 'expo-router';

import { BOOKING_META, type BookingKind } from '@/lib/booking/myBookingEntries';
import { APP_STORE_URL } from '@/lib/legal/about';
import { currentUserId, requireAuth, useAuthStore } from '@/lib/session/authStore';
import { shareApp } from '@/lib/share/shares';
import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

type ProfileBadge = BookingKind | 'support';

type ProfileEntry = ({ href: string } | { action: () => unknown }) & {
  label: string;
  icon: IconName;
  tint: string;
  /** Opens for guests too. */
  open?: boolean;
  /** What its badge counts. */
  badge?: ProfileBadge;
};

export async function openOwnPage(): Promise<void> {
  const ownId = () => currentUserId() ?? 0;
  if (ownId() <= 0) await useAuthStore.getState().fetchUser();
  if (ownId() > 0) router.push(`/member/${ownId()}`);
}

const { primary, teal, amber, violet, accent, inkSecondary } = colors;

const bookingEntry = (kind: BookingKind, icon: IconName, tint: string): ProfileEntry => ({
  label: BOOKING_META[kind].label,
  icon,
  tint,
  href: `/bookings?kind=${kind}`,
  badge: kind,
});

/** Left out without an address to invite to. */
const invitation: ProfileEntry[] = APP_STORE_URL
  ? [{ label: '邀请好友', icon: 'gift-outline', tint: accent, action: shareApp, open: true }]
  : [];

export const PROFILE_GROUPS: readonly { title: string; entries: readonly ProfileEntry[] }[] = [
  {
    title: '我的预约',
    entries: [
      bookingEntry('course', 'school-outline', violet),
      bookingEntry('space', 'tennisball-outline', primary),
      bookingEntry('play', 'people-outline', teal),
      bookingEntry('tournament', 'trophy-outline', amber),
    ],
  },
  {
    title: '会员与钱包',
    entries: [
      { label: '我的会员卡', icon: 'card-outline', tint: primary, href: '/cards' },
      { label: '会员权益', icon: 'diamond-outline', tint: violet, href: '/member/privilege' },
      { label: '我的订单', icon: 'receipt-outline', tint: teal, href: '/orders' },
      { label: '我的钱包', icon: 'wallet-outline', tint: amber, href: '/wallet' },
      { label: '积分中心', icon: 'sparkles-outline', tint: accent, href: '/score' },
      { label: '会员到店码', icon: 'qr-code-outline', tint: primary, href: '/checkin/member' },
    ],
  },
  {
    title: '课程与成长',
    entries: [
      { label: '我的课程', icon: 'school-outline', tint: violet, href: '/course/my' },
      { label: '约课课表', icon: 'calendar-outline', tint: primary, href: '/course/browse' },
      { label: '成长档案', icon: 'leaf-outline', tint: teal, href: '/training/growth' },
      { label: '课程反馈', icon: 'chatbox-ellipses-outline', tint: accent, href: '/training/feedback' },
      { label: '我的评价', icon: 'star-outline', tint: amber, href: '/course/my-reviews' },
    ],
  },
  {
    title: '社区与服务',
    entries: [
      { label: '我的主页', icon: 'person-outline', tint: primary, action: openOwnPage },
      { label: '我的选手名片', icon: 'tennisball-outline', tint: teal, href: '/athlete' },
      { label: '我的发布', icon: 'newspaper-outline', tint: violet, href: '/my-posts' },
      { label: '草稿箱', icon: 'document-text-outline', tint: inkSecondary, href: '/drafts' },
      { label: '我的收藏', icon: 'bookmark-outline', tint: amber, href: '/favorites' },
      { label: '运动排行榜', icon: 'podium-outline', tint: primary, href: '/sport-rank', open: true },
      ...invitation,
      { label: '申请身份入驻', icon: 'ribbon-outline', tint: violet, href: '/identity' },
      { label: '问题反馈', icon: 'bug-outline', tint: teal, href: '/support', badge: 'support' },
      { label: '设置与帮助', icon: 'settings-outline', tint: inkSecondary, href: '/settings', open: true },
    ],
  },
];

export function openEntry(entry: ProfileEntry): void {
  if (!entry.open && !requireAuth()) return;
  if ('href' in entry) router.push(entry.href);
  else entry.action();
}
