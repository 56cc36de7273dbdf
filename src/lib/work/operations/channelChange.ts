// Moving a lead or a member to another source channel.

import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { isRecord, list, record, records, text } from '@/lib/read/fields';
import { hasBaseRole, type MaybeAccess } from '@/lib/work/core/permissions';
import type { SourceChannel } from '@/lib/work/leads/types';
import type { Portal } from '@/lib/workSession/workspaces';

/**
 * Compared after trimming. The number also stands in the message of customerChannelPlan, so change
 * both together.
 */
const SHORTEST_REASON = 4;

/** How many records moved along, and the cards that stayed because their month's salary is confirmed. */
export interface ChannelCascade {
  /**
   * Counts only, while locked cards keep name and period because staff are told which ones stayed.
   */
  cards: number;
  trials: number;
  lockedCards: { name: string; period: string }[];
}

/**
 * Null means that the reply holds no cascade at all. A cascade with empty lists is something else:
 * it gives counts of 0 and still produces a message.
 */
export function cascadeIn(reply: unknown): ChannelCascade | null {
  const { channelCascade: raw } = record(reply);
  if (!isRecord(raw)) return null;
  return {
    cards: list(raw.cards).length,
    trials: list(raw.trials).length,
    lockedCards: records(raw.lockedCards).map((card) => ({
      name: text(card.name),
      period: text(card.period),
    })),
  };
}

export function channelCascadeMessage(cascade: ChannelCascade | null): string {
  if (!cascade) return '';
  const { cards, trials, lockedCards } = cascade;
  // Each period is named once, in text order: cards of 2025-02, 2025-01 and 2025-02 give
  // "2025-01、2025-02". The count in the message is still 3.
  const periods = [...new Set(lockedCards.map(({ period }) => period))].sort().join('、');
  return joined(
    [
      `已同步 ${formatNumber(cards)} 张会员卡、${formatNumber(trials)} 条体验记录`,
      lockedCards.length > 0 &&
        `${formatNumber(lockedCards.length)} 张卡所在月份（${periods}）工资已确认，没有改`,
    ],
    '；',
  );
}

/** The summary, and the names of the cards that stayed. */
export function channelCascadeDetails(cascade: ChannelCascade): string {
  const locked = cascade.lockedCards.map(({ name, period }) => `${name}（${period}）`).join('、');
  // With no locked cards the text is empty, and so is the rest, without a stray line break.
  const rest = locked && `\n未改的卡：${locked}。如确需调整，请在会员卡「修改统计」里单独申请。`;
  return `${channelCascadeMessage(cascade)}。${rest}`;
}

/**
 * What the form should do next: nothing, save the channel like any other field, show why it
 * cannot, or send a correction with its reason.
 */
export type ChannelChangePlan =
  | { kind: 'none' }
  | { kind: 'patch'; channel: number }
  | { kind: 'blocked'; message: string }
  | { kind: 'correct'; channel: number; reason: string };

interface ChannelChange {
  current: number | null;
  next: number | null;
  channels: readonly SourceChannel[];
  access: MaybeAccess;
  portal: Portal | null;
  reason: string;
}

/**
 * A channel that is null or not in the list counts as unlocked.
 */
export const isLockedChannel = (channels: readonly SourceChannel[], channelId: number | null) =>
  channels.some(({ id, locked }) => id === channelId && locked);

/**
 * The portal is checked before the role, so even an owner or manager cannot correct while in the
 * sales or coach portal. The operations role also needs to be lead.
 */
const mayCorrect = ({ access, portal }: ChannelChange) =>
  portal !== 'sales' &&
  portal !== 'coach' &&
  (hasBaseRole(access, 'owner', 'manager') || (hasBaseRole(access, 'operations') && !!access?.isLead));

/**
 * The checks run from cheap to demanding: a change at all, the lock, the right, the reason. Staff
 * without the right are thus never asked for a reason that would not help them.
 */
export function customerChannelPlan(change: ChannelChange): ChannelChangePlan {
  const { current, next, channels } = change;
  // An empty choice counts as no change, so a channel cannot be cleared this way.
  if (!next || next === current) return { kind: 'none' };
  // Only the lock of the present channel matters; that of the next one is not looked at.
  if (!isLockedChannel(channels, current)) return { kind: 'patch', channel: next };
  if (!mayCorrect(change)) {
    return { kind: 'blocked', message: '当前来源渠道已锁定，需要企业管理员、店长或运营负责人来纠错' };
  }
  const reason = change.reason.trim();
  return reason.length < SHORTEST_REASON
    ? { kind: 'blocked', message: '原渠道是锁定的，请填写至少 4 个字的纠错原因' }
    : { kind: 'correct', channel: next, reason };
}
