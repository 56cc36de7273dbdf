/*
 * Runs the creation sheet for the four HR sections: it owns the draft, picks the section's fields
 * and submits the result. Inputs write to a zustand store; a scope derived from that store drives
 * the loading of choices and of the approval chain. Hiring requests and cases also need a reason
 * and approval steps. On submit, the draft and the steps become one request body, and onDone
 * follows.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { createStore, useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';

import { Button } from '@/components/ui';
import { useWorkflowAction } from '@/components/work/kit';
import { serverDate } from '@/lib/http/serverClock';
import { useKept } from '@/lib/load/useKept';
import { creationBody, creationScope, newCreationDraft } from '@/lib/work/hr/creation';
import { hrApi } from '@/lib/work/hr/hrApi';
import type { HrSection } from '@/lib/work/hr/sections';
import { useCreationChoices } from '@/lib/work/hr/useCreationChoices';
import { useFlowChain } from '@/lib/work/hr/useFlowChain';
import { idOptions } from '@/lib/work/kit/options';
import { stadiumsInScope } from '@/lib/workSession/choice';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ErrorLines } from '../ErrorLines';
import { sheetStyles } from '../sheetStyles';
import { CandidateFields } from './CandidateFields';
import { CaseFields } from './CaseFields';
import { ChainBlock } from './ChainBlock';
import { DraftField, DraftPick } from './draftFields';
import { HiringFields } from './HiringFields';
import { ItemFields } from './ItemFields';

export function HrCreate({ section, onDone }: { section: HrSection; onDone: () => void }) {
  const access = useWorkStore((s) => s.access);
  const [form] = useKept('form', () => createStore(() => newCreationDraft(serverDate())));
  // The shallow comparison keeps the old scope object while its fields are equal. Typing in a
  // field outside the scope then neither redraws the whole sheet nor hands the hooks below a new
  // scope.
  const scope = useStore(form, useShallow(creationScope));
  const choices = useCreationChoices(section, scope);
  const chain = useFlowChain(section, scope);
  const action = useWorkflowAction([], () => {}, { saved: '', fallback: '提交失败，请检查日期和必填项' });

  const { setError } = action;
  // Any change to the draft clears the last error. subscribe returns its own unsubscribe function,
  // which serves as the effect's cleanup.
  useEffect(() => form.subscribe(() => setError('')), [form, setError]);

  const fields = { form, scope, choices };
  const needsApproval = section === 'hiring' || section === 'cases';
  // Hiring has its own list of approvers. Cases take the plan's list and, while there is no plan,
  // fall back to the people marked as approvers.
  const approvers =
    section === 'hiring'
      ? choices.approvers.data
      : (chain.plan?.approvers ?? choices.people.data?.filter((person) => person.approver));

  // The draft is read at the moment of the press, so the sheet needs no subscription to all of it.
  // Sections without approval send an empty list of steps.
  function submit() {
    const steps = needsApproval ? chain.steps() : [];
    return hrApi.create(section, creationBody(section, form.getState(), steps, serverDate()));
  }

  // Neither the user nor the employee the case concerns is offered as an approver. scope.staffId
  // is text, so an id of 12 is compared as '12'. Cases show no store picker.
  return (
    <View style={sheetStyles.stack}>
      {section !== 'cases' && (
        <DraftPick
          form={form}
          name="stadiumId"
          label="门店"
          options={idOptions(stadiumsInScope(choices.campuses.data ?? [], access))}
        />
      )}
      {section === 'hiring' && <HiringFields {...fields} action={action} />}
      {section === 'candidates' && <CandidateFields {...fields} />}
      {section === 'cases' && <CaseFields {...fields} />}
      {section === 'items' && <ItemFields {...fields} />}
      {needsApproval && (
        <>
          <DraftField form={form} name="reason" label="申请原因" multiline />
          <ChainBlock
            chain={chain}
            waitingText={section === 'hiring' ? '选择门店后自动带出审批链。' : '选择员工后自动带出审批链。'}
            people={(approvers ?? []).filter(
              ({ id }) => id !== access?.staffId && String(id) !== scope.staffId,
            )}
          />
        </>
      )}
      <ErrorLines errors={[action, ...Object.values(choices)].map(({ error }) => error)} />
      <Button title="提交" loading={action.busy} onPress={() => action.run(submit, onDone)} />
    </View>
  );
}
