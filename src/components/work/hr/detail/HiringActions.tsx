/*
 * Draws the buttons and fields that move a hiring request on. hiringOffers turns the viewer's
 * access and the row into flags, and the flags decide which parts appear. A press wraps one
 * hiringApi call in a closure and gives it to handling.run, which the parent supplies together
 * with the shared note. The approval step differs: it gets handling.reload and is not routed
 * through run here.
 */
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrField, HrPick } from '@/components/work/kit';
import { useKept } from '@/lib/load/useKept';
import { dueIso } from '@/lib/work/approvals/hrFlow';
import { hiringApi } from '@/lib/work/hr/recordsApi';
import { hiringOffers } from '@/lib/work/hr/rules';
import { assignmentLine } from '@/lib/work/hr/texts';
import type { HiringRequest } from '@/lib/work/hr/types';
import { idOptions } from '@/lib/work/kit/options';
import { useWorkStore } from '@/lib/workSession/workStore';

import { DecisionButtons, MyStep } from './approval';
import type { BlockProps } from './handling';

export function HiringActions({ row, handling, reads, nameOf }: BlockProps<HiringRequest>) {
  const access = useWorkStore((s) => s.access);
  // Both values are kept as text, and an empty string means nothing has been chosen.
  const [person, setPerson] = useKept('recruiter', '');
  const [dueDay, setDueDay] = useKept('due', '');

  const offers = hiringOffers(access, row);
  const { id } = row;
  const { note, ready, run } = handling;
  // Number('') would be 0, so the assignment buttons stay disabled until person is filled; '12'
  // goes out as 12. A null from dueIso becomes undefined, so no deadline is sent along.
  const assign = () =>
    hiringApi.assign(id, { recruiterId: Number(person), note, dueAt: dueIso(dueDay) ?? undefined });

  // Buttons whose request carries the note wait for ready. Accepting sends just the id, so it
  // waits for busy to end and needs no note. The picked person serves both assignments, while the
  // due day goes with the recruiter's alone.
  return (
    <>
      {offers.decide && (
        <DecisionButtons
          disabled={!ready}
          onDecide={(action) => run(() => hiringApi.review(id, action, note))}
        />
      )}
      {offers.withdraw && (
        <Button
          title="撤回本人申请"
          variant="outline"
          disabled={!ready}
          onPress={() => run(() => hiringApi.withdraw(id, note))}
        />
      )}
      {offers.myStep && (
        <MyStep kind="hiring" id={id} decidesAbove={offers.decide} reload={handling.reload} />
      )}
      {(offers.assignLead || offers.assignRecruiter) && (
        <View style={blockStyles.card}>
          <Text style={blockStyles.muted}>{assignmentLine(row, nameOf)}</Text>
          <HrPick
            label="派工接手人"
            value={person}
            options={idOptions(reads.recruiters.data)}
            onChange={setPerson}
          />
          {offers.assignLead && (
            <Button
              title="指定招聘负责人"
              disabled={!ready || !person}
              onPress={() => run(() => hiringApi.assignLead(id, Number(person), note))}
            />
          )}
          {offers.assignRecruiter && (
            <>
              <HrField label="完成期限 YYYY-MM-DD（选填）" value={dueDay} onChange={setDueDay} />
              <Button title="分配执行专员并通知" disabled={!ready || !person} onPress={() => run(assign)} />
              <Text style={blockStyles.muted}>分配后会抄送人事部；给同一位专员重新填期限即调整期限。</Text>
            </>
          )}
          {offers.terminate && (
            <Button
              title="终止招聘"
              variant="outline"
              disabled={!ready}
              onPress={() => run(() => hiringApi.terminate(id, note))}
            />
          )}
        </View>
      )}
      {offers.accept && (
        <Button
          title="接收招聘任务"
          disabled={handling.busy}
          onPress={() => run(() => hiringApi.accept(id))}
        />
      )}
    </>
  );
}
