/*
 * Tells what is missing from a document that was sent back, and lets the person entitled to it
 * supply the rest. The open return found in the document drives everything: without one nothing is
 * shown, and with one its note and files are listed for every reader. The form for text and
 * pictures follows only if the parent permits it; others read that the applicant is still expected
 * to act.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HR_TONES, HrField } from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import { isBlankSupplement, NO_NOTE, sendSupplement } from '@/lib/work/documents/acts';
import { financeFileRef } from '@/lib/work/documents/files';
import { financeOpenReturn } from '@/lib/work/documents/remarks';
import { financeReturnLine } from '@/lib/work/documents/texts';

import { FileChips } from './FileChips';
import { NoteImages } from './NoteImages';
import type { SectionProps } from './section';

/** What a returned document lacks, and for its applicant the way to hand that in. */
export function ReturnedBox({
  document,
  action,
  opener,
  maySupplement,
}: SectionProps & { maySupplement: boolean }) {
  // Called before the early return below, because hooks must run on every render, whether or not a
  // return is open.
  const [draft, setDraft] = useKept('supplement', NO_NOTE);
  const returned = financeOpenReturn(document);
  if (!returned) return null;

  // The index identifies the return event in the references of its files, so it has to come from
  // the same lookup as the event.
  const { event, index } = returned;
  // The button leaves the check for content to isBlankSupplement, which looks at the whole draft,
  // whereas opinions and remarks test their text alone.
  const send = () =>
    action.run(
      () => sendSupplement(document.id, draft),
      () => setDraft(clearSent(draft, NO_NOTE)),
    );

  return (
    <View style={styles.box}>
      <Text style={styles.title}>待补材料</Text>
      <Text style={blockStyles.muted}>{financeReturnLine(event)}</Text>
      <Text style={blockStyles.body}>{`缺什么：${event.note}`}</Text>
      <FileChips files={event.files} refOf={(file) => financeFileRef('e', index, file)} {...opener} />
      {maySupplement ? (
        <>
          <HrField
            multiline
            label="补充说明"
            placeholder="补了什么、改了什么（附件和说明至少填一样）"
            value={draft.note}
            onChange={(note) => setDraft({ ...draft, note })}
          />
          <NoteImages
            value={draft.images}
            disabled={action.busy}
            onChange={(images) => setDraft({ ...draft, images })}
          />
          <Button title="提交补充材料" disabled={action.busy || isBlankSupplement(draft)} onPress={send} />
        </>
      ) : (
        <Text style={blockStyles.muted}>等申请人补材料，补交后回到这个节点继续审批。</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { ...blockStyles.inset, gap: 10, backgroundColor: HR_TONES.orange.fill },
  title: { ...blockStyles.title, color: HR_TONES.orange.ink },
});
