// The fields that reports and targets share, read from a request and written to a reply.

import { channels } from '../../core/channels.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import type { Post } from '../../http/rights.ts';
import { requireChannel } from '../leads/channels.ts';
import { revisionOf, type AccountRecord } from './records.ts';

export const MOST_COUNT = 1_000_000;
export const MOST_CENTS = 2_000_000_000;

/**
 * A field that was not sent gives null, which stays apart from a typed 0. The NaN fallback fails
 * the integer check, so it is refused just as 2.5 and -1 are; a value equal to `most` still
 * passes.
 */
export function figureIn(input: Input, name: string, most: number): number | null {
  if (!input.has(name)) return null;
  const value = input.number(name, NaN);
  return Number.isInteger(value) && value >= 0 && value <= most ? value : refuse('数值超出允许范围');
}

/**
 * The length is taken after trimming. An empty text passes, so a caller that needs one adds its
 * own `|| refuse`.
 */
export function textIn(input: Input, name: string, label: string, longest: number): string {
  const text = input.text(name).trim();
  return text.length <= longest ? text : refuse(`${label}不能超过 ${longest} 字`);
}

export const accountIn = ({ business }: Post, input: Input) => ({
  businessId: business.id,
  channelId: requireChannel(business.id, input.int('channelId')).id,
  account: textIn(input, 'account', '平台账号', 100) || refuse('请填写平台账号（最多 100 字）'),
});

/**
 * The number holds no space, so the first space ends it and two different pairs cannot share a
 * key, even if an account has spaces in it.
 */
export const accountKey = ({ channelId, account }: { channelId: number; account: string }) =>
  `${channelId} ${account}`;

export const accountToWire = (record: AccountRecord<unknown>) => ({
  id: record.id,
  revision: revisionOf(record),
  channelId: record.channelId,
  channelName: channels.need(record.channelId).name,
  account: record.account,
});
