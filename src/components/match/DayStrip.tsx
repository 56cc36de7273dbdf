/*
 * Offers a row of chips for picking one day, counted from today, or all days; the choice is kept
 * by the parent.
 */
import { Chip, ChipRow, spacing } from '@/components/ui';
import { daysFrom } from '@/lib/format/time';
import { useToday } from '@/lib/load/useNow';

interface Props {
  /** "YYYY-MM-DD"; none means every day. */
  value?: string | null;
  /**
   * Gets undefined for "全部", which is also shown as selected while `value` is null, undefined or
   * empty.
   */
  onChange: (day: string | undefined) => void;
  days?: number;
}

export function DayStrip({ value, onChange, days = 7 }: Props) {
  const today = useToday();
  return (
    <ChipRow inset={spacing.lg} role="group" aria-label="日期">
      <Chip size="sm" label="全部" selected={!value} onPress={() => onChange(undefined)} />
      {daysFrom(today, days).map(({ day, label }) => (
        <Chip key={day} size="sm" label={label} selected={value === day} onPress={() => onChange(day)} />
      ))}
    </ChipRow>
  );
}
