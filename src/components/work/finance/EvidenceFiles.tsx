/*
 * Lists evidence files and, when onChange is given, lets the user add images from the library and
 * remove entries. The parent owns the list, and each change goes up as a new array. Adding runs
 * through useAction, which supplies the busy state that locks the buttons. Pressing a row opens
 * FileViewer, from where a secure link can be opened through useFileLink. Failures of picking and
 * of opening share one error line.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { ATTACHMENT_IMAGE_QUALITY, attachmentHint, blockStyles, HrFeedback } from '@/components/work/kit';
import { pickMedia } from '@/lib/device/pickMedia';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { evidenceOf, isInlineImage, isSecureLink, type EvidenceFile } from '@/lib/work/finance/evidence';

import { FileRow } from './FileRow';
import { FileViewer } from './FileViewer';
import { useFileLink } from './useFileLink';

interface EvidenceFilesProps {
  value: readonly EvidenceFile[];
  /** Without it the list is read-only. */
  onChange?: (files: EvidenceFile[]) => void;
  disabled?: boolean;
  /**
   * Limits adding only: at 5 of 5 files the add button disappears, and removing one brings it
   * back. A longer list passed in is still shown whole.
   */
  max?: number;
  /**
   * Changes the hint text and nothing else; an empty list is not refused here.
   */
  required?: boolean;
}

const THUMBNAIL = { width: 52, height: 60 };

/** Vouchers and receipts. Added images stay inline in the records, and travel in the owner's request. */
export function EvidenceFiles({ value, onChange, disabled = false, max = 5, required }: EvidenceFilesProps) {
  // The file itself is kept, so the viewer does not depend on the file's place in the list.
  const [viewed, setViewed] = useState<EvidenceFile | null>(null);
  const { open, error, setError } = useFileLink();
  const reading = useAction();
  // Adding and removing both wait while an image is being read.
  const locked = disabled || reading.busy;
  // The form goes on changing while the library is open.
  const append = useLatest((file: EvidenceFile) => onChange?.([...value, file]));

  const add = () =>
    reading.run({
      async request() {
        // The message may come from an earlier pick or from a link that failed to open, so it is
        // cleared before the new attempt.
        setError('');
        const [image] = await pickMedia({ quality: ATTACHMENT_IMAGE_QUALITY, base64: true });
        // A pick that yields no image leaves the list as it is. Otherwise append adds to the list
        // as it stands now, not as it stood when the button was pressed.
        if (image) append(evidenceOf(image, value));
      },
      onError: (failure) => setError(errorText(failure, '选择图片失败')),
    });

  // Read-only and empty means nothing to draw. This return has to stay below the hooks, which must
  // run in the same order on every render.
  if (value.length === 0 && !onChange) return null;
  return (
    <View style={styles.list}>
      {value.map((file, index) => (
        <View key={index}>
          <FileRow
            file={file}
            thumbnail={isInlineImage(file) ? THUMBNAIL : undefined}
            actionText="查看 ›"
            onPress={() => setViewed(file)}
          />
          {onChange && (
            <Button
              variant="ghost"
              size="sm"
              title="移除"
              disabled={locked}
              onPress={() => onChange(value.filter((_, other) => other !== index))}
              style={styles.remove}
            />
          )}
        </View>
      ))}
      {onChange && value.length < max && (
        <Button
          variant="outline"
          icon="image-outline"
          title={reading.busy ? '读取图片…' : '添加凭证图片'}
          disabled={locked}
          onPress={add}
        />
      )}
      {onChange && (
        <Text style={blockStyles.muted}>
          {`${required ? '必填，' : ''}${attachmentHint({ max, pdfOnWeb: true })}`}
        </Text>
      )}
      <HrFeedback error={error} />
      {viewed && (
        <FileViewer
          file={viewed}
          isImage={isInlineImage(viewed)}
          closeTitle="关闭凭证"
          onClose={() => setViewed(null)}
        >
          {!isInlineImage(viewed) && <Text style={blockStyles.body}>此文件请在网页端查看原件后办理。</Text>}
          {isSecureLink(viewed) && (
            <Button variant="outline" title="打开原件链接" onPress={() => open(viewed)} />
          )}
        </FileViewer>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  remove: { alignSelf: 'flex-end' },
});
