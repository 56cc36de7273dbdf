/*
 * Gives the cards of the create form their common parts: the props they take, a labelled field, a
 * text input inside such a field, and the spacing of a card.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  colors,
  Icon,
  spacing,
  starred,
  TextField,
  textStyles,
  type IconName,
  type TextFieldProps,
} from '@/components/ui';
import type { GroupCreateForm } from '@/lib/groupplay/playDraft';

export interface PlayCardProps {
  form: GroupCreateForm;
  /**
   * Carries the edited fields and not a whole form, so the receiver has to lay the change over the
   * form it holds.
   */
  onChange: (change: Partial<GroupCreateForm>) => void;
}

interface FieldProps {
  icon?: IconName;
  label: string;
}

/**
 * The label goes through `starred`, so a caller marks a required field by putting a * in the label
 * text.
 */
export function Field({ icon, label, children }: FieldProps & { children: ReactNode }) {
  return (
    <View style={styles.field}>
      <View style={styles.label}>
        {icon && <Icon name={icon} size={14} color={colors.inkTertiary} />}
        <Text style={textStyles.label}>{starred(label)}</Text>
      </View>
      {children}
    </View>
  );
}

/**
 * The order of the props matters: a caller may replace the aria-label, which stands before the
 * spread, but not the style, which stands after it.
 */
export function PlayInput({ icon, label, ...input }: FieldProps & TextFieldProps) {
  return (
    <Field icon={icon} label={label}>
      <TextField aria-label={label} {...input} style={textStyles.body} />
    </Field>
  );
}

export const formStyles = StyleSheet.create({
  card: { gap: spacing.lg },
});

const styles = StyleSheet.create({
  field: { gap: spacing.sm },
  label: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
