/*
 * Keeps a draft supplied with server data: general options, the approvers of its store, and the
 * approval plan. Values selected from the draft and the work session drive the queries, and
 * effects hand the options and approvers back to the draft store. The plan is returned to the
 * caller and not written to the draft here.
 */
import { useEffect } from 'react';
import { useStore } from 'zustand';

import * as documentsApi from '@/lib/work/facades/documentsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { draftStadiumId } from './draft';
import type { DraftStore } from './draftStore';
import { financePlanInput } from './plan';
import { financeDocAccess, isFlowKind } from './rules';

/** Loads the options of a draft, the approvers of its store, and the plan for its kind and scope. */
export function useDraftLoads(store: DraftStore) {
  const manages = useWorkStore(({ access, portal }) => financeDocAccess(access, portal).manages);
  const workingIn = useWorkStore((s) => (s.portal === 'store' ? s.stadiumId : s.hqStadiumId));
  const stadiumId = useStore(store.state, draftStadiumId);
  const isFlow = useStore(store.state, ({ form }) => isFlowKind(form.kind));
  // The input is turned into a string because the selector builds a new object on each run, which
  // would never compare equal. Equal contents give an equal string, so the plan is asked for again
  // only when a relevant field changes.
  const planInput = useStore(store.state, ({ form, details }) =>
    JSON.stringify(financePlanInput(form.kind, details)),
  );

  const options = useWorkQuery(documentsApi.financeDocOptions, [], { cached: true });
  // Asks the same endpoint for one store, and waits until the draft has one.
  const atStore = useWorkQuery(documentsApi.financeDocOptions, [stadiumId], {
    enabled: stadiumId !== null,
  });
  const plan = useWorkQuery(() => documentsApi.financePlan(JSON.parse(planInput)), [planInput], {
    enabled: isFlow,
  });

  // Also runs when manages or workingIn changes, so takeOptions can be called again with the same
  // data.
  useEffect(() => {
    if (options.data) store.takeOptions(options.data, { manages, stadiumId: workingIn });
  }, [store, options.data, manages, workingIn]);

  const approvers = atStore.data?.approvers;
  useEffect(() => {
    if (approvers) store.takeApprovers(approvers);
  }, [store, approvers]);

  return { options, plan, atStore, approvers: approvers ?? [] };
}
