/*
 * Lets the user choose the days the list covers, by a fixed kind or a custom range, with the store
 * filter beside the chips. The kind and the range belong to the parent and change through
 * `onChange`; only a rejected range is held here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorLine, spacing } from '@/components/ui';
import { HqStadiumFilter } from '@/components/work/core/HqStadiumFilter';
import { ChipStrip, RangeField } from '@/components/work/kit';
import { isUsableRange, type OperationsRange } from '@/lib/work/operations/ranges';
import type { RecordsView } from '@/lib/work/operations/useOperationsRecords';

const KINDS = [
  { value: 'day', label: '今日' },
  { value: 'week', label: '按周' },
  { value: 'month', label: '按月' },
  { value: 'custom', label: '自定义' },
] as const;

/** The days and stores of the list. A range that is too long is shown as picked, but not passed on. */
export function RecordsRange({
  view: { kind, range },
  onChange,
}: {
  view: RecordsView;
  onChange: (changes: Partial<RecordsView>) => void;
}) {
  // Null while the parent's range is on display. A rejected pick takes its place in the field and
  // brings up the error line.
  const [tooLong, setTooLong] = useState<OperationsRange | null>(null);
  const picked = tooLong ?? range;

  // An unusable range leaves the parent's range as it was; a usable one clears the rejected pick
  // and is passed on.
  function pick(days: OperationsRange) {
    const usable = isUsableRange(days);
    setTooLong(usable ? null : days);
    if (usable) onChange({ range: days });
  }

  // Drops a rejected range, whose error would otherwise remain under a kind without a date field.
  function choose(next: RecordsView['kind']) {
    setTooLong(null);
    onChange({ kind: next });
  }

  return (
    <>
      <View style={styles.row}>
        <View style={styles.kinds}>
          <ChipStrip options={KINDS} value={kind} onChange={choose} />
        </View>
        <HqStadiumFilter />
      </View>
      {kind === 'custom' && (
        <RangeField
          required
          variant="entry"
          label="日期"
          start={picked.from}
          end={picked.to}
          onChange={(from, to) => pick({ from, to })}
        />
      )}
      {tooLong && <ErrorLine text="请选择有效起止日期，范围不超过一年" />}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  kinds: { flex: 1, overflow: 'hidden' },
});
