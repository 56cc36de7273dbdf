/*
 * Draws one field of a growth record, its label above its value. `Value` picks the form of display
 * mainly by which data is filled in: pictures, then scores with bars, then stars, and plain text
 * for the rest.
 */
import { StyleSheet, Text, View } from 'react-native';

import { StarRow } from '@/components/course/Stars';
import { colors, ProgressBar, spacing, textStyles } from '@/components/ui';
import type { GrowthRecordField } from '@/lib/training/types';

import { ImageGrid } from './ImageGrid';

export function GrowthField({ field }: { field: GrowthRecordField }) {
  return (
    <View style={styles.field}>
      <Text style={textStyles.detailFaint}>{field.label}</Text>
      <Value field={field} />
    </View>
  );
}

/**
 * The order of the checks decides: a field with both images and radar scores shows only the
 * images, and `type` counts only when both lists are empty.
 */
function Value({ field }: { field: GrowthRecordField }) {
  if (field.images.length > 0) return <ImageGrid previews urls={field.images} />;
  if (field.radar.length > 0) {
    // The bar needs a whole percentage: 4 of 5 gives 80, and 2 of 3 gives 66.7, rounded to 67.
    // `max` is the divisor and so must be above zero.
    return field.radar.map(({ key, label, score, max }) => (
      <View key={key} style={styles.score}>
        <View style={styles.line}>
          <Text style={textStyles.detail}>{label}</Text>
          <Text style={textStyles.link}>{`${score}/${max}`}</Text>
        </View>
        <ProgressBar percent={Math.round((score * 100) / max)} style={styles.bar} />
      </View>
    ));
  }
  if (field.type === 'rating') return <StarRow size={20} label={field.label} value={field.rating} />;
  return <Text style={textStyles.body}>{field.text}</Text>;
}

const styles = StyleSheet.create({
  field: {
    gap: spacing.sm,
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  score: { gap: spacing.xs },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  bar: { height: 6 },
});
