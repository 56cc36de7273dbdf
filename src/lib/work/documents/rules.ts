/*
 * Decides what a user may do with finance documents, from their access and from each document's
 * state. Rights are worked out once per user, then combined with a document and a staff id to give
 * the flags for its actions. Whose turn it is comes from one helper, which both the to-do list and
 * the review flag use, so the two agree on the waiting step. Nothing here changes a document.
 */
import { waitingSteps, type ApprovalStep } from '@/lib/work/approvals/steps';
import { financialRole, hasBaseRole, workCan, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import { FINANCE_FLOW_KINDS, financeFormTitle } from './labels';
import type { FinanceDocument } from './types';

export interface FinanceDocRights {
  allowed: boolean;
  submit: boolean;
  withdraw: boolean;
  viewAll: boolean;
  manages: boolean;
  approve: boolean;
  finance: boolean;
  confirmCost: boolean;
}

export function financeDocAccess(access: MaybeAccess, portal?: Portal | null): FinanceDocRights {
  const view = workCan(access, 'approvals.view', ['approval:request:view']);
  const submitOwn = workCan(access, 'approvals.submit', ['expense:document:submit']);
  // Either right lets the user submit, and submitting alone is enough for allowed. The withdraw
  // right below accepts submitOwn but not approvals.create, which is why the two are kept apart.
  const submit = submitOwn || workCan(access, 'approvals.create', ['approval:request:create']);
  const manages = financialRole(access, portal);
  // This goes by role and not by a permission, so confirmCost and the pay action ask for a
  // permission as well.
  const finance = hasBaseRole(access, 'owner', 'finance');
  return {
    allowed: view || submit,
    submit,
    withdraw: submitOwn || workCan(access, 'approvals.edit', ['approval:request:edit']),
    viewAll: view && manages && !hasBaseRole(access, 'hr'),
    manages,
    approve: workCan(access, 'approvals.approve', ['approval:request:approve']),
    finance,
    confirmCost: finance && workCan(access, 'costs.confirm', ['finance:cost:edit']),
  };
}

export interface FinanceStartChoice {
  kind: string;
  label: string;
  channel?: 'all';
  financeOnly?: boolean;
}

/**
 * The label takes the channel into account, so the all-channel reimbursement can get a title of
 * its own.
 */
const startChoice = (kind: string, more: Partial<FinanceStartChoice> = {}): FinanceStartChoice => ({
  kind,
  label: financeFormTitle(kind, more.channel),
  ...more,
});

/**
 * Someone who may just submit gets three choices; managing adds the invoice, and finance adds two
 * more. Reimbursement then occurs twice, so a choice is identified by kind and channel together,
 * not by kind alone.
 */
export function financeStartChoices({ submit, manages, finance }: FinanceDocRights): FinanceStartChoice[] {
  if (!submit) return [];
  const choices = [startChoice('payment'), startChoice('reimbursement'), startChoice('seal')];
  if (manages) choices.push(startChoice('invoice'));
  if (finance) {
    choices.push(
      startChoice('reimbursement', { channel: 'all', financeOnly: true }),
      startChoice('transfer', { financeOnly: true }),
    );
  }
  return choices;
}

export const isFlowKind = (kind: string) => FINANCE_FLOW_KINDS.includes(kind);

export const isPayable = (kind: string) => ['payment', 'reimbursement', 'transfer'].includes(kind);

/**
 * A document sent back for material still counts as running: it can be withdrawn and keeps its
 * current steps, though stepToDecide lets nobody decide them.
 */
export const isUnderWay = ({ status }: FinanceDocument) => status === 'review' || status === 'supplement';

/**
 * Once a document is finished the list is empty, even if some of its steps were never decided.
 */
export const financeCurrentSteps = (document: FinanceDocument): ApprovalStep[] =>
  isUnderWay(document) ? waitingSteps(document.steps) : [];

export const financeCurrentStep = (document: FinanceDocument): ApprovalStep | undefined =>
  financeCurrentSteps(document)[0];

type StaffId = number | null | undefined;

/** It is nobody's turn while the applicant still has to add material. */
const stepToDecide = (document: FinanceDocument, staffId: StaffId) =>
  document.status === 'review'
    ? financeCurrentSteps(document).find(({ assigneeId }) => assigneeId === staffId)
    : undefined;

export type FinanceListScope = 'all' | 'todo' | 'mine';

/**
 * For 'all' the given array itself is returned, not a copy, so callers should not sort it in
 * place. A null staff id matches no document in the other two scopes.
 */
export function financeScopeRows(documents: FinanceDocument[], scope: FinanceListScope, staffId: StaffId) {
  if (scope === 'mine') return documents.filter(({ createdBy }) => createdBy === staffId);
  return scope === 'todo' ? documents.filter((document) => stepToDecide(document, staffId)) : documents;
}

export const holdsAnyStep = (documents: FinanceDocument[], staffId: StaffId) =>
  documents.some(({ steps }) => steps.some(({ assigneeId }) => assigneeId === staffId));

/** It was returned to them, and waits for their material. */
export const owesMaterial = ({ status, createdBy }: FinanceDocument, staffId: StaffId) =>
  status === 'supplement' && createdBy === staffId;

export type FinanceDocActionFlags = Record<
  'review' | 'flow' | 'supplement' | 'withdraw' | 'cost' | 'pay',
  boolean
>;

/** Approvers who got their step in one of these ways need no right to decide it. */
const ENTRUSTED = new Set<string | undefined>(['preset', 'added', 'transfer']);

export function financeDocActions(
  document: FinanceDocument,
  rights: FinanceDocRights,
  staffId: StaffId,
): FinanceDocActionFlags {
  const { kind, status } = document;
  const step = stepToDecide(document, staffId);
  // Being the waiting approver is not enough: the person needs the approve right, or a step they
  // got by preset, addition or transfer.
  const review = step !== undefined && (rights.approve || ENTRUSTED.has(step.via));
  const own = document.createdBy === staffId;
  const approved = status === 'approved';
  // Review needs the status 'review', while cost and pay need 'approved', so they are never on
  // together. Cost and pay are independent: an approved payment with allocations and no payout can
  // offer both to finance staff who hold the approve and cost rights.
  return {
    review,
    flow: review && isFlowKind(kind),
    supplement: owesMaterial(document, staffId),
    withdraw: own && isUnderWay(document) && rights.withdraw,
    cost: approved && document.allocations.length > 0 && rights.confirmCost,
    pay: approved && !document.payout && rights.finance && rights.approve && isPayable(kind),
  };
}
