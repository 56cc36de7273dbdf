import { Pressable, StyleSheet, Text, ActivityIndicator } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import type { ProofUpload } from '@/lib/identity/useProofUpload';

interface VideoBoxProps {
  label: string;
  url: string;
  upload: ProofUpload;
}

export function VideoBox({ label, url, upload: { uploading, add } }: VideoBoxProps) {
  return (
    <Pressable role="button" disabled={uploading} onPress={() => add()} style={styles.box}>
      {uploading ? (
        <ActivityIndicator color={colors.primary} />
      ) : (
        <>
          <Icon
            name={url ? 'checkmark-circle' : 'videocam-outline'}
            size={28}
            color={url ? colors.teal : colors.inkTertiary}
          />
          <Text style={textStyles.detailMuted}>
            {url ? '已上传，点击可重新选择' : `上传一段不超过 60 秒的${label}`}
          </Text>
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 104,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
});
