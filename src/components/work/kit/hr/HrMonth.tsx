import { StyleSheet, Text, View } from 'react-native';

import { colors, IconButton, radius } from '@/components/ui';
import { monthTitle, shiftMonth } from '@/lib/work/kit/monthText';

import { blockStyles } from './blockStyles';

/** Steps through months written "YYYY-MM". */
export function HrMonth({ value, onChange }: { value: string; onChange: (month: string) => void }) {
  return (
    <View style={[blockStyles.row, styles.bar]}>
      <IconButton
        size={18}
        label="上个月"
        icon="chevron-back"
        onPress={() => onChange(shiftMonth(value, -1))}
      />
      <Text style={blockStyles.title}>{monthTitle(value)}</Text>
      <IconButton
        size={18}
        label="下个月"
        icon="chevron-forward"
        onPress={() => onChange(shiftMonth(value, 1))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderRadius: radius.md, backgroundColor: colors.bg },
});
