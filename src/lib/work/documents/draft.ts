// A document being prepared: what it starts as, and how its parts are kept in step with each other.
import { yuanToCents } from '@/lib/format/money';
import { sumOf } from '@/lib/format/number';
import { DAY_MS } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { num } from '@/lib/read/fields';
import { chinaDateTime, localInput } from '@/lib/work/core/workflow';
import type { EvidenceFile } from '@/lib/work/finance/evidence';
import type { NamedOption } from '@/lib/work/kit/options';

import {
  ALL_CHANNEL_DEPARTMENT,
  centerKeys,
  financeCostCenterOptions,
  financeGroupOptions,
  rescopeFinanceDetails,
  withCostCenters,
} from './choices';
import { FINANCE_KIND_LABELS } from './labels';
import type {
  FinanceCostCenter,
  FinanceDetails,
  FinanceDocOptions,
  FinancePlanStep,
  FinanceSeal,
  FinanceShare,
  FinanceTransfer,
} from './types';

export interface FinanceMainForm {
  /** Only invoice requests name their store. */
  stadiumId: string;
  kind: string;
  title: string;
  content: string;
  payee: string;
  /** Yuan as typed, like every amount of a draft. */
  amount: string;
}

export interface FinanceStepDraft extends Partial<Omit<FinancePlanStep, 'assigneeId'>> {
  title: string;
  assigneeId: string;
  /** "YYYY-MM-DD HH:mm" in China time. */
  dueAt: string;
}

export interface FinanceAllocationRow {
  period: string;
  kind: string;
  amount: string;
  stadiumId?: number;
}

export interface FinanceDraft {
  form: FinanceMainForm;
  details: FinanceDetails;
  /** By the key of the cost centre. */
  shareInputs: Record<string, string>;
  steps: FinanceStepDraft[];
  allocations: FinanceAllocationRow[];
  attachments: EvidenceFile[];
  presetCcIds: number[];
  options?: FinanceDocOptions;
}

type Prefill = Partial<Pick<FinanceMainForm, 'title' | 'content' | 'payee' | 'amount'>>;

export type DraftParams = Prefill & { kind?: string; channel?: string };

export function newFinanceMainForm(kind = 'reimbursement', prefill: Prefill = {}): FinanceMainForm {
  const { title = '', content = '', payee = '', amount = '' } = prefill;
  return { stadiumId: '', kind, title, content, payee, amount };
}

export const newFinanceDetails = (): FinanceDetails => ({
  group: '职能',
  channel: 'standard',
  department: '',
  project: '网球',
  region: '职能',
  costCenters: [],
  shared: false,
  shares: [],
  ccIds: [],
  paymentMethod: 'company',
  invoice: 'available',
});

export const newFinanceSeal = (): FinanceSeal => ({
  company: '',
  types: [],
  method: '盖章',
  fileName: '',
  copies: 1,
  note: '',
});

export const newFinanceTransfer = (): FinanceTransfer => ({
  summary: '',
  category: '',
  payerCompany: '',
  payerAccount: '',
  payeeCompany: '',
  payeeAccount: '',
  note: '',
});

export function detailsForKind(kind: string, department = '', channel = 'standard'): FinanceDetails {
  if (kind !== 'reimbursement') return newFinanceDetails();
  return channel === 'all'
    ? { ...newFinanceDetails(), channel, department: ALL_CHANNEL_DEPARTMENT, region: '全门店' }
    : { ...newFinanceDetails(), department };
}

export const financeDefaultDue = (now = serverNow()) => localInput(new Date(now + 7 * DAY_MS).toISOString());

export const newStep = (): FinanceStepDraft => ({
  title: '审批',
  assigneeId: '',
  dueAt: financeDefaultDue(),
});

/**
 * Moves the deadline to another day at the same time of day. A deadline today ends at 23:59, since that time may have
 * passed.
 */
export const dueOnDay = (dueAt: string, day: string, today: string) =>
  day + (day === today ? ' 23:59' : dueAt.slice(10) || ' 18:00');

export const newAllocationRow = (period: string, stores: readonly NamedOption[]): FinanceAllocationRow => ({
  period,
  kind: 'other_cost',
  amount: '',
  stadiumId: stores.length === 1 ? stores[0]?.id : undefined,
});

/** In yuan. Accepts unfinished input, since it is computed while somebody types. */
export const allocationTotal = (rows: readonly FinanceAllocationRow[]) =>
  sumOf(rows, ({ amount }) => num(amount));

export function newFinanceDraft({ kind: asked = '', channel, ...prefill }: DraftParams): FinanceDraft {
  const kind = Object.keys(FINANCE_KIND_LABELS).includes(asked) ? asked : 'reimbursement';
  return {
    form: newFinanceMainForm(kind, prefill),
    details: detailsForKind(kind, '', channel),
    shareInputs: {},
    steps: kind === 'invoice' ? [newStep()] : [],
    allocations: [],
    attachments: [],
    presetCcIds: [],
  };
}

export const financeCents = (text: string, positive = true) => yuanToCents(text, { min: positive ? 1 : 0 });

/** Only the shares that were typed validly. */
export const financeShares = (centers: readonly FinanceCostCenter[], inputs: Record<string, string>) =>
  centers.flatMap(({ key }): FinanceShare[] => {
    const amount = financeCents(inputs[key] ?? '');
    return amount === null ? [] : [{ key, amount }];
  });

export function financeDueIso(text: string): string | null {
  try {
    return chinaDateTime(text);
  } catch {
    return null;
  }
}

export const financeAllocationStores = ({
  costCenters,
}: Pick<FinanceDetails, 'costCenters'>): NamedOption[] =>
  costCenters.flatMap(({ stadiumId, name }) => (stadiumId ? [{ id: stadiumId, name }] : []));

export const financeCanAllocate = ({ costCenters }: Pick<FinanceDetails, 'costCenters'>) =>
  costCenters.length > 0 && costCenters.every(({ stadiumId }) => stadiumId);

/** Whether a document of this kind may be booked as a store's cost. */
export const isCostKind = (kind: string) => kind === 'payment' || kind === 'reimbursement';

export function financeOwnerStadium(kind: string, details: FinanceDetails, options?: FinanceDocOptions) {
  const [linked] = kind === 'transfer' ? [] : financeAllocationStores(details);
  return linked?.id ?? options?.defaultStadiumId ?? null;
}

/** The store that the document will be booked to, if one is known yet. */
export const draftStadiumId = ({ form, details, options }: FinanceDraft) =>
  form.kind === 'invoice' ? Number(form.stadiumId) || null : financeOwnerStadium(form.kind, details, options);

export const financeKindOptions = ({ canTransfer }: FinanceDocOptions, manages: boolean) =>
  Object.keys(FINANCE_KIND_LABELS).filter(
    (kind) => (kind !== 'transfer' || canTransfer) && (kind !== 'invoice' || manages),
  );

/** Moves details that nobody has booked to anything yet into the applicant's usual group. */
export function financeApplyDefaultGroup(
  kind: string,
  details: FinanceDetails,
  group: string,
  stores: readonly NamedOption[],
): FinanceDetails {
  const moves =
    group !== details.group &&
    details.costCenters.length === 0 &&
    financeGroupOptions(kind, details.channel).includes(group);
  return moves ? rescopeFinanceDetails(details, { group }, stores) : details;
}

/**
 * Cost months follow the cost centres: they lose a store that is no longer chosen, and are dropped when the details
 * allow none.
 */
function allocationsWithin(rows: FinanceAllocationRow[], details: FinanceDetails): FinanceAllocationRow[] {
  if (rows.length === 0) return rows;
  if (!financeCanAllocate(details)) return [];
  const ids = financeAllocationStores(details).map(({ id }) => id);
  const hasLeft = ({ stadiumId }: FinanceAllocationRow) =>
    stadiumId !== undefined && !ids.includes(stadiumId);
  return rows.some(hasLeft)
    ? rows.map((row) => (hasLeft(row) ? { ...row, stadiumId: undefined } : row))
    : rows;
}

export function withDetails(draft: FinanceDraft, details: FinanceDetails): FinanceDraft {
  const lacksDepartment =
    draft.form.kind === 'reimbursement' && !details.department && details.channel !== 'all';
  const department = lacksDepartment ? (draft.options?.applicantDepartment ?? '') : details.department;
  return {
    ...draft,
    details: { ...details, department },
    allocations: allocationsWithin(draft.allocations, details),
  };
}

/** The centres of these keys as the scope offers them now, in its order. */
export function withCenterKeys(
  details: FinanceDetails,
  keys: readonly string[],
  stores: readonly NamedOption[],
) {
  const chosen = financeCostCenterOptions(details, stores).filter(({ key }) => keys.includes(key));
  return withCostCenters(details, chosen);
}

export interface Applicant {
  manages: boolean;
  /** The store that they are working in. */
  stadiumId: number | null;
}

/**
 * Fills in a draft's defaults from the first options reply. A kind that the applicant may not start becomes a
 * reimbursement.
 */
export function withDefaults(
  draft: FinanceDraft,
  options: FinanceDocOptions,
  applicant: Applicant,
): FinanceDraft {
  const { stores, stadiums } = options;
  const stays =
    financeKindOptions(options, applicant.manages).includes(draft.form.kind) &&
    (draft.details.channel !== 'all' || options.canAllChannel);
  const kind = stays ? draft.form.kind : 'reimbursement';
  // Cost centres that were chosen before the stores were known are linked to their stores now.
  const base = stays
    ? withCenterKeys(draft.details, centerKeys(draft.details.costCenters), stores)
    : detailsForKind(kind);

  const usual = stadiums.length === 1 ? stadiums[0] : stadiums.find(({ id }) => id === applicant.stadiumId);
  const stadiumId = draft.form.stadiumId || (kind === 'invoice' && usual ? String(usual.id) : '');
  return withDetails(
    { ...draft, options, form: { ...draft.form, kind, stadiumId }, steps: stays ? draft.steps : [] },
    financeApplyDefaultGroup(kind, base, options.defaultGroup, stores),
  );
}
