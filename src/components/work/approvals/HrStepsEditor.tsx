/*
 * Edits the chain of people who approve a request or review its result. It supplies the wording
 * and the three fields of a step, while `StepsEditor` handles the rows. The rows belong to the
 * parent and changes go back through `onChange`.
 */
import { HrField, HrPick, type NamedOption } from '@/components/work/kit';
import type { FlowStepRow } from '@/lib/work/approvals/hrFlow';

import { StepsEditor } from './StepsEditor';

interface HrStepsEditorProps {
  /** The approval of a request, or the review of its result. */
  kind: keyof typeof WORDS;
  rows: readonly FlowStepRow[];
  onChange: (rows: FlowStepRow[]) => void;
  people: readonly NamedOption[];
  newRow: () => FlowStepRow;
}

/**
 * The keys of this table are also the allowed values of `kind`, so a new entry extends the prop's
 * type by itself.
 */
const WORDS = {
  approval: {
    step: '审批节点',
    person: '审批人',
    due: '审批截止日期 YYYY-MM-DD（18:00）',
    add: '增加审批节点',
  },
  review: { step: '复核节点', person: '复核人', due: '截止日期 YYYY-MM-DD（18:00）', add: '增加复核节点' },
};

const MOST_STEPS = 8;

/**
 * `chain` carries `rows`, `onChange` and `newRow` through unchanged. Ids become text for the
 * picker, so id 7 is offered as '7' and stored that way in `assigneeId`. Steps are numbered from
 * 1: index 0 reads 审批节点 1.
 */
export function HrStepsEditor({ kind, people, ...chain }: HrStepsEditorProps) {
  const words = WORDS[kind];
  const options = people.map(({ id, name }) => ({ value: String(id), label: name }));
  return (
    <StepsEditor {...chain} most={MOST_STEPS} addTitle={words.add} removeTitle="移除此节点">
      {(row, change, index) => (
        <>
          <HrField
            label={`${words.step} ${index + 1}`}
            value={row.title}
            onChange={(title) => change({ title })}
          />
          <HrPick
            label={words.person}
            value={row.assigneeId}
            options={options}
            onChange={(assigneeId) => change({ assigneeId })}
          />
          <HrField label={words.due} value={row.dueAt} onChange={(dueAt) => change({ dueAt })} />
        </>
      )}
    </StepsEditor>
  );
}
