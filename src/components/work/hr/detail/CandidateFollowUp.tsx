/*
 * Records a follow-up on a candidate: a new stage, a kind of entry and the details that belong to
 * that kind. The form is a kept draft, and the choices of stage and kind decide which inputs
 * appear. Saving goes through the shared handling, which also supplies the note, and a success
 * empties what was sent.
 */
import { Button } from '@/components/ui';
import { HrDisclosure, HrField, hrOptions, HrPick } from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import {
  asksTotalScore,
  FOLLOW_UP_KINDS,
  followUpBody,
  newFollowUp,
  newRecruitmentDetails,
  stageOptions,
  type FollowUpDraft,
} from '@/lib/work/hr/followUp';
import { candidateApi } from '@/lib/work/hr/recordsApi';
import { offeredChoice } from '@/lib/work/hr/rules';
import { staffOptions } from '@/lib/work/hr/texts';
import type { HrCandidate } from '@/lib/work/hr/types';

import type { BlockProps } from './handling';
import { HrRecruitmentFields } from './HrRecruitmentFields';

export function CandidateFollowUp({ row, handling, reads }: BlockProps<HrCandidate>) {
  // held is the draft as stored. The inputs and the request use the adjusted copy below, while
  // clearing after a save compares against held.
  const [held, setDraft] = useKept('followUp', newFollowUp);
  const stages = stageOptions(row.stage);
  // A colleague may have moved the candidate on meanwhile.
  const draft = { ...held, stage: offeredChoice(held.stage, stages) };
  // Disabled accounts are left out, both for linking a hired candidate and for choosing an
  // interviewer.
  const staff = staffOptions((reads.people.data ?? []).filter(({ disabled }) => !disabled));

  // Ties an input to one draft key with that key's own type. The update starts from the latest
  // state, so changes made close together do not overwrite one another.
  const field = <Name extends keyof FollowUpDraft>(name: Name) => ({
    value: draft[name],
    onChange: (value: FollowUpDraft[Name]) => setDraft((now) => ({ ...now, [name]: value })),
  });

  const save = () =>
    handling.run(
      () => candidateApi.followUp(row.id, followUpBody(draft, handling.note)),
      // Emptied after a success, so that the same details and cost are not filed again with the next note.
      () =>
        setDraft((now) => {
          // held is the object from the render in which the button was pressed. If the state is
          // still that object, nothing was edited during the request and everything can be reset.
          if (now === held) return newFollowUp();
          // details is an object of its own, so it is cleared separately and laid over the outer
          // result. kind is kept as it stands now, so the visible inputs do not switch under the
          // user.
          const details = clearSent(held.details, newRecruitmentDetails())(now.details);
          // What was typed meanwhile stays in sight.
          return { ...clearSent(held, newFollowUp())(now), kind: now.kind, details };
        }),
    );

  return (
    <HrDisclosure title="跟进候选人" initialOpen>
      <HrPick label="跟进阶段" options={stages} {...field('stage')} />
      {draft.stage === 'hired' && <HrPick label="关联已开通员工" options={staff} {...field('staffId')} />}
      <HrPick label="记录类型" options={hrOptions(FOLLOW_UP_KINDS)} {...field('kind')} />
      {draft.kind !== 'note' && (
        <>
          <HrField label="时间 YYYY-MM-DD HH:mm" {...field('time')} />
          <HrField label="结果" {...field('result')} />
        </>
      )}
      {draft.kind === 'interview' && <HrPick label="面试官" options={staff} {...field('interviewerId')} />}
      {asksTotalScore(draft) && (
        <HrField label="评分 0–100（选填）" keyboardType="number-pad" {...field('score')} />
      )}
      <HrRecruitmentFields kind={draft.kind} {...field('details')} />
      <Button title="保存跟进" disabled={!handling.ready} onPress={save} />
    </HrDisclosure>
  );
}
