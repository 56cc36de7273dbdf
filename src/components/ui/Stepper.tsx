/*
 * Draws a minus button, a number and a plus button; the caller owns `value`, and a press only
 * hands it the next number through `onChange`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, radius, spacing } from '@/lib/theme/tokens';

import { IconButton } from './IconButton';

interface StepperProps {
  /** What is counted, such as "名额". */
  of: string;
  value: number;
  min?: number;
  /**
   * The limits disable the buttons but do not clamp `value`: with `max` 5, a value of 7 is shown
   * as 7, plus is off and minus asks for 6. Without `max`, no finite value turns plus off.
   */
  max?: number;
  onChange: (value: number) => void;
}

/** A small number, changed one by one. */
export function Stepper({ of, value, min = 1, max = Infinity, onChange }: StepperProps) {
  return (
    <View style={styles.row}>
      <IconButton
        icon="remove"
        label={`减少${of}`}
        size={18}
        disabled={value <= min}
        onPress={() => onChange(value - 1)}
        style={styles.step}
      />
      <Text style={styles.value}>{value}</Text>
      <IconButton
        icon="add"
        label={`增加${of}`}
        size={18}
        disabled={value >= max}
        onPress={() => onChange(value + 1)}
        style={styles.step}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  step: { width: 32, height: 32, borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
  value: { ...textStyles.title, minWidth: 28, textAlign: 'center' },
});
