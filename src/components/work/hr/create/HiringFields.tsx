/*
 * Lays out the inputs for a hiring request and, for an owner who has chosen a store, a second card
 * that changes the staffing capacity itself. The request's fields write to the shared draft and
 * are sent by the parent. The capacity card saves at once through its own call, using the parent's
 * action, so both share one busy state and one error.
 */
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrField, hrOptions, type WorkflowAction } from '@/components/work/kit';
import { useKept } from '@/lib/load/useKept';
import { capacityBody, capacityLine } from '@/lib/work/hr/creation';
import { HR_ROLES } from '@/lib/work/hr/labels';
import { hiringApi } from '@/lib/work/hr/recordsApi';
import { isOwner } from '@/lib/work/hr/rules';
import { useWorkStore } from '@/lib/workSession/workStore';

import { DraftField, DraftPick, type SectionFieldsProps } from './draftFields';

type HiringFieldsProps = SectionFieldsProps & { action: WorkflowAction };

const PRIORITIES = hrOptions({ normal: '普通', urgent: '紧急' });

/**
 * The props stay whole because the capacity card needs the same set.
 */
export function HiringFields(props: HiringFieldsProps) {
  const { form, scope, choices } = props;
  const owner = useWorkStore((s) => isOwner(s.access));
  // Missing until it has loaded, and the capacity line is left out until then.
  const capacity = choices.capacity.data;
  return (
    <>
      <DraftPick form={form} name="role" label="岗位" options={hrOptions(HR_ROLES)} />
      <DraftField form={form} name="headcount" label="招聘人数" keyboardType="number-pad" />
      <DraftPick form={form} name="priority" label="紧急程度" options={PRIORITIES} />
      <DraftField form={form} name="deadline" label="目标到岗日期 YYYY-MM-DD（选填）" />
      <DraftField form={form} name="duties" label="岗位职责" multiline />
      {capacity && <Text style={blockStyles.muted}>{capacityLine(capacity)}</Text>}
      <DraftField
        form={form}
        name="overCapacityReason"
        label="超编原因（超编时必填，末节点须为企业管理员）"
        multiline
      />
      {owner && !!scope.stadiumId && <CapacityAdjustment {...props} />}
    </>
  );
}

function CapacityAdjustment({ scope, choices, action }: HiringFieldsProps) {
  // The count and its reason are held apart from the draft, so submitting the hiring request does
  // not carry them.
  const [count, setCount] = useKept('capacity', '');
  const [note, setNote] = useKept('capacity note', '');

  // The order matters: a failed save throws before the note is emptied, so the typed reason
  // survives for another try. After a success the empty note disables the button until a new
  // reason is given, and the reload brings the new figure into the capacity line above.
  async function save() {
    await hiringApi.setCapacity(capacityBody(scope, count, note));
    setNote('');
    await choices.capacity.reload();
  }

  return (
    <View style={blockStyles.card}>
      <HrField label="调整岗位编制人数" keyboardType="number-pad" value={count} onChange={setCount} />
      <HrField label="编制调整原因" value={note} onChange={setNote} />
      <Button
        title="保存岗位编制"
        variant="outline"
        disabled={action.busy || !count.trim() || !note.trim()}
        onPress={() => action.run(save, undefined, { fallback: '编制保存失败' })}
      />
    </View>
  );
}
