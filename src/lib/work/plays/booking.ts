// Enrolling a member on their behalf.
import { joined } from '@/lib/format/text';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';

import { playPayRoute } from './links';
import { isPlayOpen } from './rules';
import type { PlayEnrollReply, PlayPlan } from './types';

/**
 * An empty text means that enrolling is allowed. The permission is tested first, so a missing play
 * is only reported to an account that may enroll.
 */
export function playBookBlocked(plan: PlayPlan | null, canEnroll: boolean): string {
  if (!canEnroll) return '当前账号没有代客报名权限。';
  if (!plan) return '没有找到这个约球，可能已被删除，或不在你的门店范围内。';
  return isPlayOpen(plan) ? '' : '当前约球已开始、结束或取消，不能添加报名。';
}

export const playBookError = (memberId?: number | null) => (memberId ? '' : '请选择会员');

/**
 * The set shows the phone once if the label is the phone itself.
 */
export const pickedMemberText = (member: MemberOption | null) =>
  joined([...new Set([memberLabel(member), member?.phone])]);

type PlayBookOutcome = { kind: 'waitlist' | 'done'; message: string } | { kind: 'pay'; route: string };

/**
 * The order matters. A waitlist reply wins over any order in it, so nobody waiting is sent to pay.
 * An unpaid order leads to the pay page, and a reply with no order counts as done.
 */
export function playBookOutcome(
  reply: PlayEnrollReply,
  who: string,
  playTypeId?: number | null,
): PlayBookOutcome {
  if (reply.waitlist) return { kind: 'waitlist', message: `${who} 已加入候补，未扣费。` };
  if (reply.order && !reply.paid) return { kind: 'pay', route: playPayRoute(reply.order.id, playTypeId) };
  return { kind: 'done', message: `${who} 报名成功。` };
}
