/*
 * Creates a finance document and submits it for approval. A draft store made from the route
 * parameters is shared through context, so the field editors, attachments and submit bar read and
 * change one draft. The document kind splits the form in two: flow kinds use an approval plan
 * loaded for them, while invoices let the user build the steps. On submit the loaded plan is
 * merged into the draft, the result is checked, and reimbursements pass a confirmation sheet
 * before the request is sent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceAllocationEditor } from '@/components/work/documents/form/FinanceAllocationEditor';
import { FinanceCcField } from '@/components/work/documents/form/FinanceCcField';
import { FinanceDetailsEditor } from '@/components/work/documents/form/FinanceDetailsEditor';
import { FinanceStepsEditor, PlannedSteps } from '@/components/work/documents/form/FinanceStepsEditor';
import { InvoiceFields } from '@/components/work/documents/form/InvoiceFields';
import { SubmitReviewSheet } from '@/components/work/documents/form/SubmitReviewSheet';
import { DraftContext, useDraft, useDraftStore } from '@/components/work/documents/form/useDraft';
import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { HrFeedback, HrPanel, QueryState, Section, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction, type Action } from '@/lib/load/useAction';
import type { Load } from '@/lib/load/useLoad';
import { useReport } from '@/lib/load/useReport';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { currentMonth } from '@/lib/work/core/workflow';
import { financeDocumentBody } from '@/lib/work/documents/body';
import {
  financeAllocationStores,
  financeCanAllocate,
  financeDefaultDue,
  isCostKind,
} from '@/lib/work/documents/draft';
import { createDraftStore } from '@/lib/work/documents/draftStore';
import { financeFormTitle } from '@/lib/work/documents/labels';
import { financeFlowError, financePlanSteps, withPlan } from '@/lib/work/documents/plan';
import { isFlowKind } from '@/lib/work/documents/rules';
import type { FinancePlan } from '@/lib/work/documents/types';
import { useDraftLoads } from '@/lib/work/documents/useDraftLoads';
import { validateFinanceDraft } from '@/lib/work/documents/validate';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function DocumentNewScreen() {
  return (
    <RightsScope>
      <NewDocument />
    </RightsScope>
  );
}

function NewDocument() {
  const params = useScreenParams();
  // The initializer function runs on the first render, so re-renders keep the same store and what
  // was typed. Parameters that change later do not rebuild the draft.
  const [store] = useState(() => createDraftStore(params));
  return (
    <DraftContext value={store}>
      <DocumentForm />
    </DraftContext>
  );
}

function DocumentForm() {
  const staffId = useWorkStore((s) => s.access?.staffId);
  const store = useDraftStore();
  // Kind and channel are read with narrow selectors, which keeps this component's own reads to the
  // two fields that decide the title and layout. The submit bar is the part that follows the whole
  // draft.
  const kind = useDraft(({ form }) => form.kind);
  const channel = useDraft(({ details }) => details.channel);
  const isFlow = isFlowKind(kind);
  const { options, plan, atStore, approvers } = useDraftLoads(store);
  // A plan can load successfully and still be unusable. This problem is shown in the flow panel
  // when loading itself did not fail, and it is checked again on submit.
  const flowError = financeFlowError(plan.data);

  // Worked out once when the form opens. The displayed steps and the submitted draft both use this
  // value, so the due date a user saw is the one sent, even if the form stays open for a long
  // time.
  const [planDue] = useState(() => financeDefaultDue());
  const action = useAction();
  const { busy } = action;

  // In the flow branch the steps are display only and the user can add just the copied-in people.
  // In the invoice branch the steps are editable, and the applicant is filtered out of the
  // candidates because nobody may approve their own document. Attachments sit inside the details
  // editor for flow kinds and in their own section for invoices.
  return (
    <WorkScreen
      title={`新建${financeFormTitle(kind, channel)}`}
      footer={<SubmitBar plan={plan} planDue={planDue} ready={!!options.data} action={action} />}
    >
      <QueryState query={options} />
      <HrPanel>
        {isFlow ? <FinanceDetailsEditor attachment={<Attachments disabled={busy} />} /> : <InvoiceFields />}
      </HrPanel>

      <Section
        title="审批流程"
        hint={isFlow ? '（已由管理员预设不可修改审批人和删除抄送人）' : '依次审批，申请人不能审批本人单据'}
      >
        {!!atStore.error && <QueryState query={atStore} />}
        {isFlow ? (
          <HrPanel>
            <QueryState query={plan} />
            {!plan.error && <HrFeedback error={flowError} />}
            <PlannedSteps steps={financePlanSteps(plan.data?.steps ?? [], planDue)} />
            <FinanceCcField approvers={approvers} presetCc={plan.data?.cc} />
          </HrPanel>
        ) : (
          <HrPanel>
            <FinanceStepsEditor people={approvers.filter(({ id }) => id !== staffId)} />
          </HrPanel>
        )}
      </Section>

      {isCostKind(kind) && <CostMonths />}
      {!isFlow && <InvoiceAttachments disabled={busy} />}
    </WorkScreen>
  );
}

interface SubmitBarProps {
  plan: Load<FinancePlan>;
  /** When its steps are due. */
  planDue: string;
  /**
   * True once the form options have loaded; the submit button stays disabled until then.
   */
  ready: boolean;
  action: Action;
}

/**
 * Checks and sends the draft. It shares the parent's action, so the `busy` state that locks the
 * attachments also covers the request started here.
 */
function SubmitBar({ plan, planDue, ready, action: { busy, run } }: SubmitBarProps) {
  const typed = useDraft((whole) => whole);
  // Validation and the request body both use this merged draft, while the error report follows the
  // typed one. Without a loaded plan the typed draft is used as it is, which is the normal case
  // for documents whose steps the user enters.
  const draft = plan.data ? withPlan(typed, plan.data, planDue) : typed;
  const error = useReport([typed]);
  const [reviewing, setReviewing] = useOpened(false);

  // Clears the old message, then sends. The confirmation sheet is closed in `finally`, on failure
  // as well as success, so an error in the footer is not left behind an open sheet. A failed
  // request keeps the user on the form with the draft intact; success leaves the screen, with the
  // document list as the fallback target.
  function send() {
    error.say('');
    void run({
      request: () =>
        documentsApi.createFinanceDocument(financeDocumentBody(draft)).finally(() => setReviewing(false)),
      onDone: () => goBackOr('/work/finance/documents'),
      onError: (failure) => error.fail(failure, '提交失败，请稍后重试'),
    });
  }

  // Reports one problem at a time, in order: a plan that failed to load, then the first fault in
  // the draft, then a fault in the plan. The load failure comes first because the later checks
  // would otherwise judge a draft without its steps. A valid reimbursement opens the confirmation
  // sheet, whose confirm button calls `send`; other kinds are sent at once.
  function submit() {
    const fault = plan.error
      ? `审批流程加载失败：${plan.error}`
      : validateFinanceDraft(draft) || financeFlowError(plan.data);
    if (fault) error.say(fault);
    else if (draft.form.kind === 'reimbursement') setReviewing(true);
    else send();
  }

  // The button also waits while the plan is loading, since submitting then would send the draft
  // before the plan's steps are merged in. A plan that failed does not disable it, so pressing it
  // shows the reason.
  return (
    <View style={styles.footer}>
      <HrFeedback error={error.text} />
      <Button title="提交审批" fullWidth loading={busy} disabled={!ready || plan.loading} onPress={submit} />
      <SubmitReviewSheet
        visible={reviewing}
        busy={busy}
        onConfirm={send}
        onClose={() => setReviewing(false)}
      />
    </View>
  );
}

/**
 * Used by both form layouts and bound to the same draft field, so the files follow the draft
 * rather than the component that shows them.
 */
function Attachments({ disabled }: { disabled: boolean }) {
  const { edit } = useDraftStore();
  const files = useDraft(({ attachments }) => attachments);
  return (
    <EvidenceFiles value={files} disabled={disabled} onChange={(attachments) => edit({ attachments })} />
  );
}

/**
 * Reads only the number of attachments for the heading; the file list itself is read by
 * `Attachments`.
 */
function InvoiceAttachments({ disabled }: { disabled: boolean }) {
  const count = useDraft(({ attachments }) => attachments.length);
  return (
    <Section title={`附件（${count}/5，选填）`}>
      <HrPanel>
        <Attachments disabled={disabled} />
      </HrPanel>
    </Section>
  );
}

/**
 * Optional split of costs over months. It renders nothing until the chosen cost centers allow an
 * allocation, and the stores offered are derived from those same centers, so changing them changes
 * both. New entries are offered the current month as their default.
 */
function CostMonths() {
  const costCenters = useDraft(({ details }) => details.costCenters);
  if (!financeCanAllocate({ costCenters })) return null;
  return (
    <Section title="费用归属月份" hint="选填，财务确认后计入门店报表">
      <HrPanel>
        <FinanceAllocationEditor
          stores={financeAllocationStores({ costCenters })}
          defaultPeriod={currentMonth()}
        />
      </HrPanel>
    </Section>
  );
}

const styles = StyleSheet.create({
  footer: { gap: spacing.sm },
});
