/*
 * Stacks a muted label over an amount that is kept on one line and shrinks to fit its column.
 */
import { Text, View, type StyleProp, type TextStyle } from 'react-native';

import { blockStyles } from '@/components/work/kit';

import { payrollStyles } from './payrollStyles';

interface LabeledAmountProps {
  label: string;
  value: string;
  /**
   * Comes last in the style array, so it wins over the default where both set a property.
   */
  valueStyle?: StyleProp<TextStyle>;
}

/** One column of a row of amounts. */
export function LabeledAmount({ label, value, valueStyle }: LabeledAmountProps) {
  return (
    <View style={payrollStyles.column}>
      <Text style={blockStyles.muted}>{label}</Text>
      <Text numberOfLines={1} adjustsFontSizeToFit style={[payrollStyles.amount, valueStyle]}>
        {value}
      </Text>
    </View>
  );
}
