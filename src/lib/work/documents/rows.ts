/*
 * Turns a document into labelled rows of text for display. A document with details gets the rows
 * of its kind between the group row and the store and copy rows; one without details gets a short
 * general list. The builders write a blank value for whatever does not apply, and the last step
 * drops those rows, so no builder has to decide whether a row exists. The order in which rows are
 * written is the order shown.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';

import { financeAccountSummary } from './account';
import {
  FINANCE_APPROVAL_MODE_LABEL,
  FINANCE_PAYMENT_METHOD_LABEL,
  financeAmountLabel,
  financeContentLabel,
  financeInvoiceLabel,
  financeShareMark,
} from './labels';
import type { FinanceDetails, FinanceDocument } from './types';

export interface FinanceDetailRow {
  label: string;
  value: string;
  /** Left out when the document is printed. */
  confidential?: boolean;
}

const PAYEE_LABELS: Record<string, string> = { seal: '用印对象', invoice: '开票对象' };

/**
 * Accepts false and undefined so that callers can write a condition before the text. Both become
 * '', which financeDocumentRows filters out.
 */
const row = (label: string, value: string | false | undefined): FinanceDetailRow => ({
  label,
  value: value || '',
});

/**
 * A seal request has no amount to show, so its value is false and the row disappears.
 */
const amountRow = ({ kind, amount }: FinanceDocument) =>
  row(financeAmountLabel(kind), kind !== 'seal' && formatCents(amount));

const contentRow = ({ kind, content }: FinanceDocument) => row(financeContentLabel(kind), content);

const payeeRow = ({ kind, payee }: FinanceDocument) => row(PAYEE_LABELS[kind] ?? '收款方', payee);

const invoiceRow = ({ kind }: FinanceDocument, { invoice }: FinanceDetails) =>
  row('是否提供发票', invoice && financeInvoiceLabel(kind, invoice));

/**
 * The cost centres are listed in either case; project and region appear when whole is true.
 */
const scopeRows = ({ project, region, costCenters }: FinanceDetails, whole: boolean) => [
  row('项目', whole && project),
  row('区域', whole && region),
  row('成本中心', costCenters.map(({ name }) => name).join('、')),
];

function approvalText({ approvedPayment: linked }: FinanceDocument, { approvalMode }: FinanceDetails) {
  const { oral, workflow } = FINANCE_APPROVAL_MODE_LABEL;
  if (approvalMode === 'oral') return oral;
  // A mode other than 'oral' is shown as the workflow one, with the linked payment's title and
  // amount if there is one. An empty mode is returned as it is and so drops the row.
  return approvalMode && joined([workflow, linked && `${linked.title}（${formatCents(linked.amount)}）`]);
}

/**
 * Goes through the cost centres, not the shares, so the marks follow the order of the centres. A
 * centre without a matching share is shown with an amount of 0.
 */
const sharesText = ({ costCenters, shares }: FinanceDetails) =>
  costCenters
    .map(({ key, name }, index) => {
      const share = shares.find((each) => each.key === key);
      return `${financeShareMark(index)}${name} ${formatCents(share?.amount ?? 0)}`;
    })
    .join('；');

/**
 * The two rows about the actual expense are built like the others and then flagged confidential.
 * They stay in the result, so a caller that prints must filter on the flag itself.
 */
const reimbursementRows = (document: FinanceDocument, details: FinanceDetails) => [
  row('申请人部门', details.department),
  row('支付申请-批准', approvalText(document, details)),
  ...scopeRows(details, true),
  row('是否分摊', details.shared ? '分摊' : '不分摊'),
  row('分摊规则', details.shared && sharesText(details)),
  row('费用类别', details.expenseType),
  contentRow(document),
  { ...row('实际费用类型（不打印）', details.actualExpenseType), confidential: true },
  { ...row('特殊情况说明（不打印）', details.confidentialNote), confidential: true },
  row('收款账户', details.account && financeAccountSummary(details.account)),
  amountRow(document),
  row('付款公司名称（发票所属公司）', details.payerCompany),
  invoiceRow(document, details),
];

/**
 * Project and region are shown for the group '其他' alone; for other groups just the cost centres
 * remain of the scope.
 */
const paymentRows = (document: FinanceDocument, details: FinanceDetails) => [
  ...scopeRows(details, details.group === '其他'),
  row('申请标题', document.title),
  row('付款方式', FINANCE_PAYMENT_METHOD_LABEL[details.paymentMethod ?? '']),
  row('付款类别', details.expenseType),
  contentRow(document),
  amountRow(document),
  invoiceRow(document, details),
  payeeRow(document),
];

/**
 * Seal is taken out under its own name and the rest serves as the scope. When it is absent, each
 * seal value is undefined and its row is dropped.
 */
const sealRows = (document: FinanceDocument, { seal, ...details }: FinanceDetails) => [
  ...scopeRows(details, details.group === '其他'),
  row('申请标题', document.title),
  contentRow(document),
  row('用章所属【公司名称】', seal?.company),
  row('用章类型', seal?.types.join('、')),
  row('用章方式', seal?.method),
  row('盖章文件名称', seal?.fileName),
  row('盖章文件份数', seal && `${formatNumber(seal.copies)} 份`),
  row('其他备注说明', seal?.note),
  payeeRow(document),
];

const transferRows = (document: FinanceDocument, { transfer }: FinanceDetails) => [
  contentRow(document),
  row('【调拨类别】', transfer?.category),
  amountRow(document),
  row('【付款】公司主体', transfer?.payerCompany),
  row('【付款】公司账户', transfer?.payerAccount),
  row('【收款】公司主体', transfer?.payeeCompany),
  row('【收款】公司账户', transfer?.payeeAccount),
  row('备注（监管户账号需备注）', transfer?.note),
];

/**
 * Transfer has no entry because ownRows falls back to transferRows for a kind that is not listed.
 * A new kind needs an entry here, or it will be shown with transfer labels.
 */
const ROWS_OF_KIND: Record<string, typeof transferRows> = {
  reimbursement: reimbursementRows,
  payment: paymentRows,
  seal: sealRows,
};

function ownRows(document: FinanceDocument): FinanceDetailRow[] {
  const { details, stadiumName } = document;
  // Without details there is no group, scope or kind-specific data, so the title and payee carry
  // the meaning. The copy row is absent here too.
  if (!details) {
    const heading = [row('门店', stadiumName), row('标题', document.title)];
    return [...heading, amountRow(document), payeeRow(document), contentRow(document)];
  }
  // The owning store is named if at least one cost centre stands for a store; with departments
  // alone the row is blank and is dropped.
  return [
    row('审批组', joined([details.group, details.channel === 'all' && '全通道'])),
    ...(ROWS_OF_KIND[document.kind] ?? transferRows)(document, details),
    row('归属门店', details.costCenters.some(({ stadiumId }) => stadiumId) && stadiumName),
    row('抄送人', document.ccNames.join('、')),
  ];
}

/** What a document says, without the rows that are empty. */
export const financeDocumentRows = (document: FinanceDocument, formatTime = (instant: string) => instant) =>
  [
    row('申请人', document.applicantName || `员工 #${document.createdBy}`),
    row('申请时间', formatTime(document.createdAt)),
    ...ownRows(document),
  ].filter(({ value }) => value);
