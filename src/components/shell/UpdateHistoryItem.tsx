import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';
import { fmt } from '@/lib/startup/labels';
import type { UpdateHistoryEntry } from '@/lib/startup/updateHistory';

export function UpdateHistoryItem({ entry }: { entry: UpdateHistoryEntry }) {
  return (
    <View style={styles.item}>
      <View style={styles.head}>
        <Text style={[styles.badge, entry.isEmbedded ? styles.embedded : styles.downloaded]}>
          {entry.isEmbedded ? '内置' : 'OTA'}
        </Text>
        <Text style={textStyles.title}>{fmt(entry.createdAt)}</Text>
      </View>
      <Text style={styles.seen}>本机运行于 {fmt(entry.firstSeenAt)}</Text>
      <Text numberOfLines={1} style={styles.id}>
        {entry.updateId}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  item: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  badge: {
    ...textStyles.tag,
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radius.sm,
    fontWeight: font.weight.bold,
  },
  embedded: { backgroundColor: colors.surfaceAlt, color: colors.inkSecondary },
  downloaded: { backgroundColor: colors.tealSoft, color: colors.teal },
  seen: { ...textStyles.captionMuted, marginTop: spacing.xs },
  id: { ...textStyles.microFaint, marginTop: 2, fontFamily: 'monospace' },
});
