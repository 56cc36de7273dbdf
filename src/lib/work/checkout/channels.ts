// A payment type's channel decides how its money is taken.
import type { Portal } from '@/lib/workSession/workspaces';

import type { PayKind } from './types';

export type MaybeChannel = string | null | undefined;

export const ONLINE_CHANNELS: readonly string[] = ['wechat', 'alipay_isv'];

export const isOnlineChannel = (channel: MaybeChannel) => ONLINE_CHANNELS.includes(channel ?? '');

/** Dianping's vouchers go through "meituan". */
export const isVoucherChannel = (channel: MaybeChannel) => channel === 'meituan' || channel === 'douyin';

/** The customer scans a code, a group-buy voucher is verified, or staff register money that has come in. */
export type PayFlow = 'qr' | 'voucher' | 'offline';

export function flowOf(channel: MaybeChannel): PayFlow {
  if (isOnlineChannel(channel)) return 'qr';
  return isVoucherChannel(channel) ? 'voucher' : 'offline';
}

export const needsTxnNo = (channel: MaybeChannel) =>
  !!channel && !isOnlineChannel(channel) && channel !== 'cash';

/** An advisor has to show a screenshot for the money of a lesson or a play, unless it came in cash. */
export const voucherRequired = (kind: PayKind, portal: Portal | null, channel: MaybeChannel) =>
  kind !== 'space' && portal === 'sales' && needsTxnNo(channel);
