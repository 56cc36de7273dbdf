import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, spacing, textStyles, useOneColumn } from '@/components/ui';

interface SummaryCardProps {
  title: string;
  /** Under the title, one line each. Empty ones are left out. */
  lines: (string | undefined)[];
  /** The right column, or below the lines where the letters are large. */
  children: ReactNode;
  onPress: () => void;
}

/** A course, a class or a plan in its list. */
export function SummaryCard({ title, lines, children, onPress }: SummaryCardProps) {
  const oneColumn = useOneColumn();
  return (
    <Card padded role="button" onPress={onPress} style={styles.card}>
      <View style={styles.left}>
        <Text numberOfLines={2} style={textStyles.title}>
          {title}
        </Text>
        {lines.filter(Boolean).map((line) => (
          <Text key={line} numberOfLines={3} style={textStyles.captionMuted}>
            {line}
          </Text>
        ))}
        {oneColumn && <View style={styles.below}>{children}</View>}
      </View>
      {!oneColumn && <View style={styles.right}>{children}</View>}
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Card>
  );
}

export const SideNote = ({ text, lines = 1 }: { text: string; lines?: number }) => (
  <Text numberOfLines={lines} style={styles.note}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  left: { flex: 1, gap: spacing.xs },
  right: { maxWidth: '36%', alignSelf: 'stretch', alignItems: 'flex-end', gap: spacing.xs },
  below: { alignItems: 'flex-start', gap: spacing.xs },
  note: { ...textStyles.captionMuted, textAlign: 'right' },
});
