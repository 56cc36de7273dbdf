/*
 * Draws an approval chain either as read-only cards from the steps passed in, or as an editable
 * list held in the draft. The editor gives StepsEditor the places of the steps instead of the
 * steps, and the fields of each place read and write the store by index. When StepsEditor reports
 * a changed list of places, it is turned back into steps and replaces the array.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/components/ui';
import { StepsEditor } from '@/components/work/approvals/StepsEditor';
import { blockStyles, OptionPickRow, PickRow, useNow, type NamedOption } from '@/components/work/kit';
import { MemberDateSheet } from '@/components/work/members/dateSheets';
import { chinaDay } from '@/lib/format/time';
import { dueOnDay, newStep, type FinanceStepDraft } from '@/lib/work/documents/draft';
import { financeStepTag } from '@/lib/work/documents/plan';
import { idOptions } from '@/lib/work/kit/options';

import { StateBadge } from '../StateBadge';
import { DraftText } from './DraftText';
import { useDraft, useDraftStore } from './useDraft';

/** The chain of a flow kind, which only the configured flow decides. */
export function PlannedSteps({ steps }: { steps: readonly FinanceStepDraft[] }) {
  // Numbers the steps from 1 by position. An empty assigneeName is replaced by a text saying that
  // the approver still has to be configured.
  return steps.map((step, index) => (
    <View key={index} style={blockStyles.inset}>
      <View style={blockStyles.row}>
        <Text numberOfLines={2} style={styles.title}>{`${index + 1}. ${step.title}`}</Text>
        <StateBadge {...financeStepTag(step)} />
      </View>
      <Text style={blockStyles.muted}>{`审批人：${step.assigneeName || '待管理员配置'}`}</Text>
    </View>
  ));
}

/** The chain of an invoice request, which its applicant puts together. */
export function FinanceStepsEditor({ people }: { people: readonly NamedOption[] }) {
  const { draft, edit } = useDraftStore();
  // The cards know only their places, so that typing a step's name redraws none of them.
  const places = useDraft(({ steps }) => [...steps.keys()]);
  // Three steps give the places 0, 1 and 2. If the middle one is removed, the places 0 and 2 come
  // back and pick up the first and third step. A new row gets place 3, which has no step yet, so
  // the lookup falls back to newStep(). The steps are looked up in the draft as it is at that
  // moment, which keeps names typed since the last render.
  return (
    <StepsEditor
      rows={places}
      onChange={(kept) => edit({ steps: kept.map((place) => draft().steps[place] ?? newStep()) })}
      newRow={() => places.length}
      most={20}
      addTitle="增加审批节点"
      removeTitle="删除节点"
      heading={(place) => `第 ${place} 个节点`}
      removeLabel={(place) => `删除第 ${place} 个节点`}
    >
      {(index) => <StepFields index={index} people={people} />}
    </StepsEditor>
  );
}

function StepFields({ index, people }: { index: number; people: readonly NamedOption[] }) {
  const { editStep } = useDraftStore();
  // The optional access covers an index that no longer has a step.
  const assigneeId = useDraft(({ steps }) => steps[index]?.assigneeId);
  // An empty string stands for no deadline, so the code below can slice it and pass it on without
  // a check.
  const dueAt = useDraft(({ steps }) => steps[index]?.dueAt ?? '');
  // Used twice: as the earliest day the sheet offers, and as an argument to dueOnDay when a day is
  // confirmed.
  const today = chinaDay(useNow());
  const [dating, setDating] = useState(false);
  // The sheet deals in days, while dueAt can hold more than a day. Its first ten characters are
  // therefore used as the sheet's value, and dueOnDay makes the new deadline from the old one, the
  // picked day and today.
  return (
    <>
      <DraftText
        label="节点名称 *"
        maxLength={100}
        read={({ steps }) => steps[index]?.title}
        write={(store, title) => store.editStep(index, { title })}
      />
      <View>
        <OptionPickRow
          label="审批人"
          required
          kind="staff"
          placeholder={people.length > 0 ? '请选择' : '先选门店'}
          options={idOptions(people)}
          value={assigneeId}
          onChange={(picked) => editStep(index, { assigneeId: picked })}
        />
        <PickRow label="截止时间" required value={dueAt} onPress={() => setDating(true)} />
      </View>
      <MemberDateSheet
        visible={dating}
        title="审批截止日期"
        value={dueAt.slice(0, 10)}
        min={today}
        onConfirm={(day) => editStep(index, { dueAt: dueOnDay(dueAt, day, today) })}
        onClose={() => setDating(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.labelBold, flex: 1 },
});
