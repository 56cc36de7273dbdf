import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

export interface ProfileEntry {
  label: string;
  icon: IconName;
  tint: string;
  href: string;
  /** Opens for guests too. */
  open?: boolean;
}

const { primary, teal, amber, violet, accent, inkSecondary } = colors;

export const PROFILE_GROUPS: readonly { title: string; entries: readonly ProfileEntry[] }[] = [
  {
    title: '我的预约',
    entries: [
      { label: '我的约课', icon: 'school-outline', tint: violet, href: '/bookings?kind=course' },
      { label: '我的订场', icon: 'tennisball-outline', tint: primary, href: '/bookings?kind=space' },
      { label: '我的球局', icon: 'people-outline', tint: teal, href: '/bookings?kind=play' },
      { label: '我的赛事', icon: 'trophy-outline', tint: amber, href: '/bookings?kind=tournament' },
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
    title: '社区与服务',
    entries: [
      { label: '我的收藏', icon: 'bookmark-outline', tint: amber, href: '/favorites' },
      { label: '设置与帮助', icon: 'settings-outline', tint: inkSecondary, href: '/settings', open: true },
    ],
  },
];
