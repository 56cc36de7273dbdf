import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, Picture, radius, RemoveBadge, spacing, textStyles } from '@/components/ui';
import { uploadWorkImage } from '@/lib/upload/workApi';
import { attachmentFileName } from '@/lib/work/kit/attachments';
import { useImageUpload } from '@/lib/work/kit/useImageUpload';

interface ImageAttachmentsProps {
  urls: readonly string[];
  onChange: (urls: string[]) => void;
  max?: number;
  maxMb?: number;
  disabled?: boolean;
  /** Tells when an add starts and ends, so that the form can hold back its submit button. */
  onBusy?: (busy: boolean) => void;
}

/** Pictures of a form. Each is uploaded as soon as it is picked; the form holds the links. */
export function ImageAttachments(props: ImageAttachmentsProps) {
  const { urls, onChange, max = 10, maxMb = 5, disabled, onBusy } = props;
  const { busy, add } = useImageUpload({
    upload: (image) => uploadWorkImage(image.uri, attachmentFileName(image, maxMb)),
    onUploaded: (url) => onChange([...urls, url]),
    onBusy,
  });
  const locked = busy || disabled;

  return (
    <View style={styles.row}>
      {urls.map((url, index) => (
        <View key={`${index}:${url}`}>
          <Picture uri={url} alt={`附件 ${index + 1}`} style={styles.tile} />
          <RemoveBadge
            label={`移除附件 ${index + 1}`}
            disabled={locked}
            onPress={() => onChange(urls.filter((_, other) => other !== index))}
          />
        </View>
      ))}
      {urls.length < max && (
        <Pressable
          role="button"
          aria-label="添加图片附件"
          disabled={locked}
          onPress={add}
          style={[styles.tile, styles.add, disabled && styles.disabled]}
        >
          <Icon name={busy ? 'cloud-upload-outline' : 'add'} size={20} color={colors.inkSecondary} />
          <Text style={textStyles.microMuted}>{busy ? '上传中' : '添加图片'}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: { width: 68, height: 68, borderRadius: radius.sm },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.inkDisabled,
    backgroundColor: colors.surface,
  },
  disabled: { opacity: 0.5 },
});
