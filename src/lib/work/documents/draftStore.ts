/*
 * Holds one finance draft in a zustand store and offers the edits that a form makes to it. Every
 * edit reads the current draft, builds new objects and merges them through one setter. Changes to
 * the details mostly take the longer path through withDetails, which keeps department and cost
 * months in step with the cost centres. Options arrive later than the draft, so edits also have to
 * work before any stores are known.
 */
import { createStore } from 'zustand';

import type { NamedOption } from '@/lib/work/kit/options';

import { rescopeFinanceDetails, type FinanceScope } from './choices';
import {
  newFinanceDraft,
  newFinanceSeal,
  newFinanceTransfer,
  withCenterKeys,
  withDefaults,
  withDetails,
  type Applicant,
  type DraftParams,
  type FinanceAllocationRow,
  type FinanceDraft,
  type FinanceMainForm,
  type FinanceStepDraft,
} from './draft';
import type { FinanceDetails, FinanceDocOptions, FinanceSeal, FinanceTransfer } from './types';

export type DraftStore = ReturnType<typeof createDraftStore>;

/**
 * Rows other than the patched one keep their identity, and an index outside the list changes
 * nothing.
 */
const patchedAt = <Row>(rows: Row[], index: number, patch: Partial<Row>) =>
  rows.map((row, place) => (place === index ? { ...row, ...patch } : row));

/**
 * The draft of one opening of the form. Each field reads only its own part, so that a keystroke redraws only that
 * field.
 */
export function createDraftStore(params: DraftParams) {
  const state = createStore(() => newFinanceDraft(params));
  const draft = state.getState;
  // Read anew at each call, since the list is empty until the first options reply.
  const stores = () => draft().options?.stores ?? [];

  const edit = (changes: Partial<FinanceDraft>) => state.setState(changes);
  const editDetails = (patch: Partial<FinanceDetails>) =>
    edit(withDetails(draft(), { ...draft().details, ...patch }));

  return {
    state,
    draft,
    edit,
    editDetails,
    editForm: (patch: Partial<FinanceMainForm>) => edit({ form: { ...draft().form, ...patch } }),
    // Defaults come first, then what is stored, then the patch, so the first edit of one field
    // already yields a complete seal.
    editSeal: (patch: Partial<FinanceSeal>) =>
      editDetails({ seal: { ...newFinanceSeal(), ...draft().details.seal, ...patch } }),
    editTransfer: (patch: Partial<FinanceTransfer>) =>
      editDetails({ transfer: { ...newFinanceTransfer(), ...draft().details.transfer, ...patch } }),
    editShare: (key: string, amount: string) =>
      edit({ shareInputs: { ...draft().shareInputs, [key]: amount } }),
    editAllocation: (index: number, patch: Partial<FinanceAllocationRow>) =>
      edit({ allocations: patchedAt(draft().allocations, index, patch) }),
    editStep: (index: number, patch: Partial<FinanceStepDraft>) =>
      edit({ steps: patchedAt(draft().steps, index, patch) }),
    rescope: (patch: Partial<FinanceScope>) =>
      editDetails(rescopeFinanceDetails(draft().details, patch, stores())),
    pickCenters: (keys: string[]) => editDetails(withCenterKeys(draft().details, keys, stores())),

    // The typed texts live outside the details, so both have to be emptied, or old amounts would
    // return when sharing is switched on again.
    setShared(shared: boolean) {
      editDetails({ shared, shares: [] });
      edit({ shareInputs: {} });
    },

    /** Only the first reply sets the defaults: a later one never undoes a choice. */
    takeOptions(options: FinanceDocOptions, applicant: Applicant) {
      edit(draft().options ? { options } : withDefaults(draft(), options, applicant));
    },

    /**
     * Drops the people who were chosen from the document's previous store: the form could neither show nor send them.
     */
    takeApprovers(approvers: readonly NamedOption[]) {
      const { details, steps } = draft();
      // Compared as strings, because steps hold the id as text and the copy list holds numbers.
      const belongs = (staffId: number | string) =>
        approvers.some(({ id }) => String(id) === String(staffId));
      // A step whose approver is gone keeps its title and deadline, and only the person is
      // cleared.
      edit({
        details: { ...details, ccIds: details.ccIds.filter(belongs) },
        steps: steps.map((step) => (belongs(step.assigneeId) ? step : { ...step, assigneeId: '' })),
      });
    },
  };
}
