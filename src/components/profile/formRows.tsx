/*
 * Provides the two kinds of form row used by the profile cards: one with a text input, one that
 * opens a picker. Both are controlled, showing the value they are given and reporting typing or
 * presses to the caller.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  BareInput,
  colors,
  Icon,
  spacing,
  textStyles,
  type IconName,
  type InputProps,
} from '@/components/ui';

// Rows for a `SettingGroup` that is a form: a label, and on the right what is typed or picked.

interface InputRowProps extends InputProps {
  label: string;
  icon?: IconName;
  unit?: string;
}

/**
 * The label names the input for screen readers unless the caller passes its own aria-label, since
 * the spread comes later. The style comes after the spread, so one passed by the caller has no
 * effect.
 */
export function InputRow({ label, icon, unit, ...input }: InputRowProps) {
  return (
    <View style={styles.row}>
      {icon && <Icon name={icon} color={colors.inkSecondary} />}
      <Text style={textStyles.body}>{label}</Text>
      <BareInput aria-label={label} {...input} style={styles.input} />
      {!!unit && <Text style={textStyles.body}>{unit}</Text>}
    </View>
  );
}

interface ChoiceRowProps {
  label: string;
  'aria-label'?: string;
  value: string;
  placeholder?: string;
  onPress: () => void;
}

/**
 * An empty value shows the placeholder in a fainter colour. After the destructuring, named holds
 * just the optional aria-label.
 */
export function ChoiceRow({ label, value, placeholder, onPress, ...named }: ChoiceRowProps) {
  return (
    <Pressable role="button" {...named} onPress={onPress} style={styles.row}>
      <Text style={textStyles.body}>{label}</Text>
      <Text style={[styles.value, !value && textStyles.bodyFaint]}>{value || placeholder}</Text>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

/**
 * flexGrow lets a row fill the space beside a neighbour, such as the remove button in the sport
 * card.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 54,
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
  },
  input: { flex: 1, alignSelf: 'stretch', textAlign: 'right' },
  value: { ...textStyles.body, flex: 1, textAlign: 'right' },
});
