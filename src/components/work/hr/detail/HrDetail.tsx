/*
 * Loads one HR record and lays out its header, approval steps, the blocks that fit its section,
 * and its log. useHrRecord supplies the reads, and the action blocks receive them with a single
 * handling object, so those blocks share one note and one busy state. Their requests go through
 * handling.run to useWorkflowAction, which is given reload to refresh the record afterwards. The
 * outcome comes back as action.message or action.error and also sets the scroll position.
 */
import { useEffect, type RefObject } from 'react';
import { StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { Button, colors, textStyles } from '@/components/ui';
import { blockStyles, HrField, useWorkflowAction } from '@/components/work/kit';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useKept } from '@/lib/load/useKept';
import { takesNote } from '@/lib/work/hr/rules';
import { hrSectionCan, type HrSection } from '@/lib/work/hr/sections';
import { headerLine, staffNames } from '@/lib/work/hr/texts';
import { useHrRecord } from '@/lib/work/hr/useHrRecord';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ErrorLines } from '../ErrorLines';
import { sheetStyles } from '../sheetStyles';
import { ApprovalProgress } from './approval';
import { Attachments } from './Attachments';
import { CandidateFollowUp } from './CandidateFollowUp';
import { CandidateProfile } from './CandidateProfile';
import { CaseActions } from './CaseActions';
import type { Handling } from './handling';
import { HiringActions } from './HiringActions';
import { HrHiringResult } from './HrHiringResult';
import { ItemBlock } from './ItemBlock';
import { CandidateLines, CaseProgress, HiringOverview } from './overviews';
import { RecordLog } from './RecordLog';

interface HrDetailProps {
  section: HrSection;
  id: number;
  /**
   * Called at the start of each reload, before the record's own reads are asked again.
   */
  onSaved: () => void;
  /** What it scrolls in. */
  body: RefObject<ScrollViewInstance | null>;
}

export function HrDetail({ section, id, onSaved, body }: HrDetailProps) {
  const access = useWorkStore((s) => s.access);
  const reads = useHrRecord(section, id);
  const { detail, people, proofs, files, movements } = reads;
  const [note, setNote] = useKept('note', '');

  // The staff list in people is not read again, as a change to the record does not go through it.
  // The returned promise settles on the four reads together, so a caller can wait for fresh data.
  function reload() {
    onSaved();
    return Promise.all([detail, proofs, files, movements].map((read) => read.reload()));
  }

  const action = useWorkflowAction([section, id, note], reload, {
    saved: '已保存，办理结果已更新',
    fallback: '操作失败',
  });
  // The note is trimmed for the check alone: '  ' leaves ready false, while a real note is passed
  // on as typed.
  const handling: Handling = {
    note,
    busy: action.busy,
    ready: !action.busy && note.trim() !== '',
    reload,
    // On success the note is dealt with first and the block's own after step runs next, so a block
    // can reset its draft there.
    run: (request, after) =>
      action.run(request, () => {
        // note is the text from the render whose button was pressed, which may be older than what
        // the field holds by now. unlessChanged gets it for that comparison.
        setNote(unlessChanged(note, ''));
        after?.();
      }),
  };

  // A success is shown at the top and an error at the bottom, both often out of sight of the pressed button.
  useEffect(() => {
    // Clearing either text triggers neither scroll. Should both be set, the scroll to the top is
    // requested last.
    if (action.error) body.current?.scrollToEnd();
    if (action.message) body.current?.scrollTo({ y: 0 });
  }, [action.error, action.message, body]);

  const row = detail.data;
  // This return has to stay below the hooks, since React needs the same hooks in each render.
  // Without a row the text is the loading line, then the read's error, then the plain not-found
  // line.
  if (!row) {
    return (
      <View style={sheetStyles.stack}>
        <Text style={blockStyles.muted}>{detail.loading ? '正在加载…' : detail.error || '记录不存在'}</Text>
        <Button
          title="重试"
          variant="outline"
          size="sm"
          style={sheetStyles.start}
          onPress={() => detail.reload()}
        />
      </View>
    );
  }

  // An empty staff list stands in until people has loaded, so the record need not wait for it.
  const nameOf = staffNames(row, people.data ?? []);
  // row is left out because each block takes its own row type, which the checks on row.section
  // below narrow.
  const block = { handling, reads, nameOf };
  return (
    <View style={sheetStyles.stack}>
      {!!action.message && (
        <Text selectable aria-live="polite" style={styles.saved}>
          {action.message}
        </Text>
      )}
      <Text style={styles.header}>{headerLine(row, nameOf)}</Text>
      {row.section === 'hiring' && <HiringOverview row={row} nameOf={nameOf} />}
      {row.section === 'candidates' && <CandidateLines row={row} />}
      {row.section === 'cases' && <CaseProgress row={row} nameOf={nameOf} />}
      {row.steps.length > 0 && <ApprovalProgress steps={row.steps} nameOf={nameOf} />}
      {takesNote(access, row) && (
        <HrField
          multiline
          label="处理意见 / 凭证说明"
          placeholder="必填，写好后才能操作"
          value={note}
          onChange={setNote}
        />
      )}
      {row.section === 'hiring' && (
        <>
          <HiringActions row={row} {...block} />
          <HrHiringResult row={row} reload={reload} />
        </>
      )}
      {row.section === 'candidates' && hrSectionCan(access, section, 'edit') && (
        <CandidateFollowUp row={row} {...block} />
      )}
      {row.section === 'cases' && <CaseActions row={row} {...block} />}
      {row.section === 'items' && <ItemBlock row={row} {...block} />}
      {(section === 'candidates' || section === 'cases') && (
        <Attachments row={row} files={files.data ?? []} action={action} />
      )}
      <RecordLog events={row.events} nameOf={nameOf} />
      {row.section === 'candidates' && (
        <CandidateProfile
          row={row}
          editable={hrSectionCan(access, section, 'edit')}
          exportable={hrSectionCan(access, section, 'export')}
          reload={reload}
        />
      )}
      <ErrorLines errors={[action, ...Object.values(reads)].map(({ error }) => error)} />
    </View>
  );
}

const styles = StyleSheet.create({
  saved: { ...textStyles.label, color: colors.teal },
  header: { ...textStyles.title, fontSize: 16 },
});
