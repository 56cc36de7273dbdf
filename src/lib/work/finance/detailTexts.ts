// How the invoices, the cards and the working of a card refund read on the finance details.
import { formatNumber, roundHalfUp } from '@/lib/format/number';
import { joined } from '@/lib/format/text';

import { dateTimeText } from './dateTimeText';
import type { FinanceCard, FinanceInvoice, RefundCalculation } from './details';
import { amountText } from './labels';

/**
 * Partial makes a lookup of an unlisted number undefined for the type checker, so callers have to
 * provide a fallback.
 */
type Table = Readonly<Partial<Record<number, string>>>;

export const FINANCE_INVOICE_STATUS_TEXT: Table = { 1: '申请中', 2: '已开票', 3: '已驳回' };

/**
 * The negative codes need brackets because a minus sign cannot stand in a plain property key.
 */
export const FINANCE_CARD_STATUS_TEXT: Table = {
  [-2]: '注销',
  [-1]: '取消',
  1: '待支付',
  2: '使用中',
  3: '已用完',
  4: '停用',
  5: '过期',
  6: '退款中',
};

const UNITS: Table = { 1: '课时 / 次', 2: '元', 3: '天' };
/**
 * Limits usageLines only; usageCountText still counts every use.
 */
const USES_SHOWN = 5;

/**
 * Only null and undefined become empty text; a quantity of 0 is shown as "0".
 */
export const quantityText = (quantity: number | null | undefined) => String(quantity ?? '');

export const invoiceStatusText = ({ status }: FinanceInvoice) =>
  FINANCE_INVOICE_STATUS_TEXT[status] ?? String(status);

export const isIssued = ({ status }: FinanceInvoice) => status === 2;

/**
 * A reason that is still stored on an invoice in another status is not shown.
 */
export const rejectionOf = ({ status, rejectReason }: FinanceInvoice) => (status === 3 ? rejectReason : '');

const PENDING = 1;

/** A card that was paid for stays pending until finance has confirmed the payment. */
export function cardStatusText({ status }: FinanceCard, isPaid = false): string {
  if (status === null) return '';
  // isPaid changes the wording of status 1 alone. A status outside the table is shown as its
  // number.
  return isPaid && status === PENDING ? '待财务核验' : (FINANCE_CARD_STATUS_TEXT[status] ?? String(status));
}

export const cardCaption = ({ id, itemType }: FinanceCard) =>
  joined([`会员卡 #${id}`, UNITS[itemType] && `储值量单位：${UNITS[itemType]}`]);

/**
 * The recorded purchase comes first, then worthThen, then the present total. A null purchaseWorth
 * blocks the last step, since the present total no longer tells what was bought: with worth 8 and
 * worthThen 10 the text is "10", and without worthThen it is empty.
 */
export const boughtText = ({ purchaseWorth, worth }: FinanceCard, worthThen: number | null = null) =>
  quantityText(purchaseWorth ?? worthThen ?? (purchaseWorth === null ? null : worth));

export function boughtNote({ purchaseWorth, worth, refundedWorth }: FinanceCard): string {
  // Compared with null strictly, because undefined only means that the reply lacks the field and
  // must not bring up this explanation.
  if (purchaseWorth === null) {
    return `这张卡有退卡记录没有保留当时的退卡量，购买时的储值量算不出来；卡上现在的有效总量是 ${quantityText(worth)}。`;
  }
  return refundedWorth > 0 ? `储值量（总量）是购买时的量；其中已退卡 ${refundedWorth}。` : '';
}

export const usageCountText = ({ usage }: FinanceCard) =>
  usage.length > 0 ? `共 ${formatNumber(usage.length)} 条` : '还没有使用记录';

/**
 * Takes the first five uses in the order of the reply; nothing is sorted here.
 */
export const usageLines = ({ usage }: FinanceCard) =>
  usage
    .slice(0, USES_SHOWN)
    .map(({ createdAt, title, worth, amount, cancelled }) =>
      joined([
        `${dateTimeText(createdAt)} · ${title} · 消耗 ${quantityText(worth)}`,
        amountText(amount),
        cancelled && '已取消',
      ]),
    );

/**
 * A fee of 0 can still carry the remark, but an unknown fee cannot, so the remark never stands
 * without an amount.
 */
export const feeText = (fee: number | null, exceedsRule: boolean) =>
  amountText(fee) + (fee !== null && exceedsRule ? '（低于规则违约金，已经门店主管审批）' : '');

function limitCheck({ originalWorth, source }: RefundCalculation): string {
  if (originalWorth === null || source.surplusWorth === null) return '';
  // Handing back exactly what was left counts as within the limit: 5 of 5 passes, 6 of 5 asks for
  // a check.
  return originalWorth <= source.surplusWorth ? '（本次未超过）' : '（本次超过了，请核对）';
}

/**
 * The rate is a fraction, so 0.125 becomes 12.5 and is shown as 13%. An empty applicant name drops
 * its brackets as well.
 */
export const calculationNote = (calc: RefundCalculation, applicantName: string) =>
  `退卡内容由申请人${applicantName && `（${applicantName}）`}填写，系统校验不超过申请时的剩余储值量${limitCheck(calc)}` +
  `；退卡价值 = 剩余价值 × 退卡内容 ÷ 剩余储值量 = ${amountText(calc.originalAmount)}` +
  `；退款金额由申请人填写，默认按规则扣${roundHalfUp(calc.penaltyRate * 100)}%违约金；手续费不手填，= 退卡价值 − 退款金额。`;

/**
 * The refunded card serves only to mark its own row by id. An unknown remaining quantity reads as
 * 0, and an empty amount text as 0元. The status is worded without isPaid, so a card in status 1
 * reads as awaiting payment.
 */
export function memberCardRow(card: FinanceCard, refunded: FinanceCard) {
  const gift = card.giveWorth > 0 ? `（含赠送 ${card.giveWorth}）` : '';
  return {
    k: `${card.name}${card.isGift ? '（赠卡）' : ''}${card.id === refunded.id ? '（本次退的卡）' : ''}`,
    v: joined([
      `剩余 ${card.surplusWorth ?? 0}${gift}`,
      amountText(card.surplusAmount) || '0元',
      cardStatusText(card),
    ]),
  };
}
