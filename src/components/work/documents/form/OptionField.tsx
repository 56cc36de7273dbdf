/*
 * Puts a label above a row that shows the chosen option, and opens a sheet of options when the row
 * is pressed. The value belongs to the parent, which hears of a pick through onChange; only the
 * open flag is kept here.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, starred, textStyles } from '@/components/ui';
import {
  MemberOptionSheet,
  optionLabel,
  PickRow,
  type LabeledOption,
  type OptionKind,
} from '@/components/work/kit';
import { FINANCE_PLACEHOLDER } from '@/lib/work/documents/labels';

interface OptionFieldProps {
  label: string;
  required?: boolean;
  value: string | undefined;
  options: readonly LabeledOption[];
  onChange: (value: string) => void;
  placeholder?: string;
  kind?: OptionKind;
  emptyText?: string;
}

/** A single choice whose label has a line of its own: for long labels and long choices. */
export function OptionField(props: OptionFieldProps) {
  // list keeps the value, options, kind and emptyText for the sheet. The default placeholder
  // applies when none is given, but an empty string is kept.
  const { label, required, onChange, placeholder = FINANCE_PLACEHOLDER.select, ...list } = props;
  const [open, setOpen] = useState(false);
  // Without a label for the value, the accessibility label reads out the placeholder. It names the
  // field too, because the visible label is a separate text outside the row.
  const chosen = optionLabel(list.options, list.value);
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{starred(required ? `${label} *` : label)}</Text>
      <PickRow
        value={chosen}
        placeholder={placeholder}
        accessibilityLabel={`${label}：${chosen ?? placeholder}`}
        onPress={() => setOpen(true)}
      />
      <MemberOptionSheet
        {...list}
        visible={open}
        title={label}
        onPick={(picked) => picked !== null && onChange(picked)}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { paddingTop: spacing.sm },
  label: { ...textStyles.label, color: colors.inkSecondary },
});
