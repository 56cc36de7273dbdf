/*
 * Prints one labelled fact, with two hooks settling its layout, and leaves the row out when there
 * is no value.
 */
import { StyleSheet, Text, View } from 'react-native';

import { textStyles, useOneColumn, useTextWidth } from '@/components/ui';

/** A fact beside its label, or under it where the letters are too large for both. */
export function Row({ label, value, link }: { label: string; value: string; link?: boolean }) {
  const oneColumn = useOneColumn();
  const labelWidth = useTextWidth(68);
  // Must stay below the hooks, since React needs them called in the same order even when the value
  // comes and goes.
  if (!value) return null;
  return (
    <View style={!oneColumn && styles.row}>
      <Text style={[styles.label, !oneColumn && { width: labelWidth }]}>{label}</Text>
      <Text style={[link ? textStyles.link : textStyles.detail, styles.value, !oneColumn && styles.beside]}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  label: { ...textStyles.detailFaint, lineHeight: 20 },
  value: { lineHeight: 20 },
  beside: { flex: 1 },
});
