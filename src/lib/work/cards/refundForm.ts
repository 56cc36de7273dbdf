// Handing a card back: the backend quotes what a part of it is worth, staff say what is paid and how.
import { centsToInput, toCents } from '@/lib/format/money';
import { numberOrNull } from '@/lib/read/fields';
import {
  CARD_REFUND_KINDS,
  isTransferRefundKind,
  refundKindPaysMember,
  transferRefundKindLabel,
} from '@/lib/work/approvals/refundKinds';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { formatCents } from '@/lib/work/kit/money';

import { refundAmountDefault, type RefundWorthCheck } from './operationForms';
import type { CardRefundQuote, RefundPath } from './types';

/**
 * Derived from the list of kinds, so a kind added there becomes valid here as well.
 */
type RefundKind = (typeof CARD_REFUND_KINDS)[number]['value'];

export const NO_BANK_INFO = { accountName: '', phone: '', bankName: '', bankBranch: '', bankAccount: '' };

export type RefundBankInfo = typeof NO_BANK_INFO;

export interface RefundForm {
  /** In yuan. */
  amount: string;
  kind: RefundKind;
  path: RefundPath;
  bankInfo: RefundBankInfo;
  remark: string;
}

/**
 * All amounts are in cents, unlike the form's text in yuan. The two expected fields repeat the
 * quote that the form was checked against.
 */
export interface CardRefundArgs {
  refundWorth: number;
  refundAmount: number;
  expectedOriginalAmount: number;
  expectedRuleRefundAmount: number | null;
  refundKind: RefundKind;
  refundPath?: RefundPath;
  bankInfo?: RefundBankInfo;
}

/**
 * Null for as long as no quote has come; refundArgs then asks staff to wait.
 */
type Quote = CardRefundQuote | null;

/** NaN for a text that is no number, and for none. */
const centsOf = ({ amount }: RefundForm) => toCents(numberOrNull(amount) ?? NaN);

/**
 * A special refund may go up to the larger of the two amounts: with 10,000 and a special cap of
 * 15,000 it is 15,000. A missing special cap counts as 0, so the limit does not drop below the
 * original amount.
 */
function capOf({ kind }: RefundForm, { originalAmount, specialRefundCap }: CardRefundQuote): number {
  return kind === 'special' ? Math.max(originalAmount, specialRefundCap ?? 0) : originalAmount;
}

/**
 * Where no rule amount applies, every refund counts as above the rule. Without a quote none does,
 * since there is nothing to compare with.
 */
const isAboveRule = (form: RefundForm, quote: Quote) =>
  !!quote && (quote.ruleRefundAmount === null || centsOf(form) > quote.ruleRefundAmount);

/**
 * An unreadable amount is NaN and fails the comparison, as does 0, so the bank fields are asked
 * for only once there is money to pay out.
 */
export const needsBankInfo = (form: RefundForm) =>
  refundKindPaysMember(form.kind) && form.path === 'bank' && centsOf(form) > 0;

/** What a new quote puts into the form. */
export const quotedFields = (quote: CardRefundQuote) => ({
  amount: centsToInput(refundAmountDefault(quote)),
  path: quote.defaultPath,
});

/**
 * A special refund that is already chosen stays in the list even if the quote does not allow it or
 * has not come, or else the form would hold a kind that no option shows.
 */
export const refundKindsOffered = (form: RefundForm, quote: Quote) =>
  CARD_REFUND_KINDS.filter(
    ({ value }) => value !== 'special' || quote?.canSpecialRefund || form.kind === value,
  );

export function quoteRows(form: RefundForm, quote: CardRefundQuote) {
  const { originalAmount, ruleRefundAmount, penaltyRate, providers } = quote;
  // Negative when more is paid than the part is worth: 10,000 - 12,000 = -2000 shows as 20.00
  // under the other label. NaN is not below 0, so an unreadable amount keeps the fee label and
  // shows a prompt as its value.
  const fee = originalAmount - centsOf(form);
  return [
    { label: '退款价值', value: formatCents(originalAmount), strong: true },
    {
      label: fee < 0 ? '超出剩余价值多退' : '手续费',
      value: Number.isFinite(fee) ? formatCents(Math.abs(fee)) : '请填写实际退费',
    },
    form.kind === 'special' && { label: '特殊退费上限', value: formatCents(capOf(form, quote)) },
    {
      label: `规则退款额（违约金 ${Math.round(penaltyRate * 100)}%）`,
      value: ruleRefundAmount === null ? '不适用' : formatCents(ruleRefundAmount),
    },
    {
      label: '购卡款来源',
      value:
        providers.length > 0
          ? providers.map((key) => paymentChannelLabel(key, '')).join(' / ')
          : '无支付记录',
    },
  ].filter((row) => row !== false);
}

/**
 * Partial, as kinds that do pay the member need no such note.
 */
export const NO_PAYOUT_NOTE: Partial<Record<RefundKind, string>> = {
  transfer_stadium: '钱转到另一家门店，不退给会员，不用填银行信息。',
  transfer_project: '钱转到另一个项目，不退给会员，不用填银行信息。',
  none: '不给会员打款，只退卡内权益；由财务审核登记。',
};

/** Who will review the application. Shown before it is filed, and after. */
export function reviewPathOf(form: RefundForm, quote: Quote) {
  // The kind is looked at before the amount: transfers and special refunds have a path of their
  // own, whatever the rule grants.
  if (isTransferRefundKind(form.kind)) {
    const label = transferRefundKindLabel(form.kind);
    return {
      warns: false,
      before: `${label}：提交后由店长审批，店长通过即完成，不到财务。`,
      after: `${label}：由店长审批，店长通过即完成，不到财务。`,
    };
  }
  if (form.kind === 'special') {
    return {
      warns: true,
      before: '特殊退费：实退可以高于规则和剩余价值，请在备注写清楚原因；提交后直接进入财务退款审核。',
      after: '特殊退费：直接进入财务退款审核。',
    };
  }
  // Reached only by the remaining kinds, so a special refund above the rule does not get this
  // wording.
  if (isAboveRule(form, quote)) {
    return {
      warns: true,
      before: '高于规则退款额，需主管审核 → 总负责人终审后由财务退款；请在原因中写明特殊情况。',
      after: '实退高于规则额：待主管审核 → 总负责人终审 → 财务退款。',
    };
  }
  // Gives null while there is no quote, as nobody can yet say whether the refund fits the rule.
  return (
    quote && {
      warns: false,
      before: '符合退款规则，提交后直接进入财务退款。',
      after: '符合退款规则：直接进入财务退款队列。',
    }
  );
}

type RefundCheck = { args: CardRefundArgs } | { fault: [title: string, message?: string] };

const fault = (...alert: [string, string?]): RefundCheck => ({ fault: alert });

/**
 * Reports the first fault only. The worth and the quote come first because the later limits are
 * taken from the quote, and the quote depends on how much is handed back.
 */
export function refundArgs(worth: RefundWorthCheck, form: RefundForm, quote: Quote): RefundCheck {
  if (worth.state === 'empty') return fault('请输入退款数值');
  if (worth.state !== 'ok') return fault(worth.message);
  if (!quote) return fault('请等待退款报价');
  const remark = form.remark.trim();
  if (!remark) return fault('请输入备注', '写清退费方案或计算公式，审批时可见');

  const refundAmount = centsOf(form);
  // Written as a negated comparison so that NaN is caught along with negative amounts;
  // `refundAmount < 0` would let NaN through. Zero is accepted.
  if (!(refundAmount >= 0)) return fault('请填写实际退款');
  const cap = capOf(form, quote);
  // Paying exactly the cap is allowed.
  if (refundAmount > cap) {
    return fault(
      form.kind === 'special'
        ? `特殊退费不能超过这张卡实际收款中还没退的部分（${formatCents(cap)}）`
        : '实际退款不能超过退款价值',
    );
  }
  // The length is that of the trimmed remark, so spaces do not help to reach four characters.
  if (isAboveRule(form, quote) && remark.length < 4) {
    return fault('高于规则退款额', '请在原因里写清特殊情况，供主管和总负责人审批');
  }
  // The same condition decides below whether bankInfo is sent, so whatever is sent has been
  // checked for blank fields. Keep the two in step.
  if (needsBankInfo(form) && Object.values(form.bankInfo).some((typed) => !typed.trim())) {
    return fault('请填写收款人姓名、联系电话、开户行、支行和银行卡号');
  }
  return {
    args: {
      refundWorth: worth.worth,
      refundAmount,
      expectedOriginalAmount: quote.originalAmount,
      expectedRuleRefundAmount: quote.ruleRefundAmount,
      refundKind: form.kind,
      ...(refundKindPaysMember(form.kind) && { refundPath: form.path }),
      ...(needsBankInfo(form) && { bankInfo: form.bankInfo }),
    },
  };
}
