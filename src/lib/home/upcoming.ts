import { joined } from '@/lib/format/text';
import { daysUntil, hhmmToMin, monthDayText, parseDay } from '@/lib/format/time';
import { hasEnded, isOwnPlay, vacancy } from '@/lib/groupplay/rules';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import type { UpcomingOrder } from '@/lib/orders/types';
import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

const MAX_ITEMS = 6;

interface Badge {
  label: string;
  icon: IconName;
  tint: string;
}

export interface UpcomingRailItem extends Badge {
  key: string;
  /** By the device's clock; 0 without a date. */
  startMs: number;
  title: string;
  when: string;
  detail: string;
  status: string;
  /** The status asks for the member's attention. */
  statusWarn: boolean;
  href: string;
  /** What to share of a play of the member's own that is still short of players. */
  recruiting?: { playId: number; title: string; info: string };
}

const ORDER_KINDS: Record<string, Badge & { ready: string }> = {
  space: { label: '订场', icon: 'tennisball', tint: colors.teal, ready: '已订场' },
  schedule: { label: '约课', icon: 'school', tint: colors.accent, ready: '待上课' },
  group_play: { label: '畅打', icon: 'people', tint: colors.primary, ready: '已报名' },
};

const toMs = (date: string, time: string) => parseDay(date)?.setMinutes(hhmmToMin(time) ?? 0) ?? 0;

/** "明天 19:00-21:00" */
export function whenText(date: string, start: string, end: string, now: Date): string {
  const day = parseDay(date);
  const dayPart = day ? (['今天', '明天', '后天'][daysUntil(day, now)] ?? monthDayText(day)) : date;
  return joined([dayPart, end && end !== start ? `${start}-${end}` : start], ' ');
}

function orderItem(order: UpcomingOrder, now: Date): UpcomingRailItem | null {
  const kind = ORDER_KINDS[order.orderType];
  if (!kind) return null;
  const { ready, ...badge } = kind;
  const pending = order.refundPending ? '退款处理中' : order.needRedeem && '待确认兑换';
  return {
    ...badge,
    key: `o${order.orderId}`,
    startMs: toMs(order.date, order.startTime),
    title: order.stadiumName || badge.label,
    when: whenText(order.date, order.startTime, order.endTime, now),
    // Courts without one end have hours of their own, which stand with their names.
    detail: (order.orderType === 'space' && !order.endTime && order.spaceNames) || order.itemName,
    status: pending || ready,
    statusWarn: Boolean(pending),
    href: `/orders/${order.orderId}`,
  };
}

function playItem(play: UserGroupPlay, now: Date): UpcomingRailItem {
  const { id, title, startAt, locationName } = play;
  const date = startAt.slice(0, 10);
  const start = startAt.slice(11, 16);
  const { isShort, text } = vacancy(play, now);
  return {
    label: play.isCreator ? '我的球局' : '已报名球局',
    icon: 'people',
    tint: colors.primary,
    key: `p${id}`,
    startMs: toMs(date, start),
    title,
    when: whenText(date, start, play.endAt.slice(11, 16), now),
    detail: joined([locationName, `${play.currentPlayers}/${play.maxPlayers} 人`]),
    status: text,
    statusWarn: isShort,
    href: `/usergroup/${id}`,
    recruiting:
      play.isCreator && isShort
        ? { playId: id, title, info: joined([startAt.slice(5, 16), locationName]) }
        : undefined,
  };
}

/** The soonest first, those without a date last. */
export function upcomingItems(
  orders: readonly UpcomingOrder[],
  plays: readonly UserGroupPlay[],
  now: Date,
): UpcomingRailItem[] {
  const place = ({ startMs }: UpcomingRailItem) => startMs || Number.MAX_SAFE_INTEGER;
  return [
    ...orders.flatMap((order) => orderItem(order, now) ?? []),
    // The member's list of plays is also their history.
    ...plays.filter((play) => isOwnPlay(play) && !hasEnded(play, now)).map((play) => playItem(play, now)),
  ]
    .sort((a, b) => place(a) - place(b))
    .slice(0, MAX_ITEMS);
}
