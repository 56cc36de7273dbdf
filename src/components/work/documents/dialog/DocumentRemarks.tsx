/*
 * Lists the remarks made on a document and, for those allowed, adds a form to write another. A
 * remark is drafted as one object with text, mentioned people and pictures, and is sent through
 * the dialog's shared action, so it cannot be submitted while another request is running. Reading
 * needs no permission here; only the form depends on one.
 */
import { Text, View } from 'react-native';

import { Button, Chip } from '@/components/ui';
import { blockStyles, FilterRow, HrField, HrPanel } from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import { NO_REMARK, sendRemark, withMentionToggled } from '@/lib/work/documents/acts';
import { financeFileRef } from '@/lib/work/documents/files';
import { financeParticipants, financeRemarks } from '@/lib/work/documents/remarks';
import { financeShortTime } from '@/lib/work/documents/texts';

import { documentStyles } from '../documentStyles';
import { FileChips } from './FileChips';
import { NoteImages } from './NoteImages';
import type { SectionProps } from './section';

interface DocumentRemarksProps extends SectionProps {
  /**
   * When this is undefined no participant matches it, so nobody is left out of the people to
   * mention.
   */
  staffId?: number;
  mayRemark: boolean;
}

export function DocumentRemarks(props: DocumentRemarksProps) {
  const { document, opener, mayRemark } = props;
  // Each remark brings its own index, which also goes into its file references. Use that one and
  // not the place in this list, as the two need not agree.
  const remarks = financeRemarks(document);
  return (
    <HrPanel title={`备注 (${remarks.length})`}>
      {remarks.map(({ index, event }) => (
        <View key={index} style={blockStyles.inset}>
          <View style={blockStyles.row}>
            <Text style={documentStyles.name}>{event.actorName || '员工'}</Text>
            <Text style={blockStyles.muted}>{financeShortTime(event.at)}</Text>
          </View>
          <Text style={blockStyles.body}>{event.note}</Text>
          <FileChips files={event.files} refOf={(file) => financeFileRef('e', index, file)} {...opener} />
        </View>
      ))}
      {mayRemark && <RemarkForm {...props} />}
    </HrPanel>
  );
}

function RemarkForm({ document, action, staffId }: DocumentRemarksProps) {
  // Mentions are stored as ids, and a chip's selected state is read back from them, so the chips
  // hold no state of their own.
  const [draft, setDraft] = useKept('remark', NO_REMARK);
  // Leaves out the reader, who needs no reminder of their own remark: with participants 3, 7 and 9
  // and staff id 7, chips appear for 3 and 9.
  const others = financeParticipants(document).filter(({ id }) => id !== staffId);
  // The people on offer are sent along with the draft, so the request works from the same list the
  // chips showed. The button demands text as well; pictures or mentions alone are not enough.
  const send = () =>
    action.run(
      () => sendRemark(document.id, draft, others),
      () => setDraft(clearSent(draft, NO_REMARK)),
    );

  return (
    <>
      <HrField
        multiline
        label="添加备注"
        placeholder="补充说明、回传附件；可 @ 申请人、审批人、抄送人"
        value={draft.note}
        onChange={(note) => setDraft({ ...draft, note })}
      />
      <Text style={blockStyles.muted}>@ 提醒谁（选填）</Text>
      <FilterRow>
        {others.map((person) => (
          <Chip
            key={person.id}
            checkbox
            size="sm"
            label={person.name}
            selected={draft.mentioned.includes(person.id)}
            onPress={() => setDraft(withMentionToggled(draft, person))}
          />
        ))}
      </FilterRow>
      <NoteImages
        value={draft.images}
        disabled={action.busy}
        onChange={(images) => setDraft({ ...draft, images })}
      />
      <Button
        variant="outline"
        title="添加备注"
        disabled={action.busy || !draft.note.trim()}
        onPress={send}
      />
    </>
  );
}
