import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { spacing } from '@/lib/theme/tokens';

interface RecordRowProps {
  title: string;
  titleLines?: number;
  note: string;
  /** At the right end: an amount or a state. */
  children: ReactNode;
}

/** One entry of a history inside a `SettingGroup`. */
export function RecordRow({ title, titleLines = 2, note, children }: RecordRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text numberOfLines={titleLines} style={textStyles.body}>
          {title}
        </Text>
        {!!note && <Text style={textStyles.captionFaint}>{note}</Text>}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  texts: { flex: 1, gap: 2 },
});
