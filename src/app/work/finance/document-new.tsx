import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';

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
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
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
  const kind = useDraft(({ form }) => form.kind);
  const channel = useDraft(({ details }) => details.channel);
  const isFlow = isFlowKind(kind);
  const { options, plan, atStore, approvers } = useDraftLoads(store);
  const flowError = financeFlowError(plan.data);

  const [planDue] = useState(() => financeDefaultDue());
  const [reviewing, setReviewing] = useOpened(false);
  const { busy, run } = useAction();

  const wholeDraft = () => (plan.data ? withPlan(store.draft(), plan.data, planDue) : store.draft());

  function send() {
    void run({
      request() {
        store.showError('');
        return documentsApi
          .createFinanceDocument(financeDocumentBody(wholeDraft()))
          .finally(() => setReviewing(false));
      },
      onDone: () => goBackOr('/work/finance/documents'),
      onError: (failure) => store.showError(errorText(failure, '提交失败，请稍后重试')),
    });
  }

  function submit() {
    const fault = plan.error
      ? `审批流程加载失败：${plan.error}`
      : validateFinanceDraft(wholeDraft()) || flowError;
    if (fault) store.showError(fault);
    else if (kind === 'reimbursement') setReviewing(true);
    else send();
  }

  const footer = (
    <View style={styles.footer}>
      <DraftError />
      <Button
        title="提交审批"
        fullWidth
        loading={busy}
        disabled={!options.data || plan.loading}
        onPress={submit}
      />
    </View>
  );

  return (
    <WorkScreen title={`新建${financeFormTitle(kind, channel)}`} footer={footer}>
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
      <SubmitReviewSheet
        visible={reviewing}
        busy={busy}
        onConfirm={send}
        onClose={() => setReviewing(false)}
      />
    </WorkScreen>
  );
}

function DraftError() {
  return <HrFeedback error={useStore(useDraftStore().state, ({ error }) => error)} />;
}

function Attachments({ disabled }: { disabled: boolean }) {
  const { edit } = useDraftStore();
  const files = useDraft(({ attachments }) => attachments);
  return (
    <EvidenceFiles value={files} disabled={disabled} onChange={(attachments) => edit({ attachments })} />
  );
}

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
