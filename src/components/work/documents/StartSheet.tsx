/*
 * Offers the document types a user can start, in a sheet. The caller decides which choices exist
 * and what choosing does; the sheet only splits them by their finance flag, general ones first,
 * and hands the pressed choice back whole. It does not close itself on a press, so that is up to
 * the handler.
 */
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, Sheet, spacing, textStyles } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';
import type { FinanceStartChoice } from '@/lib/work/documents/rules';

interface StartSheetProps {
  visible: boolean;
  choices: FinanceStartChoice[];
  onChoose: (choice: FinanceStartChoice) => void;
  onClose: () => void;
}

export function StartSheet({ visible, choices, onChoose, onClose }: StartSheetProps) {
  // Filtering keeps the caller's order within both groups. With A general, B finance-only and C
  // general, the rows read A, C, the group heading, B; without B the heading goes too.
  const ofFinance = choices.filter(({ financeOnly }) => financeOnly);
  // The label doubles as the React key, so no two choices in a group may share one.
  const row = (choice: FinanceStartChoice) => (
    <StartRow key={choice.label} choice={choice} onPress={onChoose} />
  );
  return (
    <Sheet visible={visible} title="选择单据类型" onClose={onClose}>
      {choices.filter(({ financeOnly }) => !financeOnly).map(row)}
      {ofFinance.length > 0 && <Text style={styles.group}>财务专用</Text>}
      {ofFinance.map(row)}
    </Sheet>
  );
}

function StartRow({ choice, onPress }: { choice: FinanceStartChoice; onPress: StartSheetProps['onChoose'] }) {
  return (
    <Pressable role="button" aria-label={choice.label} onPress={() => onPress(choice)} style={styles.row}>
      <Text style={textStyles.body}>{choice.label}</Text>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    ...blockStyles.row,
    minHeight: 48,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  group: { ...blockStyles.muted, marginTop: spacing.lg },
});
