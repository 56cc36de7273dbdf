/*
 * Shows the pictures attached to a trial and, when onChange is given, lets staff add more. An
 * upload goes to the plan's schedule, and its url is then appended to the list handed to the
 * parent, which owns it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';
import { AttachedPictures } from '@/components/work/finance/AttachedPictures';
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

/**
 * Adding is blocked while disabled or uploading, without a schedule id, and once the list has
 * reached MAX_TRIAL_ATTACHMENTS. The default id of 0 counts as no schedule. The limit in the
 * caption is written out, so it has to be changed along with the constant.
 */
export function TrialAttachments({
  urls,
  onChange,
  scheduleId = 0,
  disabled,
  onBusy,
}: TrialAttachmentsProps) {
  const { busy, add } = useImageUpload({
    upload: (image) => trialsApi.uploadTrialImage(scheduleId, image.uri, trialImageName(image)),
    onUploaded: (url) => onChange?.([...urls, url]),
    onBusy,
  });
  // Also locks the existing pictures during an upload, because the finished upload builds the new
  // list from urls and the list should stay still until then.
  const locked = disabled || busy;

  return (
    <View style={styles.block}>
      <AttachedPictures urls={urls} onChange={onChange} disabled={locked} />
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
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm, maxWidth: '100%' },
  add: { alignSelf: 'flex-start' },
});
