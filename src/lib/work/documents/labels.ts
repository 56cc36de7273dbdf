/*
 * Holds the wording of finance documents: labels by kind, status and mode, option lists for the
 * form, and hints. The small functions look a key up and fall back to the key itself or a general
 * label, so an unknown value still shows something. The keys are the stored values and the texts
 * are only for display.
 */
import type { LabeledOption } from '@/lib/work/kit/options';
import type { HrTone } from '@/lib/work/kit/statusTint';

type Table = Readonly<Record<string, string>>;

/** In the order in which kinds are offered. */
export const FINANCE_KIND_LABELS: Table = {
  payment: '支付申请',
  reimbursement: '报销与付款',
  seal: '用印申请',
  transfer: '内部资金调拨',
  invoice: '开票申请',
};

/** These take their chain from the configured flow, and their approvers may change it. */
export const FINANCE_FLOW_KINDS: readonly string[] = ['payment', 'reimbursement', 'seal', 'transfer'];

export const financeKindLabel = (kind: string) => FINANCE_KIND_LABELS[kind] ?? kind;

/**
 * Only a reimbursement has a title of its own for the all channel; the other kinds ignore the
 * channel.
 */
export const financeFormTitle = (kind: string, channel = 'standard') =>
  kind === 'reimbursement' && channel === 'all' ? '全通道报销与付款' : financeKindLabel(kind);

export const FINANCE_STATUS_LABELS: Table = {
  review: '审批中',
  supplement: '待补材料',
  approved: '已通过',
  rejected: '已驳回',
  withdrawn: '已撤回',
};

export interface FinanceBadge {
  text: string;
  tone: HrTone;
}

/**
 * Withdrawn has no entry and so gets the neutral tone, like a status that is not known.
 */
const STATUS_TONES: Readonly<Record<string, HrTone>> = {
  review: 'blue',
  supplement: 'orange',
  approved: 'green',
  rejected: 'red',
};

export const financeStatusBadge = (status: string): FinanceBadge => ({
  text: FINANCE_STATUS_LABELS[status] ?? status,
  tone: STATUS_TONES[status] ?? 'neutral',
});

export const FINANCE_SIGN_MODE_LABELS: Table = { any: '或签', all: '会签', seq: '依次审批' };

export const FINANCE_SIGN_MODE_HINTS: Table = {
  any: '任一人同意即可',
  all: '需全部同意',
  seq: '按排好的顺序一个一个审',
};

export const FINANCE_COST_KINDS: Table = {
  rent: '场地租金',
  operation: '运营费用',
  management: '管理费用',
  other_cost: '其他成本 / 报销',
};

/**
 * Position matters: financeNumbered puts the place in front, and the last entry refers to items
 * 1-6 by number. Inserting or moving an entry makes that reference wrong.
 */
export const FINANCE_EXPENSE_TYPES = [
  '薪酬/劳务',
  '房租（租金/物业费/能源费）',
  '押金',
  '场馆维护（含装修）',
  '市场费',
  '日常报销(采购/办公费/差旅/团建等)',
  '其他（剩余杂项）：不属于1-6的其他费用，如退费等',
];

/**
 * A separate list with its own numbering: 押金 is number 3 above and number 4 here.
 */
export const FINANCE_ACTUAL_TYPES = [
  '薪酬/劳务',
  '房租物业费（场地费物业费等）',
  '能源费（场地的水电制冷取暖等）',
  '押金',
  '场馆维护（含装修）',
  '市场费（投流推广费市场物料等）',
  '日常报销（采购/办公费/团建等）',
  '招待费',
  '差旅费',
  '退费',
  '其他（特殊费用备注说明）',
];

export const FINANCE_SEAL_TYPES = ['公章', '法人章', '合同章', '财务章'];
export const FINANCE_SEAL_METHODS = ['盖章', '外借'];

export const FINANCE_PAYMENT_METHOD_LABEL: Table = { company: '企业对公付款', reimbursement: '报销' };

export const FINANCE_PAYMENT_METHOD_OPTIONS: LabeledOption[] = [
  { value: 'company', label: '①企业对公付款' },
  { value: 'reimbursement', label: '②报销' },
];

export const FINANCE_APPROVAL_MODE_LABEL = { oral: '线下批准', workflow: '流程批准' };

/**
 * The values are the keys of the labels above; only the numbered wording differs.
 */
export const FINANCE_APPROVAL_MODE_OPTIONS: LabeledOption[] = [
  { value: 'oral', label: '1-线下批准' },
  { value: 'workflow', label: '2-流程批准' },
];

/** The same for every kind. */
export const financeApprovalModes = () => FINANCE_APPROVAL_MODE_OPTIONS.map(({ value }) => value);

export const FINANCE_SHARED_OPTIONS: LabeledOption[] = [
  { value: 'no', label: '1-不分摊' },
  { value: 'yes', label: '2-分摊' },
];

export const FINANCE_ACCOUNT_TYPE_LABEL: Table = { personal: '个人账户', company: '对公账户' };

/**
 * Only 'later' is told apart. A missing value reads as an invoice that is at hand.
 */
export function financeInvoiceLabel(kind: string, value: string | undefined): string {
  if (value === 'later') return '付款后回发票';
  return kind === 'payment' ? '已有发票' : '有发票';
}

export const financeInvoiceOptions = (kind: string): LabeledOption[] =>
  ['available', 'later'].map((value) => ({ value, label: financeInvoiceLabel(kind, value) }));

/**
 * Payment and invoice have no entry and use the general 申请事由.
 */
export const FINANCE_CONTENT_LABELS: Table = {
  reimbursement: '报销或付款事由',
  seal: '用章事由',
  transfer: '银行调拨【事由】',
};

export const financeContentLabel = (kind: string) => FINANCE_CONTENT_LABELS[kind] ?? '申请事由';

export const financeAmountLabel = (kind: string) => (kind === 'transfer' ? '【调拨金额】' : '金额');

const ATTACHMENT_LABELS: Table = { seal: '盖章文件附件上传', transfer: '附件（选填）', invoice: '附件' };

export const financeAttachmentLabel = (kind: string) => ATTACHMENT_LABELS[kind] ?? '附件提交';

/** "1-薪酬/劳务"; a value outside the list stays as it is. */
export const financeNumbered = (list: readonly string[], value: string) =>
  list.includes(value) ? `${list.indexOf(value) + 1}-${value}` : value;

/**
 * The value stays without its number, so reordering a list changes labels but not what is stored.
 */
export const numberedOptions = (list: readonly string[]): LabeledOption[] =>
  list.map((value) => ({ value, label: financeNumbered(list, value) }));

/**
 * Each circled digit is a single string unit, so indexing works. Index 0 gives ①, 9 gives ⑩, and
 * 10 falls back to "11.".
 */
export const financeShareMark = (index: number) => '①②③④⑤⑥⑦⑧⑨⑩'[index] ?? `${index + 1}.`;

export const FINANCE_PLACEHOLDER = {
  text: '请填写',
  select: '请选择',
  multi: '请选择（可多选）',
  amount: '请填写，单位：元',
  transferAccount: '非监管户需填写账号',
};

export const FINANCE_FORM_HINTS = {
  paymentTitle: 'xxx门店xxxxx业务申请付款xxx元',
  paymentContent: 'xxx门店采购xxxx用品/垫付xxx费用，现申请报销付款xxx元',
  sealTitle: 'xxx门店xxxxx项目/业务需用章',
  sealContent: 'xxx门店xxxxx项目/业务需用xxxx公司xxx章,文件共计xxx份，盖章完毕是/否需邮寄xx份',
};

export const FINANCE_SUBMIT_NOTICE = [
  '若为员工个人报销，必须上传发票附件，请再次复核发票是否齐全、收款方信息支付正确；',
  '若无误，请点击确认提交。',
];

/**
 * The draft check reports this text when the options bring no default store.
 */
export const FINANCE_NO_STADIUM = '当前账号没有可归属的门店，请联系管理员分配门店范围后再提交';

/**
 * financeFileRefusal cuts 上传和 out of this text to speak of downloading alone. Rewording that part
 * would leave the upload in its message.
 */
export const FINANCE_FILE_WEB_ONLY = 'PDF、ZIP、Excel、Word 附件请在网页端上传和下载';
