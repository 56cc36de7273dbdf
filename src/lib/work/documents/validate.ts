// Each check answers its message, or something falsy when all is well. The first message counts.
import { sumOf } from '@/lib/format/number';
import { isMonth } from '@/lib/work/core/workflow';
import { formatCents } from '@/lib/work/kit/money';

import { financeAccountError } from './account';
import { financeGroupOptions } from './choices';
import {
  financeAllocationStores,
  financeCanAllocate,
  financeCents,
  financeDueIso,
  financeOwnerStadium,
  financeShares,
  isCostKind,
  newFinanceSeal,
  newFinanceTransfer,
  type FinanceAllocationRow,
  type FinanceDraft,
  type FinanceStepDraft,
} from './draft';
import { financeFormFields, type FinanceFormField } from './fields';
import { FINANCE_NO_STADIUM, financeApprovalModes } from './labels';
import { missingStepsError } from './plan';

type Fault = string | false | undefined;

const BAD_AMOUNT = '请输入大于 0 的金额，最多两位小数';

/**
 * The whole list is built before the first message is picked, so each check runs even when an
 * earlier one failed and must cope with a half-filled draft.
 */
const first = (faults: Fault[]) => faults.find(Boolean) || '';

const isBlank = (text: string | undefined) => !text?.trim();

/**
 * An amount that could not be read counts as 0, so the total stays a number and the comparison
 * fails normally.
 */
const sum = (amounts: (number | null)[]) => sumOf(amounts, (each) => each ?? 0);

/**
 * A set drops duplicates: '1', '2', '1' leaves two of three keys, so the answer is true.
 */
const hasRepeats = (keys: string[]) => new Set(keys).size < keys.length;

const sharesOf = ({ details, shareInputs }: FinanceDraft) => financeShares(details.costCenters, shareInputs);

/**
 * The shared flag has no effect for other kinds, even if it is still set in the details.
 */
const isShared = ({ form, details }: FinanceDraft) => form.kind === 'reimbursement' && details.shared;

/**
 * Amounts are compared in cents, which avoids rounding trouble. With a linked payment of 50000, an
 * amount of 50000 passes and 50001 gives the message.
 */
function amountFault(draft: FinanceDraft): Fault {
  const { form, details, options } = draft;
  const amount = financeCents(form.amount);
  if (amount === null) return BAD_AMOUNT;
  const linked =
    form.kind === 'reimbursement' &&
    details.approvalMode === 'workflow' &&
    options?.approvedPayments.find(({ id }) => id === details.approvedPaymentId);
  if (linked && linked.amount < amount) {
    return `报销付款金额不能超过批准支付申请金额 ${formatCents(linked.amount)}`;
  }
  const shared = sum(sharesOf(draft).map((share) => share.amount));
  // Shares of 3000 and 2000 fit an amount of 5000 exactly; one cent more or less is a fault.
  return isShared(draft) && shared !== amount && '成本中心分摊合计必须等于申请金额';
}

/**
 * Checks one field of the form. Required is looked at for attachments alone; the other cases apply
 * whenever their field is listed. A field without a case, such as an optional one, passes.
 */
function fieldFault({ id, label, required }: FinanceFormField, draft: FinanceDraft): Fault {
  const { form, details } = draft;
  const { kind } = form;
  // Blank forms stand in for a missing seal or transfer, so the cases below report the first empty
  // field and need no test for undefined.
  const { account, seal = newFinanceSeal(), transfer = newFinanceTransfer() } = details;
  const typed = (text: string | undefined) => isBlank(text) && `请填写${label}`;
  // Also used with a list's length, where 0 means that nothing was chosen.
  const chosen = (choice: unknown) => !choice && `请选择${label}`;

  switch (id) {
    case 'group':
      if (financeGroupOptions(kind, details.channel).includes(details.group)) return false;
      return kind === 'transfer' ? '内部资金调拨只有职能和Quennel两组' : '全通道仅用于职能和Quennel';
    case 'department':
      return chosen(details.department.trim());
    case 'approval':
      return !financeApprovalModes().includes(details.approvalMode ?? '') && '请选择支付申请批准方式';
    case 'linkedPayment':
      return !details.approvedPaymentId && '请选择关联的本人已通过的支付申请';
    case 'costCenters':
      return chosen(details.costCenters.length);
    case 'shares':
      // Fewer shares than centres means that at least one centre has no usable amount.
      return sharesOf(draft).length < details.costCenters.length && '请逐个填写成本中心分摊金额';
    case 'title':
    case 'content':
      return typed(form[id]);
    case 'expenseType':
    case 'paymentMethod':
    case 'payerCompany':
      return chosen(details[id]);
    case 'actualExpenseType':
      return !details.actualExpenseType && '请选择实际费用类型';
    case 'confidentialNote':
      return isBlank(details.confidentialNote) && '请填写特殊情况说明';
    case 'account':
      if (!account) return '请添加收款账户';
      return financeAccountError(account) && `收款账户：${financeAccountError(account)}`;
    case 'amount':
      return amountFault(draft);
    case 'invoice': {
      // Choosing an answer comes first; then a reimbursement to a personal account accepts
      // 'available' and nothing else.
      const personal = kind === 'reimbursement' && account?.type === 'personal';
      return (
        chosen(details.invoice) ||
        (personal && details.invoice !== 'available' && '员工个人报销须提供发票附件')
      );
    }
    case 'attachments':
      return (
        required &&
        draft.attachments.length === 0 &&
        (kind === 'seal' ? '请上传盖章文件附件' : '请上传申请附件')
      );
    case 'sealCompany':
      return chosen(seal.company);
    case 'sealTypes':
      return chosen(seal.types.length);
    case 'sealFileName':
      return typed(seal.fileName);
    case 'sealCopies': {
      // The integer test also rejects NaN and fractions such as 1.5.
      const fits = Number.isInteger(seal.copies) && seal.copies >= 1 && seal.copies <= 10_000;
      return !fits && '盖章文件份数请填 1 至 10000 的整数';
    }
    case 'sealNote':
      return typed(seal.note);
    case 'transferCategory':
      return typed(transfer.category);
    case 'transferPayerCompany':
      return chosen(transfer.payerCompany);
    case 'transferPayeeCompany':
      return chosen(transfer.payeeCompany);
    default:
      return false;
  }
}

const invoiceFormFaults = ({ form }: FinanceDraft): Fault[] => [
  !form.stadiumId && '请选择门店',
  isBlank(form.title) && '请填写申请标题',
  isBlank(form.payee) && '请填写开票对象',
  financeCents(form.amount) === null && BAD_AMOUNT,
  isBlank(form.content) && '请填写申请事由',
];

/**
 * The fields are checked in form order, so the message concerns the topmost problem. The owning
 * store comes last because it is derived from the details.
 */
const flowFormFaults = (draft: FinanceDraft): Fault[] => [
  ...financeFormFields(draft.form.kind, draft.details).map((field) => fieldFault(field, draft)),
  financeOwnerStadium(draft.form.kind, draft.details, draft.options) === null && FINANCE_NO_STADIUM,
];

/**
 * Two steps without an approver also count as a repeat, but the message about the first empty step
 * stands earlier and wins.
 */
const ownChainFaults = (steps: FinanceStepDraft[]): Fault[] => [
  ...steps.flatMap(({ title, assigneeId, dueAt }) => [
    isBlank(title) && '请填写审批节点名称',
    !assigneeId && `请为「${title}」选择审批人`,
    financeDueIso(dueAt) === null && `请为「${title}」选择截止时间`,
  ]),
  hasRepeats(steps.map(({ assigneeId }) => assigneeId)) && '审批人不能重复',
];

/**
 * A disabled approver is reported first because that message names the step and the cause;
 * missingStepsError answers '' when nothing is missing.
 */
const presetChainFaults = (steps: FinanceStepDraft[]): Fault[] => [
  ...steps.map(
    ({ title, inactive }) =>
      inactive && `「${title}」预设的审批人已离职或停用，请联系财务在「审批流设置」里更新后再提交`,
  ),
  missingStepsError(steps),
];

function allocationFaults(draft: FinanceDraft): Fault[] {
  const { form, details, allocations } = draft;
  // Allocations are optional, so a draft without any skips these checks.
  if (allocations.length === 0) return [];
  const stores = financeAllocationStores(details);
  const shares = sharesOf(draft);
  const totalOf = (rows: FinanceAllocationRow[]) => sum(rows.map(({ amount }) => financeCents(amount)));
  // For each centre, the rows of its store must add up to its share: rows of 2000 and 3000 match a
  // share of 5000. A centre without a share never matches, as a number is compared with undefined.
  const matchesShares = details.costCenters.every(
    ({ key, stadiumId }) =>
      totalOf(allocations.filter((row) => row.stadiumId === stadiumId)) ===
      shares.find((share) => share.key === key)?.amount,
  );

  return [
    !isCostKind(form.kind) && '用印、调拨和开票不自动计入费用',
    !financeCanAllocate(details) && '部门成本中心尚无门店归属，请勿自动计入门店成本',
    ...allocations.map(({ period, stadiumId, amount }, index) => {
      // Gives one message per row, prefixed with the row's number counted from 1.
      const fault = first([
        !isMonth(period) && '请选择月份',
        !stores.some(({ id }) => id === stadiumId) && '请选择成本归属门店',
        financeCents(amount) === null && '金额须大于 0 且最多两位小数',
      ]);
      return fault && `费用归属第 ${index + 1} 项：${fault}`;
    }),
    totalOf(allocations) !== financeCents(form.amount) && '费用分摊合计必须等于申请金额',
    hasRepeats(allocations.map(({ stadiumId, period, kind }) => `${stadiumId} ${period} ${kind}`)) &&
      '同一月份费用类别不能重复',
    isShared(draft) && !matchesShares && '费用月份金额与成本中心分摊不一致',
  ];
}

/** The first problem's message; empty when the draft may be sent. */
export function validateFinanceDraft(draft: FinanceDraft): string {
  const isInvoice = draft.form.kind === 'invoice';
  // An empty chain has its own check, placed before the chain checks, because neither of those
  // finds a fault in an empty list. Without it a draft whose plan has not loaded could pass.
  return first([
    ...(isInvoice ? invoiceFormFaults : flowFormFaults)(draft),
    draft.steps.length === 0 && '审批流程还没有加载出来，请稍后再试',
    ...(isInvoice ? ownChainFaults : presetChainFaults)(draft.steps),
    ...allocationFaults(draft),
  ]);
}
