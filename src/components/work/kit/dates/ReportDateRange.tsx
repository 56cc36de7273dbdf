import { Button } from '@/components/ui';
import { NO_DAYS } from '@/lib/format/daySpan';
import { customRange, legacyShortcuts, rangeText, shortcutOf, type DateRange } from '@/lib/work/kit/ranges';
import { useToday } from '@/lib/load/useNow';
import { usePending } from '@/lib/work/kit/usePending';

import { DateButton } from './DateButton';
import { RangeSheet } from './RangeSheet';

type ReportDateRangeProps = {
  /** Null: no limit. */
  value: DateRange | null;
  /** Which date is filtered, such as "购买时间". */
  label?: string;
} & (
  | { allowEmpty?: false; onChange: (range: DateRange) => void }
  | { allowEmpty: boolean; onChange: (range: DateRange | null) => void }
);

export function ReportDateRange(props: ReportDateRangeProps) {
  const { value, label, onChange } = props;
  const today = useToday();
  const pending = usePending(NO_DAYS);
  const name = label || '日期范围';

  return (
    <>
      <DateButton
        chevron
        label={label}
        text={rangeText(value)}
        muted={!value}
        tag={shortcutOf(value, today)?.label}
        accessibilityLabel={`${name}：${rangeText(value)}，点击修改`}
        onPress={() => pending.open(value ?? NO_DAYS)}
      />
      <RangeSheet
        pending={pending}
        title={`选择${name}`}
        family={legacyShortcuts}
        emptyText="请在日历上点选日期"
        maxHeightRatio={0.92}
        onShortcut={onChange}
        onPick={(days) => onChange(shortcutOf(days, today) ?? customRange(days.start, days.end))}
        extraButton={
          props.allowEmpty && (
            <Button
              fullWidth
              variant="ghost"
              title="不限日期"
              onPress={() => {
                pending.close();
                props.onChange(null);
              }}
            />
          )
        }
      />
    </>
  );
}
