import { NO_DAYS, type DaySpan } from '@/lib/format/daySpan';
import { useToday } from '@/lib/load/useNow';
import { usePending } from '@/lib/work/kit/usePending';
import { rangeText, trialDateShortcuts } from '@/lib/work/trials/dateRanges';

import { RangeSheet } from '../dates/RangeSheet';
import { FilterEntry } from './FilterEntry';

interface RangeFilterProps {
  /** The pill's text while no range is set, and the sheet's title. */
  label: string;
  value: DaySpan | null;
  onChange: (days: DaySpan | null) => void;
  allowClear?: boolean;
}

export function RangeFilter({ label, value, onChange, allowClear = true }: RangeFilterProps) {
  const today = useToday();
  const pending = usePending(NO_DAYS);
  return (
    <>
      <FilterEntry
        icon="calendar-outline"
        text={value ? rangeText(value, today) : label}
        active={!!value}
        onPress={() => pending.open(value ?? NO_DAYS)}
        onClear={allowClear ? () => onChange(null) : undefined}
      />
      <RangeSheet
        pending={pending}
        title={label}
        family={trialDateShortcuts}
        maxHeightRatio={0.86}
        onPick={onChange}
      />
    </>
  );
}
