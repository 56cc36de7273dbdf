/*
 * Holds the wording and colours for invoice screens, keyed by the codes that requests, steps and
 * payments carry. Form validation also relies on the type and goods lists here, so changing them
 * changes what buildInvoiceBody accepts.
 */
import { INVOICE_GOODS_NAMES, INVOICE_TYPE_TEXT } from '@/lib/invoice/labels';
import { colors } from '@/lib/theme/tokens';

export { INVOICE_STATUS_TEXT } from '@/lib/invoice/labels';

/**
 * Partial makes a lookup possibly undefined, so callers must handle a code that has no entry.
 */
type Texts = Readonly<Partial<Record<string, string>>>;

export const ORDINARY_INVOICE = INVOICE_TYPE_TEXT[1];
export const SPECIAL_INVOICE = INVOICE_TYPE_TEXT[2];
export const INVOICE_TYPES: readonly string[] = [ORDINARY_INVOICE, SPECIAL_INVOICE];
export const INVOICE_GOODS_OPTIONS: readonly string[] = INVOICE_GOODS_NAMES;

export const TITLE_NEEDS_REVIEW_TEXT = '抬头或税号与以往开票记录不一致，提交后由财务核对';

/** As finance sees a request. */
export const INVOICE_HANDLING_STATUS_TEXT: Record<number, string> = { 1: '待开票', 2: '已开票', 3: '已驳回' };

export const INVOICE_STATUS_TINT: Texts = { 1: colors.amber, 2: colors.teal, 3: colors.accent };

export const INVOICE_STEP_STATE_TEXT: Texts = {
  done: '已完成',
  current: '待处理',
  waiting: '未开始',
  skipped: '不需要',
  rejected: '已驳回',
};

/**
 * There is no entry for done, so looking it up gives undefined.
 */
export const INVOICE_STEP_TINT: Texts = {
  current: colors.amber,
  waiting: colors.inkTertiary,
  skipped: colors.inkTertiary,
  rejected: colors.accent,
};

export const INVOICE_BLOCK_TEXT: Texts = {
  applied: '已经提交过开票申请，等财务处理，不用重复申请',
  issued: '这笔收款已经开过发票',
  refunded: '这笔收款已全部退款，不能开票',
  card_pay: '这笔是用会员卡扣的，不是实际收款，不能开票',
  unconfirmed: '财务还没确认这笔钱到账，确认后才能开票',
  refunding: '这笔收款有退款正在处理，等退款办完再开票',
  zero: '这笔收款金额为 0，不需要开票',
};

export const INVOICE_TONE_TEXT = { done: '已开票', pending: '申请中', open: '可开票', off: '不能开票' };

/**
 * Derived from the texts, so a new tone added there will not compile until INVOICE_TONE_TINT has a
 * colour for it.
 */
export type InvoiceTone = keyof typeof INVOICE_TONE_TEXT;

export const INVOICE_TONE_TINT: Record<InvoiceTone, string> = {
  done: colors.teal,
  pending: colors.amber,
  open: colors.primary,
  off: colors.inkTertiary,
};

export const INVOICE_PROVIDER_TEXT: Texts = {
  transfer: '对公转账',
  external: '外部支付',
  offline_wechat: '微信支付（记账）',
  offline_alipay: '支付宝支付（记账）',
};

/**
 * The keys are the values of dateBasis in the invoice filter, where applied is the default.
 */
export const INVOICE_DATE_BASES = { applied: '申请日期', issued: '开票日期（仅已开票）' };
