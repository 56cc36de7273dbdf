/*
 * Offers the months around today's as chips and reports the one pressed; the parent holds the
 * choice.
 */
import { StyleSheet } from 'react-native';

import { Chip, ChipRow } from '@/components/ui';
import { useToday } from '@/components/work/kit';
import { shiftMonth } from '@/lib/work/kit/monthText';
import { monthOfDay } from '@/lib/work/targets/rules';

/**
 * The order matters, because the position of a label sets its month.
 */
const MONTHS = ['上月', '本月', '下月'];

/** The months in which targets are looked at and set, as "YYYY-MM". */
export function MonthChips({ value, onChange }: { value: string; onChange: (month: string) => void }) {
  const thisMonth = monthOfDay(useToday());
  return (
    <ChipRow style={styles.months}>
      {MONTHS.map((label, index) => {
        // Positions 0, 1 and 2 shift by -1, 0 and 1, so in "2025-06" the first chip stands for
        // "2025-05". Another `value` selects none.
        const month = shiftMonth(thisMonth, index - 1);
        return (
          <Chip
            key={label}
            size="sm"
            label={label}
            selected={month === value}
            onPress={() => onChange(month)}
          />
        );
      })}
    </ChipRow>
  );
}

const styles = StyleSheet.create({
  months: { flex: 1 },
});
