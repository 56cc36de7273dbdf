/*
 * Lists the chosen slots of a selection in a form box, one row for each entry of `slotDetailRows`,
 * with its label and price.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { humanDate, useToday } from '@/components/work/kit';
import { selectionSpaceName, slotDetailRows, type SpaceSelection } from '@/lib/work/courts/selection';

import { formStyles } from './formStyles';
import { SpaceFormLabel } from './SpaceFormLabel';

/** `dated` is false for a batch, which has many days. */
export function SpaceSlotDetailList({ selection, dated }: { selection: SpaceSelection; dated: boolean }) {
  const today = useToday();
  const { day, slots } = selection;
  // The row builder gets the slots and a callback that turns a space id into a name, because the
  // names are looked up in the whole selection and not in the slots alone.
  return (
    <View style={formStyles.field}>
      <SpaceFormLabel text="场地详情" />
      <Card style={formStyles.box}>
        {dated && <Text style={textStyles.label}>{`日期：${day}（${humanDate(day, today)}）`}</Text>}
        {slotDetailRows(slots, (id) => selectionSpaceName(selection, id)).map(({ key, label, priceText }) => (
          <View key={key} style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text style={textStyles.detailMuted}>{priceText}</Text>
          </View>
        ))}
      </Card>
    </View>
  );
}

/**
 * The label takes the remaining width, so a long one wraps and the price stays at the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.md },
  label: { ...textStyles.detail, flex: 1 },
});
