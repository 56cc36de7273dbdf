import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import {
  colors,
  Icon,
  Picture,
  radius,
  RemoveBadge,
  ScreenshotPreview,
  spacing,
  textStyles,
} from '@/components/ui';
import { previewUri } from '@/lib/support/rules';
import type { Attachments } from '@/lib/support/useAttachments';

export function TicketAttachments({ attachments }: { attachments: Attachments }) {
  const { urls, max, uploading, pick, remove } = attachments;
  return (
    <View style={styles.row}>
      {urls.map((url, at) => (
        <View key={url}>
          <Picture uri={previewUri(url)} style={styles.tile} />
          <RemoveBadge label={`移除截图 ${at + 1}`} onPress={() => remove(url)} />
        </View>
      ))}
      {urls.length < max && (
        <Pressable
          role="button"
          aria-label="添加截图"
          disabled={uploading}
          onPress={pick}
          style={[styles.tile, styles.add]}
        >
          {uploading ? (
            <ActivityIndicator aria-label="上传中" size="small" color={colors.primary} />
          ) : (
            <>
              <Icon name="camera-outline" size={20} color={colors.inkTertiary} />
              <Text style={textStyles.microFaint}>截图</Text>
            </>
          )}
        </Pressable>
      )}
    </View>
  );
}

export function TicketImages({ urls }: { urls: readonly string[] }) {
  const [viewed, setViewed] = useState<string | null>(null);
  if (urls.length === 0) return null;

  return (
    <View style={styles.row}>
      {urls.map((url) => (
        <Pressable key={url} role="button" aria-label="查看截图" onPress={() => setViewed(url)}>
          <Picture uri={previewUri(url)} style={styles.tile} />
        </Pressable>
      ))}
      {viewed !== null && (
        <ScreenshotPreview uri={previewUri(viewed)} height="80%" onClose={() => setViewed(null)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: { width: 64, height: 64, borderRadius: radius.sm },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.inkDisabled,
  },
});
