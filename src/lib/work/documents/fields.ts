/*
 * Decides which fields a finance form shows, in what order, with which labels and which of them
 * are required. One function describes every possible field for the current kind and scope, and
 * another lists the ids that this kind needs. The exported function joins the two, so a field's
 * wording and its place in a form are changed separately. Nothing is stored: the result follows
 * from the kind and the details passed in.
 */
import {
  FINANCE_FORM_HINTS as HINTS,
  FINANCE_PLACEHOLDER,
  financeAmountLabel,
  financeAttachmentLabel,
  financeContentLabel,
} from './labels';
import type { FinanceDetails } from './types';

/** The details that decide which fields a form has. */
type FormShape = Pick<FinanceDetails, 'group' | 'channel' | 'approvalMode' | 'shared'>;

/**
 * Derived from the keys of the descriptions, so an id without a description does not compile.
 */
export type FinanceFieldId = keyof ReturnType<typeof describeFields>;

export interface FinanceFormField {
  id: FinanceFieldId;
  label: string;
  required: boolean;
  placeholder?: string;
}

/**
 * Also decides whether the attachment field is marked as required; for a transfer it is shown but
 * optional.
 */
export const financeNeedsAttachment = (kind: string) => ['payment', 'reimbursement', 'seal'].includes(kind);

/**
 * Fields are required unless the third argument says otherwise, so an optional field without a
 * hint has to pass undefined as its placeholder.
 */
const field = (label: string, placeholder?: string, required = true) => ({ label, required, placeholder });

/**
 * Every field is described, including those that the kind never shows. Project is required only in
 * 职能 outside the all-store channel, and region everywhere except in that channel.
 */
function describeFields(kind: string, { group, channel }: FormShape) {
  const { text, select, multi, amount, transferAccount } = FINANCE_PLACEHOLDER;
  const contentHint = kind === 'seal' ? HINTS.sealContent : HINTS.paymentContent;
  return {
    applicant: field('申请人'),
    group: field('审批组', select),
    department: field('申请人部门', select),
    approval: field('支付申请-批准', select),
    linkedPayment: field('关联相对应的【支付申请】', select),
    project: field('项目', select, group === '职能' && channel !== 'all'),
    region: field('区域', select, channel !== 'all'),
    costCenters: field('成本中心', multi),
    shared: field('是否分摊', select),
    shares: field('分摊规则', amount, false),
    title: field('申请标题', kind === 'seal' ? HINTS.sealTitle : HINTS.paymentTitle),
    paymentMethod: field('付款方式', select),
    expenseType: field(kind === 'payment' ? '付款类别' : '费用类别', select),
    content: field(financeContentLabel(kind), kind === 'transfer' ? text : contentHint),
    actualExpenseType: field('实际费用类型（不打印）', select),
    confidentialNote: field('特殊情况说明（不打印）', text),
    account: field('收款账户', '从历史账户中选择'),
    amount: field(financeAmountLabel(kind), amount),
    payerCompany: field('付款公司名称（发票所属公司）', select),
    invoice: field('是否提供发票', select),
    attachments: field(financeAttachmentLabel(kind), undefined, financeNeedsAttachment(kind)),
    sealCompany: field('用章所属【公司名称】', select),
    sealTypes: field('用章类型', multi),
    sealMethod: field('用章方式', select),
    sealFileName: field('盖章文件名称', text),
    sealCopies: field('盖章文件份数', text),
    sealNote: field('其他备注说明', text),
    transferCategory: field('【调拨类别】', text),
    transferPayerCompany: field('【付款】公司主体', select),
    transferPayerAccount: field('【付款】公司账户', transferAccount, false),
    transferPayeeCompany: field('【收款】公司主体', select),
    transferPayeeAccount: field('【收款】公司账户', transferAccount, false),
    transferNote: field('备注（监管户账号需备注）', text, false),
  };
}

// prettier-ignore
function fieldIds(kind: string, { group, approvalMode, shared }: FormShape): FinanceFieldId[] {
  const only = (shown: boolean, ...ids: FinanceFieldId[]) => (shown ? ids : []);
  // Project and region are asked only for 其他. A payment therefore has 10 fields in 职能, counting
  // applicant and group, and 12 in 其他.
  const scope: FinanceFieldId[] = [...only(group === '其他', 'project', 'region'), 'costCenters'];
  switch (kind) {
    case 'payment':
      return [...scope, 'title', 'paymentMethod', 'expenseType', 'content', 'amount', 'invoice', 'attachments'];
    case 'seal':
      return [
        ...scope, 'title', 'content', 'sealCompany', 'sealTypes', 'sealMethod', 'sealFileName', 'sealCopies',
        'attachments', 'sealNote',
      ];
    // Does not use the shared scope list: project and region are shown for every group here. The
    // linked payment appears only for approval by workflow, and the share amounts only when
    // sharing is on.
    case 'reimbursement':
      return [
        'department', 'approval', ...only(approvalMode === 'workflow', 'linkedPayment'),
        'project', 'region', 'costCenters', 'shared', ...only(shared, 'shares'),
        'expenseType', 'content', 'actualExpenseType', 'confidentialNote',
        'account', 'amount', 'payerCompany', 'invoice', 'attachments',
      ];
    // Transfers land here, as does any kind without a case of its own. They have no cost centres.
    default:
      return [
        'content', 'transferCategory', 'amount', 'transferPayerCompany', 'transferPayerAccount',
        'transferPayeeCompany', 'transferPayeeAccount', 'transferNote', 'attachments',
      ];
  }
}

/** The fields of a kind in the order in which they are shown and checked. Invoice requests have their own. */
export function financeFormFields(kind: string, shape: FormShape): FinanceFormField[] {
  const described = describeFields(kind, shape);
  const ids: FinanceFieldId[] = ['applicant', 'group', ...fieldIds(kind, shape)];
  // The order of the ids sets the order of the form; the order of the descriptions has no effect.
  return ids.map((id) => ({ id, ...described[id] }));
}
