import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing } from '@/components/ui';

import { FieldLabel } from './FieldLabel';
import { fieldStyles } from './fieldStyles';

interface ChangeRowProps {
  label: string;
  original: string | number;
  unit?: string;
  /** The input for the new value. */
  children: ReactNode;
}

export function ChangeRow({ label, original, unit, children }: ChangeRowProps) {
  return (
    <View style={fieldStyles.block}>
      <FieldLabel text={label} />
      <View style={styles.row}>
        <View style={styles.half}>
          <View style={[fieldStyles.box, fieldStyles.readonly]}>
            <Text numberOfLines={1} style={fieldStyles.value}>
              {original}
            </Text>
          </View>
        </View>
        <Text style={fieldStyles.suffix}>改为</Text>
        <View style={styles.half}>{children}</View>
        {!!unit && <Text style={fieldStyles.suffix}>{unit}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  half: { flex: 1 },
});
