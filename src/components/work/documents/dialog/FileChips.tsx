/*
 * Shows a document's files as pressable chips, pictures as small thumbnails and the rest as cards
 * with type, name and size. A caller supplies the files along with a function that turns each into
 * its reference, which lets steps, remarks and timeline entries share the chips despite their
 * different file shapes. That reference identifies the file for both the thumbnail request and the
 * opener.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Picture, radius, spacing, textStyles } from '@/components/ui';
import { blockStyles, FilterRow, HrBadge } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import type { FinanceFileMeta } from '@/lib/work/approvals/steps';
import { financeFileIsImage, financeFileSize, financeFileTag } from '@/lib/work/documents/files';
import * as documentsApi from '@/lib/work/facades/documentsApi';

/** How the files of one document are opened. */
export interface FileOpener {
  documentId: number;
  disabled: boolean;
  onOpen: (ref: string, name: string) => void;
}

type ShownFile = Pick<FinanceFileMeta, 'name' | 'size'>;

interface FileChipsProps<File> extends FileOpener {
  /**
   * Missing and empty lists are treated alike: nothing is rendered, not even an empty row.
   */
  files?: readonly File[];
  /**
   * Must give different results for the files of one list, since the reference is also the React
   * key.
   */
  refOf: (file: File) => string;
}

export function FileChips<File extends ShownFile>({ files, refOf, ...opener }: FileChipsProps<File>) {
  if (!files?.length) return null;
  return (
    <FilterRow>
      {files.map((file) => (
        <FileChip key={refOf(file)} file={file} fileRef={refOf(file)} {...opener} />
      ))}
    </FilterRow>
  );
}

function FileChip({
  file,
  fileRef,
  documentId,
  disabled,
  onOpen,
}: FileOpener & { file: ShownFile; fileRef: string }) {
  const { name, size } = file;
  // Judged from the name alone. It also switches the thumbnail request on, so other files are not
  // fetched until someone presses them.
  const isImage = financeFileIsImage(name);
  // Without a thumbnail the file is shown as a word. Pressing it loads the file again, and shows the error.
  const { data: uri } = useLoad(() => documentsApi.documentFile(documentId, fileRef), [documentId, fileRef], {
    enabled: isImage,
    reloadOnFocus: false,
  });
  // There is no address while the picture loads or after it has failed, and both cases show the
  // word instead. The chip stays pressable either way unless the opener is disabled.
  const thumbnail = uri ? (
    <Picture uri={uri} cachePolicy="memory" style={styles.picture} />
  ) : (
    <Text style={blockStyles.muted}>图片</Text>
  );

  return (
    <Pressable
      role="button"
      aria-label={`查看${name}`}
      disabled={disabled}
      onPress={() => onOpen(fileRef, name)}
      style={[styles.chip, isImage ? styles.tile : styles.card]}
    >
      {isImage ? (
        thumbnail
      ) : (
        <>
          <View>
            <HrBadge tone="blue">{financeFileTag(name)}</HrBadge>
          </View>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={blockStyles.muted}>{financeFileSize(size)}</Text>
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.sm,
    backgroundColor: colors.surface,
  },
  tile: { width: 56, height: 56, justifyContent: 'center' },
  picture: { width: '100%', height: '100%' },
  card: { flexDirection: 'row', gap: spacing.sm, maxWidth: '100%', padding: spacing.sm },
  name: { ...textStyles.detail, flexShrink: 1 },
});
