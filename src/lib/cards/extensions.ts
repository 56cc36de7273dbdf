import { formatCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { dayOfSeconds } from '@/lib/format/time';
import { num, record, text, type Raw } from '@/lib/read/fields';
import { colors } from '@/lib/theme/tokens';

import type { CardExtension } from './types';

export const PAID_TYPE_TEXT: Record<number, string> = { 1: '免费延期', 2: '扣储值', 3: '额外支付' };

export const EXTENSION_STATUS_TEXT: Record<number, string> = { 1: '待签约', 2: '已延期', 3: '已驳回' };

const EXTRA_PAYMENT = 3;
const UNSIGNED = 1;
const GRANTED = 2;
const REFUSED = 3;

function dateText(value: unknown): string {
  if (typeof value === 'number' && value > 0) return dayOfSeconds(value);
  const sent = text(value);
  return /^0*$|1970/.test(sent) ? '' : sent;
}

export function parseExtension(raw: Raw, stadiumId: number, stadiumName: string): CardExtension {
  const card = record(raw.card);
  const paidType = num(raw.paid_type);
  const status = num(raw.status);
  return {
    extensionId: num(raw.extension_id),
    stadiumId,
    stadiumName,
    cardName: text(card.stored_card_name ?? card.card_name ?? card.name, '会员卡'),
    originalExpired: dateText(raw.original_expired_time),
    newExpired: dateText(raw.expired_time),
    extensionDays: num(raw.extension_days),
    paidType,
    paidTypeText: PAID_TYPE_TEXT[paidType] ?? '',
    paidAmount: num(raw.paid_amount),
    status,
    statusText: EXTENSION_STATUS_TEXT[status] ?? '',
    auditRemark: text(raw.audit_remark),
    needSign: status === UNSIGNED,
  };
}

const STATUS_TINT: Record<number, string> = { [GRANTED]: colors.teal, [REFUSED]: colors.inkTertiary };

export const extensionTint = ({ status }: CardExtension) => STATUS_TINT[status] ?? colors.accent;

export function extensionTerms({ extensionDays, paidType, paidTypeText, paidAmount }: CardExtension): string {
  return joined(
    [
      extensionDays > 0 && `延期 ${extensionDays} 天`,
      paidTypeText && `· ${paidTypeText}`,
      paidType === EXTRA_PAYMENT && paidAmount > 0 && `· ${formatCents(paidAmount)}`,
    ],
    ' ',
  );
}

export const refusalReason = ({ status, auditRemark }: CardExtension) =>
  status === REFUSED ? auditRemark : '';
