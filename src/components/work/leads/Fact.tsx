/*
 * Lays out the small label-and-value lines of the lead cards. PillFact builds on Fact by using it
 * without children for the label alone, and FactColumns sets two groups side by side or, when
 * useOneColumn says so, one above the other.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles, useLines, useOneColumn } from '@/components/ui';

/** "Label：value" in small type. */
export function Fact({
  label,
  lines = 1,
  children,
}: {
  label: string;
  /**
   * 0 stands for no limit: a zero from useLines becomes undefined, which leaves numberOfLines
   * unset.
   */
  lines?: number;
  children?: ReactNode;
}) {
  return (
    <Text numberOfLines={useLines(lines) || undefined} style={styles.label}>
      {`${label}：`}
      <Text style={textStyles.caption}>{children}</Text>
    </Text>
  );
}

/** A label and the pills after it. */
export function PillFact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.pills}>
      <Fact label={label} />
      {children}
    </View>
  );
}

/**
 * Side by side, both columns have flex: 1, so an empty right one still keeps its half. Stacked,
 * they drop it and take their natural height.
 */
export function FactColumns({ left, right }: { left: ReactNode; right: ReactNode }) {
  const oneColumn = useOneColumn();
  return (
    <View style={oneColumn ? styles.oneColumn : styles.columns}>
      <View style={[styles.column, !oneColumn && styles.half]}>{left}</View>
      <View style={[styles.column, !oneColumn && styles.half]}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.captionFaint, lineHeight: 18 },
  pills: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  columns: { flexDirection: 'row', gap: spacing.sm },
  oneColumn: { gap: spacing.xs },
  column: { gap: spacing.xs },
  half: { flex: 1 },
});
