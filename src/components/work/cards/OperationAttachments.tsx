/*
 * Shows the pictures attached to a card operation and, when `onChange` is given, a button to add
 * more. The parent owns the list of addresses. A picked image is uploaded under a name made from
 * `NAMING`, and the address that comes back is appended in a new array handed to `onChange`.
 */
import { StyleSheet, View } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { AttachedPictures } from '@/components/work/finance/AttachedPictures';
import { ATTACHMENT_MAX_MB, Hint } from '@/components/work/kit';
import { uploadWorkImage } from '@/lib/upload/workApi';
import { attachmentFileName } from '@/lib/work/kit/attachments';
import { useImageUpload } from '@/lib/work/kit/useImageUpload';

/**
 * The button goes off once this many are held: with 9 one more can be added, with 10 none.
 */
const MOST = 10;
const NAMING = { stem: 'operation', each: '单个附件' };

interface OperationAttachmentsProps {
  urls: readonly string[];
  /** Without it the pictures can only be looked at. */
  onChange?: (urls: string[]) => void;
  /**
   * Adding stays disabled until there is a card.
   */
  cardId?: number;
  disabled?: boolean;
  /** Tells when an upload starts and ends, so that the form can hold back its submit button. */
  onBusy?: (busy: boolean) => void;
}

/** The evidence that goes with a card operation. */
export function OperationAttachments({
  urls,
  onChange,
  cardId,
  disabled,
  onBusy,
}: OperationAttachmentsProps) {
  const { busy, add } = useImageUpload({
    upload: (image) => uploadWorkImage(image.uri, attachmentFileName(image, ATTACHMENT_MAX_MB, NAMING)),
    onUploaded: (url) => onChange?.([...urls, url]),
    onBusy,
  });
  // An upload locks the pictures too. The new list is built from `urls`, so a picture removed in
  // the meantime could come back with it.
  const locked = busy || disabled;

  return (
    <View style={styles.list}>
      <AttachedPictures urls={urls} onChange={onChange} disabled={locked} />
      {onChange && (
        <>
          <Button
            title={busy ? '上传中…' : '添加申请附件'}
            icon="image-outline"
            variant="outline"
            size="sm"
            disabled={locked || !cardId || urls.length >= MOST}
            onPress={add}
            style={styles.add}
          />
          <Hint>{`支持 PNG、JPEG、WebP，单个不超过 ${ATTACHMENT_MAX_MB}MB，最多 ${MOST} 个。`}</Hint>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  add: { alignSelf: 'flex-start' },
});
