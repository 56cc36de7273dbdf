import { BOOKING_META, type BookingKind } from '@/lib/booking/myBookingEntries';
import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

export interface ProfileEntry {
  label: string;
  icon: IconName;
  tint: string;
  href: string;
  /** Opens for guests too. */
  open?: boolean;
  /** The bookings that its badge counts. */
  bookingKind?: BookingKind;
}

const { primary, teal, amber, violet, accent, inkSecondary } = colors;

const bookingEntry = (kind: BookingKind, icon: IconName, tint: string): ProfileEntry => ({
  label: BOOKING_META[kind].label,
  icon,
  tint,
  href: `/bookings?kind=${kind}`,
  bookingKind: kind,
});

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
    title: '社区与服务',
    entries: [
      { label: '我的收藏', icon: 'bookmark-outline', tint: amber, href: '/favorites' },
      { label: '设置与帮助', icon: 'settings-outline', tint: inkSecondary, href: '/settings', open: true },
    ],
  },
];
