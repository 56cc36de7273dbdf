import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorLine, spacing } from '@/components/ui';
import { HqStadiumFilter } from '@/components/work/core/HqStadiumFilter';
import { ChipStrip, RangeField } from '@/components/work/kit';
import { operationsToday } from '@/lib/work/operations/fields';
import { isUsableRange, wholeRange, type OperationsRange } from '@/lib/work/operations/ranges';

const KINDS = [
  { value: 'day', label: '今日' },
  { value: 'week', label: '按周' },
  { value: 'month', label: '按月' },
  { value: 'custom', label: '自定义' },
] as const;

type Kind = (typeof KINDS)[number]['value'];

/** The days and stores of the list. A range that is too long is shown as picked, but not passed on. */
export function RecordsRange({
  initial,
  onChange,
}: {
  initial: OperationsRange;
  onChange: (range: OperationsRange) => void;
}) {
  const [kind, setKind] = useState<Kind>('day');
  const [picked, setPicked] = useState(initial);

  function pick(range: OperationsRange) {
    setPicked(range);
    if (isUsableRange(range)) onChange(range);
  }

  function choose(next: Kind) {
    setKind(next);
    if (next !== 'custom') pick(wholeRange(next, operationsToday()));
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
      {!isUsableRange(picked) && <ErrorLine text="请选择有效起止日期，范围不超过一年" />}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  kinds: { flex: 1 },
});
