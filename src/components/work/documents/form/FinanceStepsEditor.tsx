import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { TextField, textStyles } from '@/components/ui';
import { StepsEditor } from '@/components/work/approvals/StepsEditor';
import { HrBadge, hrStyles, OptionPickRow, PickRow, type NamedOption } from '@/components/work/kit';
import { MemberDateSheet } from '@/components/work/members/dateSheets';
import { chinaDay } from '@/lib/format/time';
import { dueOnDay, newStep, type FinanceStepDraft } from '@/lib/work/documents/draft';
import { financeStepTag } from '@/lib/work/documents/plan';

import { useDraft, useDraftStore } from './useDraft';

/** The chain of a flow kind, which only the configured flow decides. */
export function PlannedSteps({ steps }: { steps: readonly FinanceStepDraft[] }) {
  return steps.map((step, index) => {
    const { text, tone } = financeStepTag(step);
    return (
      <View key={index} style={hrStyles.inset}>
        <View style={hrStyles.row}>
          <Text numberOfLines={2} style={styles.title}>{`${index + 1}. ${step.title}`}</Text>
          <HrBadge tone={tone}>{text}</HrBadge>
        </View>
        <Text style={hrStyles.muted}>{`审批人：${step.assigneeName || '待管理员配置'}`}</Text>
      </View>
    );
  });
}

/** The chain of an invoice request, which its applicant puts together. */
export function FinanceStepsEditor({ people }: { people: readonly NamedOption[] }) {
  const { edit } = useDraftStore();
  const steps = useDraft((draft) => draft.steps);
  return (
    <StepsEditor
      rows={steps}
      onChange={(rows) => edit({ steps: rows })}
      newRow={newStep}
      most={20}
      addTitle="增加审批节点"
      removeTitle="删除节点"
      heading={(place) => `第 ${place} 个节点`}
      removeLabel={(place) => `删除第 ${place} 个节点`}
    >
      {(step, change) => <StepFields step={step} people={people} onChange={change} />}
    </StepsEditor>
  );
}

interface StepFieldsProps {
  step: FinanceStepDraft;
  people: readonly NamedOption[];
  onChange: (changes: Partial<FinanceStepDraft>) => void;
}

function StepFields({ step, people, onChange }: StepFieldsProps) {
  const [today] = useState(() => chinaDay(Date.now()));
  const [dating, setDating] = useState(false);
  return (
    <>
      <TextField
        label="节点名称 *"
        maxLength={100}
        value={step.title}
        onChangeText={(title) => onChange({ title })}
      />
      <View>
        <OptionPickRow
          label="审批人"
          required
          kind="staff"
          placeholder={people.length > 0 ? '请选择' : '先选门店'}
          options={people.map(({ id, name }) => ({ value: String(id), label: name }))}
          value={step.assigneeId}
          onChange={(assigneeId) => onChange({ assigneeId })}
        />
        <PickRow label="截止时间" required value={step.dueAt} onPress={() => setDating(true)} />
      </View>
      <MemberDateSheet
        visible={dating}
        title="审批截止日期"
        value={step.dueAt.slice(0, 10)}
        min={today}
        onConfirm={(day) => onChange({ dueAt: dueOnDay(step.dueAt, day) })}
        onClose={() => setDating(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.labelBold, flex: 1 },
});
