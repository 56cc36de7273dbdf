/*
 * Lays out a label and a right-aligned text field in one row, and leaves the value and its changes
 * to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BareInput, spacing, textStyles, type InputProps } from '@/components/ui';

/** A form row for the remark that the order's page will show. */
export function OrderRemarkRow(
  input: Pick<InputProps, 'placeholder' | 'maxLength' | 'editable' | 'value' | 'onChangeText'>,
) {
  return (
    <View style={styles.row}>
      <Text style={textStyles.detailMuted}>订单备注</Text>
      <BareInput aria-label="订单备注" {...input} style={styles.input} />
    </View>
  );
}

/**
 * The input stretches to the row's height, so a tap above or below the text still focuses it.
 */
const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  input: { ...textStyles.detail, flex: 1, alignSelf: 'stretch', textAlign: 'right' },
});
