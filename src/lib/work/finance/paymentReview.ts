// The form in which a payment is checked against the money that arrived.
import { centsToInput } from '@/lib/format/money';
import { moneyInput } from '@/lib/work/core/workflow';
import type { LabeledOption } from '@/lib/work/kit/options';

import type { EvidenceFile } from './evidence';
import { paymentChannelLabel } from './labels';
import type { FinancePayment, PaymentReview, PaymentReviewOptions } from './payment';

export interface ReviewDraft {
  /**
   * The text as typed; reviewBody turns it back into cents.
   */
  amount: string;
  remark: string;
  attachments: EvidenceFile[];
  /** Used only while there are no review options. */
  provider: string;
  /** Ids as texts; null until the reviewer picks another than the payment's. */
  typeId: string | null;
  sellerId: string | null;
}

const FALLBACK_CHANNELS =
  'wechat wechat_offline alipay meituan douyin cash bank voucher pos offline other'.split(' ');

export const newReviewDraft = ({ amount, provider }: FinancePayment): ReviewDraft => ({
  amount: centsToInput(amount),
  remark: '',
  attachments: [],
  provider,
  typeId: null,
  sellerId: null,
});

/**
 * The payment's own channel comes first, and the set drops its second copy: cash gives 11 choices,
 * while icbc, which is not in the fallback list, gives 12.
 */
export const channelChoices = ({ provider }: FinancePayment): LabeledOption[] =>
  [...new Set([provider, ...FALLBACK_CHANNELS])].map((value) => ({
    value,
    label: paymentChannelLabel(value),
  }));

export function methodChoices(
  payment: FinancePayment,
  { current, methods }: PaymentReviewOptions,
): LabeledOption[] {
  const choices = methods.map(({ id, name }) => ({ value: String(id), label: name }));
  // A payment without a type id gets an extra choice with an empty value, so that the form can
  // show its original method. If that stays selected, Number('') is 0 and ifChanged sends nothing.
  if (current.paymentTypeId) return choices;
  const original = payment.paymentTypeName || paymentChannelLabel(payment.provider);
  return [{ value: '', label: `${original}（原收款方式）` }, ...choices];
}

export const sellerChoices = ({ sellers }: PaymentReviewOptions): LabeledOption[] =>
  sellers.map(({ id, name, storeSeller, enabled }) => ({
    value: String(id),
    label: `${name}${storeSeller ? ' · 门店收款主体' : ''}${enabled ? '' : '（已停用）'}`,
  }));

/** The type and the seller that the form shows. `fixedSeller` is the line in place of a picker, else empty. */
export function chosenIn(draft: ReviewDraft, payment: FinancePayment, options: PaymentReviewOptions) {
  const { current, methods, sellers, sellerChannels } = options;
  // A typeId of '' in the draft is a real choice, the original method, so ?? must keep it. Only
  // null falls back to the payment's type.
  const typeId = draft.typeId ?? String(current.paymentTypeId || '');
  const sellerId = draft.sellerId ?? String(current.sellerId || '');
  const method = methods.find(({ id }) => String(id) === typeId);
  const channel = method?.channel || current.provider || payment.provider;
  // The seller is free to choose only when the channel allows it and the method is not bound to
  // one.
  if (sellerChannels.includes(channel) && !method?.sellerId) return { typeId, sellerId, fixedSeller: '' };

  const name = sellers.find(({ id }) => String(id) === sellerId)?.name || '未记录';
  const why = method?.sellerId ? '这个收款方式只能收到它绑定的主体' : '只有现金、对公转账、POS 收款可以改';
  return { typeId, sellerId, fixedSeller: `收款主体：${name}（${why}）` };
}

export function withMethod(
  draft: ReviewDraft,
  { methods }: PaymentReviewOptions,
  typeId: string,
): ReviewDraft {
  // A bound method brings its seller along. An unbound one leaves the draft's seller alone, null
  // included.
  const bound = methods.find(({ id }) => String(id) === typeId)?.sellerId;
  return { ...draft, typeId, sellerId: bound ? String(bound) : draft.sellerId };
}

/**
 * Zero and the empty text mean that nothing was chosen and are never sent, even where the earlier
 * value is null.
 */
const ifChanged = <T>(value: T, before: T | null) => (value && value !== before ? value : undefined);

/** Throws words for the user. */
export function reviewBody(
  draft: ReviewDraft,
  payment: FinancePayment,
  options: PaymentReviewOptions | null,
): PaymentReview {
  // When the amount is locked the draft's text is not parsed at all, and the comparison below then
  // leaves the amount out.
  const amount = options?.amountEditable === false ? payment.amount : moneyInput(draft.amount);
  const body = {
    remark: draft.remark.trim(),
    attachments: draft.attachments,
    amount: amount === payment.amount ? undefined : amount,
  };
  if (!options) return { ...body, provider: ifChanged(draft.provider, payment.provider) };
  const { typeId, sellerId, fixedSeller } = chosenIn(draft, payment, options);
  // With current type 3, an untouched form yields 3 again and sends no type, while picking 5 sends
  // 5. A seller shown as a fixed line is not sent, even when a bound method changed it in the
  // draft.
  return {
    ...body,
    paymentTypeId: ifChanged(Number(typeId), options.current.paymentTypeId),
    sellerId: fixedSeller ? undefined : ifChanged(Number(sellerId), options.current.sellerId),
  };
}
