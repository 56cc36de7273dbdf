/*
 * Offers quick date ranges as a row of chips and, if asked, a free range through a sheet. The
 * caller owns the chosen range; this code works out from it which chip is lit. Chips report
 * themselves as ranges at once, while the last chip and the range button both open the same sheet
 * through `pending`.
 */
import { useRef, type ReactNode } from 'react';
import { View, type ScrollViewInstance } from 'react-native';

import { Chip, ChipRow } from '@/components/ui';
import { NO_DAYS, sameDays, type DaySpan } from '@/lib/format/daySpan';
import {
  customChipText,
  quickChips,
  selectedChip,
  shortRangeText,
  type QuickChipChoice,
} from '@/lib/work/kit/quickChips';
import { customRange, rangeText, type DateRange } from '@/lib/work/kit/ranges';
import { useToday } from '@/lib/load/useNow';
import { usePending } from '@/lib/work/kit/usePending';

import { DateButton } from './DateButton';
import { dateStyles } from './dateStyles';
import { RangeSheet } from './RangeSheet';

interface DateQuickProps extends QuickChipChoice {
  value: DateRange;
  onChange: (range: DateRange) => void;
  /** Offers a free range, through a last chip. */
  custom?: boolean;
  /** With `custom`: through a range button above the chips instead. */
  rangeEntry?: boolean;
  /**
   * Limits the sheet only; the chips are built without it.
   */
  maxDate?: string;
  /** Stands before the range button. */
  leading?: ReactNode;
}

const asCustom = ({ start, end }: DaySpan) => customRange(start, end);

/**
 * A shortcut in the sheet is first looked up among the chips by its days. If a chip covers the
 * same start and end, that chip is reported and keeps its key; otherwise the days become a custom
 * range.
 */
export function DateQuick({
  value,
  onChange,
  keys,
  days,
  custom,
  rangeEntry,
  maxDate,
  leading,
}: DateQuickProps) {
  const today = useToday();
  const pending = usePending(NO_DAYS);
  const chips = quickChips({ keys, days }, today);
  // Compared with `===` when the chips are drawn, so it must be an object from this very `chips`
  // array and not a copy.
  const selected = selectedChip(chips, value, !!days);
  // The range button takes the place of the last chip. `rangeEntry` without `custom` shows
  // neither.
  const hasLastChip = custom && !rangeEntry;
  // A custom range that happens to match a quick chip lights that chip, so the two are not lit
  // together.
  const isCustom = value.key === 'custom' && !selected;
  // The shorter form is used when `leading` shares the line with the button.
  const shownDays = leading ? shortRangeText(value, today) : rangeText(value);
  const row = useRef<ScrollViewInstance>(null);
  // The last chip grows by the days that it names.
  const showLastChip = () => hasLastChip && isCustom && row.current?.scrollToEnd({ animated: false });

  return (
    <View style={dateStyles.body}>
      {custom && rangeEntry && (
        <View style={dateStyles.toolbar}>
          {leading}
          <DateButton
            accessibilityLabel={`选择日期范围，当前${shownDays}`}
            text={shownDays}
            onPress={() => pending.open(value)}
            style={dateStyles.fill}
          />
        </View>
      )}
      <ChipRow ref={row} onContentSizeChange={showLastChip}>
        {chips.map((chip) => (
          <Chip
            key={chip.key}
            size="sm"
            label={chip.label}
            selected={chip === selected}
            onPress={() => onChange(chip)}
          />
        ))}
        {hasLastChip && (
          <Chip
            size="sm"
            label={customChipText(value)}
            selected={isCustom}
            onPress={() => pending.open(value)}
          />
        )}
      </ChipRow>
      <RangeSheet
        pending={pending}
        title="自定义日期"
        maxDate={maxDate}
        onPick={(picked) => onChange(asCustom(picked))}
        onShortcut={(shortcut) =>
          onChange(chips.find((chip) => sameDays(chip, shortcut)) ?? asCustom(shortcut))
        }
      />
    </View>
  );
}
