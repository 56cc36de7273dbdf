// Handing a card back: what the rule would pay, and what an application may ask.

import { leavesStore, paymentOf, paysOut, refundableOf, type Refund } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import {
  checkHolds,
  fundingOf,
  lessPenalty,
  penaltyRateOf,
  refundableOnCard,
  refundCard,
} from '../../platform/cards/moving.ts';
import type { HeldCard } from '../../platform/cards/records.ts';
import { valueLeftOf, valueOf } from '../../platform/cards/standing.ts';
import { invoiceOf } from '../../platform/invoice/records.ts';
import { providerOf } from '../finance/paymentWire.ts';
import { wholeIn, worthIn, worthText, yuan, type Planner } from './plan.ts';

const KINDS = ['actual', 'none', 'transfer_stadium', 'transfer_project', 'special'] as const;

/**
 * The amount stays inside the business for these two kinds, so `planRefund` closes such a refund
 * as 'done' instead of passing it to finance.
 */
export const isTransferKind = (kind: unknown) => kind === 'transfer_stadium' || kind === 'transfer_project';

function whatBecomesOf(amount: number, kind: Refund['kind']): string {
  if (kind === 'none') return '不退款给会员';
  if (kind === 'transfer_stadium') return `${yuan(amount)} 转到其他门店，到店付款时以「转店」抵付`;
  if (kind === 'transfer_project') return `${yuan(amount)} 转到其他项目，到店付款时以「转项目」抵付`;
  return `退款 ${yuan(amount)}`;
}

/**
 * Works out what may go back for `worth` taken off the card. `ruleRefundAmount` is the value less
 * the penalty, held down to what is still refundable: 8000 after the penalty with 5000 refundable
 * gives 5000. It is null when no payment has anything left to refund. A card without any funding
 * order is refused.
 */
export function quoteRefund(card: HeldCard, worth: number, askedAt?: number) {
  checkHolds(card, worth);
  const funding = fundingOf(card);
  if (funding.length === 0) refuse('该卡没有可退的收款');
  // Orders that have been refunded in full, or that have no payment, drop out here and so don't
  // affect the providers, the invoices or the default path.
  const paid = funding.filter((order) => refundableOf(order) > 0).flatMap((order) => paymentOf(order) ?? []);
  const originalAmount = valueOf(card, worth);
  const specialRefundCap = refundableOnCard(card);
  const byRule = Math.min(lessPenalty(card, originalAmount, askedAt), specialRefundCap);
  // `every` is true for an empty list, so the length check keeps a card without payments from
  // counting as funded online.
  const onlineFunded = paid.length > 0 && paid.every(({ channel }) => channel === 'wechat');
  return {
    originalAmount,
    ruleRefundAmount: paid.length > 0 ? byRule : null,
    penaltyRate: penaltyRateOf(card, askedAt),
    providers: [...new Set(paid.map(providerOf))],
    invoiced: paid
      .map(invoiceOf)
      .flatMap((invoice) => (invoice?.issue ? invoice.issue.no || `#${invoice.id}` : [])),
    specialRefundCap,
    onlineFunded,
    defaultPath: onlineFunded ? 'original' : 'bank',
  };
}

/**
 * Each field is trimmed, and one blank field refuses the whole payee.
 */
function payeeIn(bankInfo: Input): Refund['bank'] {
  const field = (name: string) =>
    bankInfo.text(name).trim() || refuse('请填写收款人姓名、联系电话、开户行、支行和银行卡号');
  return {
    accountName: field('accountName'),
    phone: field('phone'),
    bankName: field('bankName'),
    bankBranch: field('bankBranch'),
    bankAccount: field('bankAccount'),
  };
}

export const planRefund: Planner = (card, args, filed) => {
  const worth = worthIn(args, 'refundWorth', card.terms.itemType);
  const amount = wholeIn(args, 'refundAmount', '退款金额不正确');
  const kind = KINDS.find((known) => known === args.text('refundKind', 'actual')) ?? refuse('退款路径不正确');
  // For a filed request the penalty is reckoned from the time of filing, so a slow approval
  // doesn't alter the figure.
  const quote = quoteRefund(card, worth, filed?.createdAt);
  const { originalAmount, ruleRefundAmount } = quote;
  const expectedRule = args.has('expectedRuleRefundAmount') ? args.number('expectedRuleRefundAmount') : null;
  // The applicant sends back the figures of the quote that they saw. A missing original amount
  // becomes NaN, which equals nothing and so is refused, and a missing rule amount matches only a
  // quote whose rule amount is null.
  if (args.number('expectedOriginalAmount', NaN) !== originalAmount || expectedRule !== ruleRefundAmount) {
    refuse('卡内剩余已变化，请重新填写退款数量后再提交', 409);
  }
  // The cap binds every kind, while the value of the worth handed back binds all but 'special'.
  // With a value of 6000 and a cap of 9000, 8000 passes as 'special' alone, and the payload then
  // shows a fee of 0 and an extra of 2000.
  if (amount > quote.specialRefundCap || (kind !== 'special' && amount > originalAmount)) {
    refuse('退款金额超过可退金额');
  }

  const isPaidOut = paysOut({ kind });
  if (leavesStore({ kind }) && quote.invoiced.length > 0) refuse('购卡款已开发票，需先红冲后再申请');
  // Anything but 'bank' falls back to 'original', as does a kind that pays nothing out.
  const path = isPaidOut && args.text('refundPath') === 'bank' ? 'bank' : 'original';
  if (isPaidOut && path === 'original' && !quote.onlineFunded) {
    refuse('这笔购卡款不能原路退回，请选择对公 / 转账');
  }
  // A refund of 0 to the bank needs no payee, so the bank details are neither read nor required.
  const bank = path === 'bank' && amount > 0 ? payeeIn(args.record('bankInfo')) : null;

  return {
    payload: {
      originalWorth: worth,
      originalAmount,
      ruleRefundAmount,
      refundAmount: amount,
      refundableBalance: valueLeftOf(card),
      handlingFee: Math.max(0, originalAmount - amount),
      extraRefundAmount: Math.max(0, amount - originalAmount),
      refundKind: kind,
      ...(isPaidOut && { refundPath: path, bankInfo: bank }),
    },
    summary: `退 ${worthText(card, worth)}，${whatBecomesOf(amount, kind)}`,
    carryOut({ remark, appliedBy, attachments, createdAt }) {
      refundCard(card, remark, isTransferKind(kind) ? 'done' : 'finance', {
        worth,
        amount,
        kind,
        path,
        bank,
        appliedBy,
        askedAt: createdAt,
        attachments: attachments.map((url, index) => ({ name: `附件 ${index + 1}`, url })),
      });
    },
  };
};
