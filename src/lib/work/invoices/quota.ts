import { centsToInput, yuanToCents } from '@/lib/format/money';
import { formatCents } from '@/lib/work/kit/money';

import type { SellerInvoiceQuota } from './types';

const MOST_QUOTA = 100_000_000_000;

/** Null when the text is no quota. */
export const invoiceQuotaCents = (text: string) => yuanToCents(text, { max: MOST_QUOTA });

export const isOwnSetting = ({ quotaSource }: SellerInvoiceQuota) => quotaSource === 'month';

const carriedFrom = ({ quotaSource }: SellerInvoiceQuota) =>
  quotaSource === 'carry' ? '沿用前面月份' : '沿用默认';

export function quotaLine(seller: SellerInvoiceQuota): string {
  const { quota, issued, pending, remaining, exceeded } = seller;
  const parts = [
    `额度 ${quota > 0 ? formatCents(quota) : '未限制'}（${isOwnSetting(seller) ? '这个月起改的' : carriedFrom(seller)}）`,
    `已开 ${formatCents(issued)}`,
    `待开 ${formatCents(pending)}`,
    `剩余 ${formatCents(remaining, { empty: '未限制' })}`,
  ];
  return parts.join(' · ') + (exceeded ? '（待开将超额）' : '');
}

export function quotaNote(seller: SellerInvoiceQuota, month: string): string {
  const now = isOwnSetting(seller)
    ? '起单独设置的额度'
    : `现在${carriedFrom(seller)}的额度 ${seller.quota > 0 ? formatCents(seller.quota) : '不限制'}`;
  return `${month} ${now}。保存后 ${month} 及以后（到下一个单独改过的月份之前）都按新额度，之前的月份不变。`;
}

export const quotaInputText = ({ quota }: SellerInvoiceQuota) => (quota > 0 ? centsToInput(quota) : '0');

/** An inherited quota may be saved as it is: that gives the month a setting of its own. */
export const canSaveQuota = (seller: SellerInvoiceQuota, cents: number | null) =>
  cents !== null && !(isOwnSetting(seller) && cents === seller.quota);
