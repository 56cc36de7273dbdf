// Who may read and write the channels' records, and what a request asks about.

import { isDay, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { grantsOf, requireStaff, type Acting, type Post } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';

/** Neither a permission key nor a grant of the whole domain counts here. */
export function requireOperations(call: Call, deed: 'view' | 'edit'): Acting {
  const acting = requireStaff(call);
  const { full, apiCodes } = grantsOf(acting);
  return full || apiCodes.includes(`workbench:operations:${deed}`) ? acting : refuse('没有操作权限', 403);
}

/** Sets the targets, and may correct a colleague's report. */
export const leadsOperations = ({ role, staff }: Post) =>
  role === 'owner' || (role === 'operations' && staff.isLead);

/** Some stores of a business, some days, and some channels: 0 is for customers without one, and none means all. */
export interface Question {
  businessId: number;
  storeIds: number[];
  from: string;
  to: string;
  channelIds: number[];
}

export function questionIn(call: Call, { business, storeIds }: Acting): Question {
  const from = call.text('from') || today();
  const to = call.text('to') || today();
  if (!isDay(from) || !isDay(to)) refuse('日期格式不正确');
  if (from > to) refuse('开始日期不能晚于结束日期');
  const channelIds = [...call.ints('channelIds'), ...call.ints('channelId')];
  return { businessId: business.id, storeIds, from, to, channelIds };
}

export const isOnChannel = ({ channelIds }: Question, channelId: number | null) =>
  channelIds.length === 0 || channelIds.includes(channelId ?? 0);

export const isOnDay = ({ from, to }: Question, day: string) => from <= day && day <= to;
