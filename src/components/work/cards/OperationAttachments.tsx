import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Button, Picture, radius, spacing } from '@/components/ui';
import { FileViewer } from '@/components/work/finance/FileViewer';
import { ATTACHMENT_MAX_MB, Hint } from '@/components/work/kit';
import { uploadWorkImage } from '@/lib/upload/workApi';
import { attachmentFileName } from '@/lib/work/kit/attachments';
import { useImageUpload } from '@/lib/work/kit/useImageUpload';

const MOST = 10;
const NAMING = { stem: 'operation', each: '单个附件' };

interface OperationAttachmentsProps {
  urls: readonly string[];
  /** Without it the pictures can only be looked at. */
  onChange?: (urls: string[]) => void;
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
  const [previewed, setPreviewed] = useState<{ name: string; url: string } | null>(null);
  const { busy, add } = useImageUpload({
    upload: (image) => uploadWorkImage(image.uri, attachmentFileName(image, ATTACHMENT_MAX_MB, NAMING)),
    onUploaded: (url) => onChange?.([...urls, url]),
    onBusy,
  });
  const locked = busy || disabled;

  return (
    <View style={styles.list}>
      {urls.map((url, index) => (
        <View key={`${index}:${url}`} style={styles.row}>
          <Pressable
            role="button"
            aria-label={`查看附件 ${index + 1}`}
            onPress={() => setPreviewed({ name: `附件 ${index + 1}`, url })}
          >
            <Picture uri={url} alt="" style={styles.thumbnail} />
          </Pressable>
          {onChange && (
            <Button
              title="移除"
              variant="outline"
              size="sm"
              disabled={locked}
              onPress={() => onChange(urls.filter((_, other) => other !== index))}
            />
          )}
        </View>
      ))}
      {onChange && (
        <>
          <View style={styles.row}>
            <Button
              title={busy ? '上传中…' : '添加申请附件'}
              icon="image-outline"
              variant="outline"
              size="sm"
              disabled={locked || !cardId || urls.length >= MOST}
              onPress={add}
            />
          </View>
          <Hint>{`支持 PNG、JPEG、WebP，单个不超过 ${ATTACHMENT_MAX_MB}MB，最多 ${MOST} 个。`}</Hint>
        </>
      )}
      {previewed && (
        <FileViewer dark isImage file={previewed} closeTitle="关闭预览" onClose={() => setPreviewed(null)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  thumbnail: { width: 64, height: 64, borderRadius: radius.sm },
});
