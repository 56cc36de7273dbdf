// Finance documents as the staff routes send them. Money is in cents, instants are ISO texts.
import {
  isRecord,
  list,
  num,
  numberOrNull,
  numbers,
  parseNamed,
  record,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { parseEvent } from '@/lib/work/approvals/events';
import { parseApprovalStep, parseFileMeta } from '@/lib/work/approvals/steps';
import type { NamedOption } from '@/lib/work/kit/options';

/**
 * Leaves an absent part undefined instead of filling a record with blanks. Callers rely on this:
 * rows tests details, and the validator asks for an account when there is none.
 */
const optional = <T>(value: unknown, parse: (raw: Raw) => T) => (isRecord(value) ? parse(value) : undefined);

/**
 * Turns null into undefined to suit the optional fields. An id of 0 is kept.
 */
const optionalId = (value: unknown) => numberOrNull(value) ?? undefined;

/** Someone who may be added to a document's chain, or take a step of it over. */
export type FinanceFlowPerson = NamedOption;

export interface FinanceCostCenter {
  key: string;
  name: string;
  /** Only when the centre stands for one store. */
  stadiumId?: number;
}

/**
 * The key is that of a FinanceCostCenter. Shares are looked up by key, not by position, and the
 * amount is in cents.
 */
export interface FinanceShare {
  key: string;
  amount: number;
}

/**
 * The type is taken from the parser, as with most types here, so adding a field to the parser adds
 * it to the type and the two can't drift apart.
 */
export type FinanceAccount = ReturnType<typeof parseAccount>;

/**
 * Used for the account on a document and for the accounts offered in the options, so both have the
 * same shape.
 */
const parseAccount = (raw: Raw) => ({
  /** "personal" or "company" */
  type: text(raw.type),
  name: text(raw.name),
  number: text(raw.number),
  bank: text(raw.bank),
  region: text(raw.region),
  branch: text(raw.branch),
  note: text(raw.note),
});

export type FinanceSeal = ReturnType<typeof parseSeal>;

/**
 * Types is a list, as one request can ask for several seals. The validator accepts 1 to 10000
 * copies.
 */
const parseSeal = (raw: Raw) => ({
  company: text(raw.company),
  types: texts(raw.types),
  method: text(raw.method),
  fileName: text(raw.fileName),
  copies: num(raw.copies),
  note: text(raw.note),
});

export type FinanceTransfer = ReturnType<typeof parseTransfer>;

const parseTransfer = (raw: Raw) => ({
  summary: text(raw.summary),
  category: text(raw.category),
  payerCompany: text(raw.payerCompany),
  payerAccount: text(raw.payerAccount),
  payeeCompany: text(raw.payeeCompany),
  payeeAccount: text(raw.payeeAccount),
  note: text(raw.note),
});

/** The fields of all four flow kinds; each kind fills and sends its own. */
export interface FinanceDetails {
  /**
   * Takes part in choosing the plan. The value '其他' also makes payment and seal documents show
   * their project and region.
   */
  group: string;
  /** "standard", or "all" for the reimbursement that finance raises across stores. */
  channel: string;
  department: string;
  project: string;
  region: string;
  /**
   * Left out of the plan request for transfers. Their order decides the marks in the shares text.
   */
  costCenters: FinanceCostCenter[];
  /**
   * The shares are shown and checked against the amount when this is true, and the validator
   * honours it for reimbursements alone.
   */
  shared: boolean;
  shares: FinanceShare[];
  /**
   * Paired by position with the document's ccNames, so the two must not be sorted or filtered
   * separately.
   */
  ccIds: number[];
  paymentMethod?: string;
  /**
   * A reimbursement to a personal account passes the validator with 'available' alone.
   */
  invoice?: string;
  approvalMode?: string;
  /**
   * Matters when approvalMode is 'workflow': the amount of that payment is then the ceiling for
   * the reimbursement.
   */
  approvedPaymentId?: number;
  /**
   * Shown as the expense category of a reimbursement and as the payment category of a payment.
   */
  expenseType?: string;
  /**
   * This and confidentialNote end up in rows flagged confidential, which are meant to stay off
   * paper.
   */
  actualExpenseType?: string;
  confidentialNote?: string;
  account?: FinanceAccount;
  payerCompany?: string;
  seal?: FinanceSeal;
  transfer?: FinanceTransfer;
}

/**
 * The nested account, seal and transfer go through optional, so a document carries just the ones
 * that were sent. Channel is given 'standard' as its fallback; the other texts name none.
 */
const parseDetails = (raw: Raw): FinanceDetails => ({
  group: text(raw.group),
  channel: text(raw.channel, 'standard'),
  department: text(raw.department),
  project: text(raw.project),
  region: text(raw.region),
  costCenters: records(raw.costCenters).map((center) => ({
    key: text(center.key),
    name: text(center.name),
    stadiumId: optionalId(center.stadiumId),
  })),
  shared: strictFlag(raw.shared),
  shares: records(raw.shares).map((share) => ({ key: text(share.key), amount: num(share.amount) })),
  ccIds: numbers(raw.ccIds),
  paymentMethod: text(raw.paymentMethod),
  invoice: text(raw.invoice),
  approvalMode: text(raw.approvalMode),
  approvedPaymentId: optionalId(raw.approvedPaymentId),
  expenseType: text(raw.expenseType),
  actualExpenseType: text(raw.actualExpenseType),
  confidentialNote: text(raw.confidentialNote),
  account: optional(raw.account, parseAccount),
  payerCompany: text(raw.payerCompany),
  seal: optional(raw.seal, parseSeal),
  transfer: optional(raw.transfer, parseTransfer),
});

export type FinanceDocumentEvent = ReturnType<typeof parseDocumentEvent>;

/**
 * The general event is spread first, so the fields written here replace those of the same name.
 * Moving the spread to the end would undo that. The time, actor id and note used by the timeline
 * come from the spread.
 */
const parseDocumentEvent = (raw: Raw) => ({
  ...parseEvent(raw),
  action: text(raw.action),
  actorName: text(raw.actorName),
  stepTitle: text(raw.stepTitle),
  /** Who was added, or handed over to. */
  targetNames: texts(raw.targetNames),
  position: text(raw.position),
  mode: text(raw.mode),
  files: records(raw.files).map(parseFileMeta),
});

export type FinanceAllocation = ReturnType<typeof parseAllocation>;

/**
 * One part of a document's cost, for a period, a store and a cost kind. The amount is in cents,
 * and a document with no allocations is shown as not counted as cost.
 */
const parseAllocation = (raw: Raw) => ({
  period: text(raw.period),
  kind: text(raw.kind),
  amount: num(raw.amount),
  stadiumId: optionalId(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
});

export type FinancePayout = ReturnType<typeof parsePayout>;

/**
 * The presence of a payout is itself the sign that payment was recorded: the pay action is offered
 * only while it is undefined.
 */
const parsePayout = (raw: Raw) => ({ paidAt: text(raw.paidAt), bankReference: text(raw.bankReference) });

export type FinanceApprovedPayment = ReturnType<typeof parseApprovedPayment>;

/**
 * Serves both the payment linked to a document and the choices in the options. The validator
 * compares its amount, in cents, with that of the reimbursement.
 */
const parseApprovedPayment = (raw: Raw) => ({
  id: num(raw.id),
  title: text(raw.title),
  amount: num(raw.amount),
});

export type FinanceDocument = ReturnType<typeof parseFinanceDocument>;

/**
 * Positions carry meaning in the result: the timeline builds file references from the place of an
 * event or step, and ccNames lines up with ccIds. Sorting or filtering these lists after parsing
 * would point to the wrong file or person. Kind and status stay plain texts, so code that switches
 * on them needs an answer for unknown values.
 */
export const parseFinanceDocument = (raw: Raw) => ({
  id: num(raw.id),
  kind: text(raw.kind),
  status: text(raw.status),
  title: text(raw.title),
  content: text(raw.content),
  payee: text(raw.payee),
  amount: num(raw.amount),
  stadiumId: num(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
  createdBy: num(raw.createdBy),
  applicantName: text(raw.applicantName),
  createdAt: text(raw.createdAt),
  /** Invoice requests have none. */
  details: optional(raw.details, parseDetails),
  steps: records(raw.steps).map(parseApprovalStep),
  events: records(raw.events).map(parseDocumentEvent),
  allocations: records(raw.allocations).map(parseAllocation),
  attachments: records(raw.attachments).map(parseFileMeta),
  payout: optional(raw.payout, parsePayout),
  costConfirmed: strictFlag(raw.costConfirmed),
  /** In the order of the details' `ccIds`. A missing name stays as an empty text. */
  ccNames: list(raw.ccNames).map((name) => text(name)),
  approvedPayment: optional(raw.approvedPayment, parseApprovedPayment),
});

export type FinanceDocOptions = ReturnType<typeof parseFinanceDocOptions>;

/**
 * Stores falls back to stadiums when the response has no such field. An empty list is not
 * replaced, since ?? reacts to null and undefined alone.
 */
export const parseFinanceDocOptions = (raw: Raw) => ({
  applicant: { name: text(record(raw.applicant).name) },
  applicantDepartment: text(raw.applicantDepartment),
  departments: texts(raw.departments),
  accounts: records(raw.accounts).map(parseAccount),
  approvedPayments: records(raw.approvedPayments).map(parseApprovedPayment),
  /** What cost centres are matched against. */
  stores: records(raw.stores ?? raw.stadiums).map(parseNamed),
  /** What the user may book to. */
  stadiums: records(raw.stadiums).map(parseNamed),
  approvers: records(raw.approvers).map(parseNamed),
  defaultGroup: text(raw.defaultGroup),
  defaultStadiumId: numberOrNull(raw.defaultStadiumId),
  canAllChannel: strictFlag(raw.canAllChannel),
  canTransfer: strictFlag(raw.canTransfer),
});

export type FinancePlanStep = ReturnType<typeof parsePlanStep>;

/**
 * Preset and assigneeId are separate facts: a step counts as missing when preset is false or when
 * the id is 0. The flags are copied into the draft for preset steps and dropped for the others.
 */
const parsePlanStep = (raw: Raw) => ({
  title: text(raw.title),
  assigneeId: num(raw.assigneeId),
  assigneeName: text(raw.assigneeName),
  /** The configured flow names the approver. */
  preset: strictFlag(raw.preset),
  /** The approver is the applicant. */
  selfSkip: strictFlag(raw.selfSkip),
  /** The approver has left or was disabled. */
  inactive: strictFlag(raw.inactive),
});

export type FinancePlan = ReturnType<typeof parseFinancePlan>;

/**
 * The ids in cc are copied into the draft by withPlan. A non-empty inactiveCc makes
 * financeFlowError return a message, unless missing steps give one first.
 */
export const parseFinancePlan = (raw: Raw) => ({
  steps: records(raw.steps).map(parsePlanStep),
  cc: records(raw.cc).map(parseNamed),
  inactiveCc: records(raw.inactiveCc).map(parseNamed),
});
