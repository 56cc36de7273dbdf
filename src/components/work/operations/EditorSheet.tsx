/*
 * The frame shared by record editors: a centred sheet with the form as its body, an error and save
 * button in the footer, and the change history at the end. Saving goes through the editor passed
 * in, which supplies the error and the saving flag, while the caller supplies the request. The
 * sheet is always visible while mounted, so the parent opens and closes it by rendering it or not.
 */
import { useRef, type ReactNode } from 'react';
import { StyleSheet, View, type ScrollViewInstance } from 'react-native';

import { Button, ErrorLine, Sheet, spacing } from '@/components/ui';
import type { OperationsOptions } from '@/lib/work/operations/types';
import type { RecordEditor } from '@/lib/work/operations/useRecordEditor';

export interface EditorProps {
  options: OperationsOptions;
  canEdit: boolean;
  onClose: () => void;
  /** Reads the records behind it anew. */
  reload: () => unknown;
}

interface EditorSheetProps {
  title: string;
  editor: RecordEditor;
  /** Absent for a viewer. */
  save?: { title: string; request: () => Promise<unknown> };
  maxHeightRatio?: number;
  onClose: () => void;
  /** Shown last, and scrolled into view when it arrives. */
  history: ReactNode;
  children: ReactNode;
}

export function EditorSheet({
  title,
  editor,
  save,
  maxHeightRatio,
  onClose,
  history,
  children,
}: EditorSheetProps) {
  // The footer is passed on only if there is a save button or an error to show, so a viewer
  // without errors gets none.
  const { error, saving } = editor;
  // Gives the history block access to the scrolling body. The block scrolls to its own top edge
  // once laid out, because its position is not known earlier. It is keyed by the history's title,
  // so a history with another title mounts a new block, whose layout event scrolls again.
  const body = useRef<ScrollViewInstance>(null);

  // The form is longer than the sheet, so its error is shown beside the button, where it is visible.
  const footer = (
    <View style={styles.footer}>
      <ErrorLine text={error} />
      {save && (
        <Button fullWidth title={save.title} loading={saving} onPress={() => editor.save(save.request)} />
      )}
    </View>
  );

  return (
    <Sheet
      visible
      placement="center"
      title={title}
      maxHeightRatio={maxHeightRatio}
      footer={save || error ? footer : undefined}
      bodyRef={body}
      sending={saving}
      onClose={onClose}
    >
      <View style={styles.body}>{children}</View>
      {!!history && (
        <View
          key={editor.history?.title}
          style={styles.history}
          onLayout={({ nativeEvent }) => body.current?.scrollTo({ y: nativeEvent.layout.y })}
        >
          {history}
        </View>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  history: { gap: spacing.md, paddingTop: spacing.lg },
  footer: { gap: spacing.sm },
});
