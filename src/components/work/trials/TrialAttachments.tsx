import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Picture, radius, spacing, textStyles } from '@/components/ui';
import { FileViewer } from '@/components/work/finance/FileViewer';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { useImageUpload } from '@/lib/work/kit/useImageUpload';
import { MAX_TRIAL_ATTACHMENTS, trialImageName } from '@/lib/work/trials/attachments';

interface TrialAttachmentsProps {
  urls: readonly string[];
  /** Without it the pictures can only be looked at. */
  onChange?: (urls: string[]) => void;
  /** The plan to which uploads belong. None are taken before it is known. */
  scheduleId?: number;
  disabled?: boolean;
  onBusy?: (busy: boolean) => void;
}

export function TrialAttachments({
  urls,
  onChange,
  scheduleId = 0,
  disabled,
  onBusy,
}: TrialAttachmentsProps) {
  const [previewed, setPreviewed] = useState('');
  const { busy, add } = useImageUpload({
    upload: (image) => trialsApi.uploadTrialImage(scheduleId, image.uri, trialImageName(image)),
    onUploaded: (url) => onChange?.([...urls, url]),
    onBusy,
  });
  const locked = disabled || busy;

  return (
    <View style={styles.block}>
      {urls.length > 0 && (
        <View style={styles.row}>
          {urls.map((url, index) => (
            <View key={`${index}:${url.slice(-40)}`} style={styles.item}>
              <Pressable role="button" aria-label={`查看附件 ${index + 1}`} onPress={() => setPreviewed(url)}>
                <Picture uri={url} style={styles.thumbnail} />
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
        </View>
      )}
      {onChange && (
        <>
          <Button
            title={busy ? '上传中…' : '添加券图附件'}
            icon="add"
            variant="outline"
            size="sm"
            disabled={locked || !scheduleId || urls.length >= MAX_TRIAL_ATTACHMENTS}
            onPress={add}
            style={styles.add}
          />
          <Text style={textStyles.captionFaint}>最多10张，每张不超过5MB。附件不代表已核销或已收款。</Text>
        </>
      )}
      {!!previewed && (
        <FileViewer
          dark
          isImage
          file={{ name: '附件预览', url: previewed }}
          closeTitle="关闭预览"
          onClose={() => setPreviewed('')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm, maxWidth: '100%' },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  item: { gap: spacing.xs },
  thumbnail: { width: 72, height: 72, borderRadius: radius.sm, backgroundColor: colors.surfaceAlt },
  add: { alignSelf: 'flex-start' },
});
