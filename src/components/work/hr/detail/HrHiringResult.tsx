/*
 * Handles the closing result of a hiring request: sharing it, submitting it, and reviewing,
 * withdrawing or handing on the review. resultOffers decides from access and row which of these
 * controls show. Submission sends the draft through resultBody, while the review actions send a
 * note kept apart from the one in the record's detail. Both kinds of change pass through send and
 * then the parent's reload, and the export has an action of its own.
 */
import { Text } from 'react-native';

import { Button, textStyles } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { HrStepsEditor } from '@/components/work/approvals/HrStepsEditor';
import {
  blockStyles,
  HrDisclosure,
  HrField,
  hrOptions,
  HrPanel,
  HrPick,
  useWorkflowAction,
} from '@/components/work/kit';
import { DAY_MS } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useKept } from '@/lib/load/useKept';
import { newStepRow } from '@/lib/work/approvals/hrFlow';
import {
  newResultDraft,
  RESULT_FAULT,
  RESULT_TYPES,
  resultBody,
  resultGap,
  resultHeadline,
  resultHistoryEntry,
  resultOffers,
  resultStepLine,
  successors,
  type ResultDraft,
} from '@/lib/work/hr/hiringResult';
import { hiringApi } from '@/lib/work/hr/recordsApi';
import { isRecruiting } from '@/lib/work/hr/rules';
import { hrSectionCan } from '@/lib/work/hr/sections';
import { shareText } from '@/lib/work/hr/shareText';
import type { HiringRequest } from '@/lib/work/hr/types';
import { idOptions } from '@/lib/work/kit/options';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ErrorLines } from '../ErrorLines';
import { DecisionButtons } from './approval';
import { TextLines } from './TextLines';

/**
 * The draft, the note and the successor are independent: submitting needs a draft without a gap,
 * deciding or withdrawing needs a note, and handing on needs a note and a successor.
 */
export function HrHiringResult({ row, reload }: { row: HiringRequest; reload: () => unknown }) {
  const { id, stadiumId, result, approverNames } = row;
  const access = useWorkStore((s) => s.access);
  // The approvers are asked for while the request is recruiting and has a positive stadium id.
  // Otherwise people falls back to an empty list.
  const reviewers = useWorkQuery(hiringApi.approvers, [stadiumId], {
    enabled: isRecruiting(row) && stadiumId > 0,
    cached: true,
  });
  // The starting draft is built by a function and dated by the server's clock, so a wrong device
  // clock does not shift its times.
  const [draft, setDraft] = useKept('result', () => newResultDraft(serverNow()));
  const [note, setNote] = useKept('result note', '');
  const [successor, setSuccessor] = useKept('successor', '');
  const action = useWorkflowAction([draft, note, successor], reload, { saved: '', fallback: RESULT_FAULT });
  // A separate action keeps the export's busy state from disabling the review buttons. Its reload
  // step is empty because sharing changes nothing in the record.
  const sharing = useWorkflowAction([id], () => {}, { saved: '', fallback: '导出失败' });

  const offers = resultOffers(access, row);
  // A gap is a text that says what is still missing. It both disables the submit button and is
  // shown below it as the reason.
  const gap = resultGap(draft, row);
  const people = reviewers.data ?? [];
  const ready = !action.busy && note.trim() !== '';
  // Merges into the draft of this render, so one event should make one edit call: a second call
  // would start from the same old draft and drop the first change.
  const edit = (changes: Partial<ResultDraft>) => setDraft({ ...draft, ...changes });

  // The note is handled after a success alone, so a failed request leaves it in the field for
  // another try.
  const send = (request: () => Promise<unknown>) =>
    action.run(request, () => setNote(unlessChanged(note, '')));

  // The text is fetched first and then shared. Both steps sit inside sharing.run, so a failure of
  // either one reaches the error line.
  const share = () => sharing.run(async () => shareText('招聘复盘', await hiringApi.resultText(id)));

  // The new deadline counts from the server's present time, not from the step's earlier deadline:
  // handed on at 08:00, it is due at 08:00 a day later. It is worked out when the request starts,
  // so a screen left open does not send a stale time.
  function handOn() {
    const dueAt = new Date(serverNow() + DAY_MS).toISOString();
    return hiringApi.reviewResult(id, { action: 'reassign', assigneeId: Number(successor), dueAt, note });
  }

  // The viewer is filtered out of the people offered as reviewers of their own submission. The
  // handing-on part also checks result, because successors reads from it. One error shows at a
  // time: the change's first, then the export's, then that of loading the approvers.
  return (
    <HrPanel title="招聘结果复核">
      {hrSectionCan(access, 'hiring', 'export') && (
        <Button title="分享招聘复盘" variant="outline" disabled={sharing.busy} onPress={share} />
      )}
      {result && (
        <>
          <Text style={textStyles.labelBold}>{resultHeadline(result)}</Text>
          <Text style={blockStyles.body}>{result.summary}</Text>
          <TextLines lines={result.steps.map((step) => resultStepLine(step, approverNames))} />
        </>
      )}
      {offers.submit && (
        <HrDisclosure title="提交招聘结果">
          <HrPick
            label="关闭类型"
            value={draft.type}
            options={hrOptions(RESULT_TYPES)}
            onChange={(type) => edit({ type })}
          />
          <HrField
            multiline
            label="结果总结 / 终止原因"
            value={draft.summary}
            onChange={(summary) => edit({ summary })}
          />
          <HrStepsEditor
            kind="review"
            rows={draft.rows}
            onChange={(rows) => edit({ rows })}
            people={people.filter((person) => person.id !== access?.staffId)}
            newRow={() => newStepRow('下一节点', serverNow())}
          />
          <Button
            title="提交结果复核"
            disabled={action.busy || !!gap}
            onPress={() => send(() => hiringApi.submitResult(id, resultBody(draft)))}
          />
          {!!gap && <Text style={blockStyles.muted}>{gap}</Text>}
        </HrDisclosure>
      )}
      {offers.review && (
        <HrField
          multiline
          label="处理意见"
          placeholder="必填，写好后才能操作"
          value={note}
          onChange={setNote}
        />
      )}
      {offers.decide && (
        <DecisionButtons
          titles={{ reject: '驳回结果', approve: '通过当前复核' }}
          disabled={!ready}
          onDecide={(decision) => send(() => hiringApi.reviewResult(id, { action: decision, note }))}
        />
      )}
      {offers.withdraw && (
        <Button
          title="撤回结果"
          variant="outline"
          disabled={!ready}
          onPress={() => send(() => hiringApi.withdrawResult(id, note))}
        />
      )}
      {offers.reassign && result && (
        <>
          <HrPick
            label="转交当前节点"
            value={successor}
            options={idOptions(successors(result, people))}
            onChange={setSuccessor}
          />
          <Button
            title="转交并顺延一天"
            variant="outline"
            disabled={!ready || !successor}
            onPress={() => send(handOn)}
          />
        </>
      )}
      <EventHistory
        title="历次提交与复核"
        events={row.events.filter((event) => event.hiringResult)}
        line={(event) => resultHistoryEntry(event, approverNames)}
      />
      <ErrorLines errors={[action.error || sharing.error || reviewers.error]} />
    </HrPanel>
  );
}
