import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { alertError, Button, colors, Picture, radius, spacing, textStyles } from '@/components/ui';
import { FileViewer } from '@/components/work/finance/FileViewer';
import { pickMedia } from '@/lib/device/pickMedia';
import { useAction } from '@/lib/load/useAction';
import { uploadTrialImage } from '@/lib/work/trials/api';
import { MAX_TRIAL_ATTACHMENTS, trialImageName } from '@/lib/work/trials/attachments';

interface TrialAttachmentsProps {
  urls: readonly string[];
  /** Without it the pictures can only be looked at. */
  onChange?: (urls: string[]) => void;
  /** The plan to which uploads belong. */
  scheduleId?: number;
  disabled?: boolean;
  onBusy?: (busy: boolean) => void;
}

export function TrialAttachments({ urls, onChange, scheduleId, disabled, onBusy }: TrialAttachmentsProps) {
  const [previewed, setPreviewed] = useState('');
  const { busy, run } = useAction();
  const locked = disabled || busy;

  function add() {
    if (!scheduleId || !onChange) return;
    async function upload(planId: number) {
      const [image] = await pickMedia({ quality: 0.8 });
      if (image) onChange?.([...urls, await uploadTrialImage(planId, image.uri, trialImageName(image))]);
    }
    void run({
      request() {
        onBusy?.(true);
        return upload(scheduleId).finally(() => onBusy?.(false));
      },
      onError: (error) => alertError('图片上传失败', error, '请重试'),
    });
  }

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
            disabled={locked || urls.length >= MAX_TRIAL_ATTACHMENTS}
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
