/*
 * Lets the user narrow the list of refunds by status tab, by date range and by the kind of date
 * that the range refers to. The filter itself belongs to the parent: each choice goes out through
 * `onChange` as just the fields that change, and the new filter comes back as a prop. The one
 * piece of state held here is whether the sheet for the kind of date is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, Segmented, Sheet, spacing } from '@/components/ui';
import { DateQuick, FilterEntry, FilterRow, Hint } from '@/components/work/kit';
import {
  isWaitingTab,
  offersDateBasis,
  REFUND_DATE_BASES,
  REFUND_TABS,
  type ApprovalFilter,
} from '@/lib/work/approvals/refunds';

interface RefundFiltersProps {
  filter: ApprovalFilter;
  totalText: string;
  onChange: (changes: Partial<ApprovalFilter>) => void;
}

/**
 * These keys leave out `all`, which has a chip of its own beside them.
 */
const QUICK_RANGES = ['today', 'yesterday', 'month', 'lastMonth'] as const;

export function RefundFilters({ filter, totalText, onChange }: RefundFiltersProps) {
  // While `allDates` is on, the range is kept but handed to `DateQuick` under the key `all`, which
  // matches none of the quick keys. Picking a range sends `allDates: false` in the same change, as
  // the range would otherwise not take effect.
  const { status, allDates, range, basis } = filter;
  const [choosingBasis, setChoosingBasis] = useState(false);
  // Undefined if no entry matches `basis`; the label is shown only where `offersDateBasis` allows
  // the choice.
  const basisLabel = REFUND_DATE_BASES.find(({ value }) => value === basis)?.label;
  // Names the range in front of the count only if a range is in force and the tab is a waiting
  // one. With all dates on and a total of 12, the hint reads just `共 12 笔`.
  const days = !allDates && isWaitingTab(filter) ? `按申请日期 ${range.start} 至 ${range.end} · ` : '';

  return (
    <View style={styles.filters}>
      <Segmented options={REFUND_TABS} value={status} onChange={(next) => onChange({ status: next })} />
      <View style={styles.dates}>
        <Chip size="sm" label="全部日期" selected={allDates} onPress={() => onChange({ allDates: true })} />
        <View style={styles.quick}>
          <DateQuick
            custom
            keys={QUICK_RANGES}
            value={allDates ? { ...range, key: 'all' } : range}
            onChange={(next) => onChange({ range: next, allDates: false })}
          />
        </View>
      </View>
      <FilterRow>
        {offersDateBasis(filter) && (
          <FilterEntry
            text={`按${basisLabel}`}
            accessibilityLabel={`日期口径：${basisLabel}`}
            onPress={() => setChoosingBasis(true)}
          />
        )}
        <Hint>{`${days}共 ${totalText} 笔`}</Hint>
      </FilterRow>
      <Sheet visible={choosingBasis} title="日期口径" onClose={() => setChoosingBasis(false)}>
        <FilterRow>
          {REFUND_DATE_BASES.map(({ value, label }) => (
            <Chip
              key={value}
              label={label}
              selected={value === basis}
              onPress={() => {
                // Reports the choice before closing, and also when the chip that is already
                // selected is pressed.
                onChange({ basis: value });
                setChoosingBasis(false);
              }}
            />
          ))}
        </FilterRow>
      </Sheet>
    </View>
  );
}

const styles = StyleSheet.create({
  filters: { gap: spacing.sm },
  dates: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  quick: { flex: 1, overflow: 'hidden' },
});
