// Money that has come in for one of a member's amount cards.
import { toCents } from '@/lib/format/money';
import type { Portal } from '@/lib/workSession/workspaces';

import { remarkOf, type PaymentFields } from '../paymentEntry';
import type { PaymentType } from '../types';
import { needsPaySerial } from './checkoutRules';
import { typedCents } from './pricing';

export const VOUCHER_EXEMPT_CHANNELS: readonly string[] = ['cash'];

export interface TopUpDraft extends PaymentFields {
  amount: string;
  gift: string;
  type: PaymentType | null;
}

/**
 * False while no way is chosen; validateTopUp has reported that before it asks.
 */
export const topUpNeedsScreenshot = (portal: Portal | null, type: PaymentType | null) =>
  portal === 'sales' && !!type && !VOUCHER_EXEMPT_CHANNELS.includes(type.channel);

/**
 * Blank text becomes 0 and other text NaN, so the result must pass the check in validateTopUp
 * before it is sent.
 */
const amountOf = ({ amount }: TopUpDraft) => toCents(Number(amount));

/** The first fault, as the title and the message of its alert. */
export function validateTopUp(draft: TopUpDraft, portal: Portal | null): [string, string?] | null {
  if (!(Number.isSafeInteger(amountOf(draft)) && amountOf(draft) > 0)) return ['请填写充值金额'];
  // A blank gift is no fault, but a malformed or negative one is.
  if (typedCents(draft.gift) === null) return ['赠送金额错误', '请填写数字，最多两位小数'];
  if (!draft.type) return ['请选择收款方式'];
  if (topUpNeedsScreenshot(portal, draft.type) && draft.images.length === 0) {
    return ['请上传到账截图', '手动确认到账需要上传客户付款或到账截图，AI 会自动核对金额'];
  }
  return null;
}

export type TopUpBody = ReturnType<typeof topUpBody>;

/**
 * Expects a draft that has passed validateTopUp: a malformed gift would turn into 0 here, and a
 * missing way would leave no payment type. Blank optional fields become undefined, so a gift left
 * empty differs from a typed 0.
 */
export const topUpBody = (cardId: number, draft: TopUpDraft) => ({
  cardId,
  amount: amountOf(draft),
  giftAmount: draft.gift.trim() ? (typedCents(draft.gift) ?? 0) : undefined,
  paymentTypeId: draft.type?.id,
  providerTxnId: (needsPaySerial(draft.type) && draft.serial.trim()) || undefined,
  paymentRemark: remarkOf(draft),
  voucherImages: draft.images.length > 0 ? draft.images : undefined,
});
