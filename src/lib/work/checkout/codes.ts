// Codes that a customer shows: Alipay's payment code, and group-buy vouchers.
import { isDigits, plainCode } from '@/lib/format/text';

import type { VoucherCheckout } from './types';

export const isPayCode = (code: string) => /^\d{16,24}$/.test(code);

/** Digits are shown in groups. Any other code can be a link, in which every sign counts. */
export function normalVoucherCode(typed: string): string {
  const digits = plainCode(typed);
  return isDigits(digits) ? digits : typed.trim();
}

export const isOtherPlatform = (voucher: VoucherCheckout | null, channel: string) =>
  !!voucher && (voucher.platform === 'douyin') !== (channel === 'douyin');

type VoucherStep = 'finish' | 'query' | 'consume' | 'prepare';

/**
 * The next step for a voucher. While its state is not `known` the app only asks for it, and never uses the voucher up
 * on a guess.
 */
export function voucherStep(
  voucher: VoucherCheckout | null,
  known: boolean,
  channel: string,
): VoucherStep | null {
  if (voucher?.state === 'verified') return 'finish';
  if (!known || (voucher && voucher.state !== 'prepared')) return 'query';
  if (isOtherPlatform(voucher, channel)) return null;
  return voucher ? 'consume' : 'prepare';
}

export function voucherStateText({ state, error }: VoucherCheckout): string {
  if (state === 'verified') return '平台已确认核销成功，无需财务再次审核。';
  if (state === 'prepared') return '请核对商品和本次消费是否一致。';
  return error || '核销结果待确认，请查询结果，不要重复核销。';
}
