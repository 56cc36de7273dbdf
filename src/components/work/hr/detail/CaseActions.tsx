/*
 * Offers the steps a user may take on a personnel case: decide, pass on, finish tasks, put into
 * effect, archive or withdraw. The rules work out what is on offer from the user's access and the
 * case, and this code draws just that. Every change goes through the shared handling or, for
 * passing on, through a separate step block that gets the same reload. The note typed in the
 * handling goes along with each call to caseApi.
 */
import { View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrPick } from '@/components/work/kit';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useKept } from '@/lib/load/useKept';
import { caseApi } from '@/lib/work/hr/recordsApi';
import { caseOffers, offeredChoice } from '@/lib/work/hr/rules';
import type { CaseTask, HrCase } from '@/lib/work/hr/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { DecisionButtons, MyStep } from './approval';
import type { BlockProps } from './handling';

export function CaseActions(props: BlockProps<HrCase>) {
  const { row, handling } = props;
  const { note, ready, run } = handling;
  const access = useWorkStore((s) => s.access);
  const offers = caseOffers(access, row);

  // Sends the note as it stands in the current render.
  const act = (action: 'approve' | 'reject' | 'apply' | 'complete' | 'withdraw') =>
    run(() => caseApi.act(row.id, { action, note }));

  // The button that puts the case into effect goes away once appliedAt is set. Archiving stays
  // visible but disabled until the rules report the case as complete.
  return (
    <>
      {offers.decide && <DecisionButtons disabled={!ready} onDecide={act} />}
      {offers.passOn && (
        <MyStep kind="case" id={row.id} decidesAbove={offers.decide} reload={handling.reload} />
      )}
      {offers.execute && (
        <>
          {offers.tasks.length > 0 && <TaskForm {...props} tasks={offers.tasks} />}
          {!row.appliedAt && <Button title="执行生效" disabled={!ready} onPress={() => act('apply')} />}
          <Button title="办结归档" disabled={!ready || !offers.complete} onPress={() => act('complete')} />
        </>
      )}
      {offers.withdraw && (
        <Button title="撤回流程" variant="outline" disabled={!ready} onPress={() => act('withdraw')} />
      )}
    </>
  );
}

function TaskForm({ row, handling, reads, tasks }: BlockProps<HrCase> & { tasks: CaseTask[] }) {
  // Held choices may outlast the options they came from, so both are checked against the current
  // lists before use.
  const [heldTask, setTask] = useKept('task', '');
  const [heldProof, setProof] = useKept('proof', '');

  const taskOptions = tasks.map(({ key, title }) => ({ value: key, label: title }));
  const taskKey = offeredChoice(heldTask, taskOptions);
  // Only proofs for the selected task are offered. The picker needs a single text, so type and id
  // are joined, for instance 'contract' and 4 as 'contract:4', while source keeps the pair for the
  // request.
  const proofs = (reads.proofs.data ?? [])
    .filter((proof) => proof.taskKey === taskKey)
    .map(({ source: { type, id, label } }) => ({ value: `${type}:${id}`, label, source: { type, id } }));
  // After a change of task, a proof held for the previous one is not found here. The picker then
  // shows the empty choice and no evidenceSource is sent.
  const proof = proofs.find(({ value }) => value === heldProof);

  const complete = () =>
    caseApi.act(row.id, { action: 'task', note: handling.note, taskKey, evidenceSource: proof?.source });

  // A success resets the proof that was used, unless another was picked during the request.
  return (
    <View style={blockStyles.card}>
      <HrPick label="办理任务" value={taskKey} options={taskOptions} onChange={setTask} />
      <HrPick
        label="关联凭证（可选）"
        value={proof?.value ?? ''}
        options={[{ value: '', label: '使用处理意见作为凭证说明' }, ...proofs]}
        onChange={setProof}
      />
      <Button
        title="完成所选任务"
        disabled={!handling.ready || !taskKey}
        onPress={() => handling.run(complete, () => setProof(unlessChanged(heldProof, '')))}
      />
    </View>
  );
}
