/*
 * Supplies the row and the sheets with which a sale picks one option, several stores or a day. The
 * sheets are controlled from outside: the caller holds `visible` and the committed value, and
 * hears of a choice through `onPick` or `onConfirm`. The two list sheets turn their options into
 * labelled rows and hand the rest to `PickList`, while the date sheet keeps a draft until its
 * button is pressed.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, MonthGrid, PickList, Sheet, spacing, textStyles } from '@/components/ui';
import { PickRow, showOptionSearch, useToday, ymd, type NamedOption } from '@/components/work/kit';
import { monthOf } from '@/lib/format/calendar';
import { formatNumber } from '@/lib/format/number';
import { parseDay } from '@/lib/format/time';
import { useStateOf } from '@/lib/load/useStateOf';
import { labeled } from '@/lib/work/kit/options';

interface RechargePickRowProps {
  label: string;
  value: string;
  placeholder?: string;
  hint?: string;
  count?: string;
  disabled?: boolean;
  onPress?: () => void;
}

/**
 * The hint is taken out before the spread, because it is drawn under the row and not by `PickRow`.
 * An empty hint leaves no text element behind.
 */
export function RechargePickRow({ hint, ...row }: RechargePickRowProps) {
  return (
    <View style={styles.row}>
      <PickRow {...row} />
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
    </View>
  );
}

interface SheetFrame {
  visible: boolean;
  title: string;
  onClose: () => void;
}

interface RechargePickSheetProps extends SheetFrame {
  options: readonly NamedOption[];
  /**
   * Null selects the default row, if `defaultLabel` provides one.
   */
  value: number | null;
  /** Adds a first row, which reports null. */
  defaultLabel?: string;
  searchPlaceholder?: string;
  emptyText?: string;
  loading?: boolean;
  error?: string;
  onPick: (id: number | null) => void;
}

/**
 * The spread comes first, so the fixed props after it win. The title stays in `sheet` because
 * `showOptionSearch` uses it, together with the options, to decide whether a search field is
 * shown.
 */
export function RechargePickSheet({ options, defaultLabel, ...sheet }: RechargePickSheetProps) {
  return (
    <PickList
      {...sheet}
      options={labeled(options)}
      clearLabel={defaultLabel}
      clearTag="默认"
      searchable={showOptionSearch(options, { title: sheet.title })}
      maxHeightRatio={0.85}
    />
  );
}

interface RechargeMultiSheetProps extends SheetFrame {
  options: readonly NamedOption[];
  value: readonly number[];
  hint?: string;
  /**
   * Gets the ids as a whole list, not one change at a time.
   */
  onConfirm: (ids: number[]) => void;
}

/**
 * The button carries the count once something is selected: 3 stores give "确定（已选 3 个）", none gives
 * plain "确定". The search field is always on here, unlike in the single-choice sheet.
 */
export function RechargeMultiSheet({ options, value, hint, ...sheet }: RechargeMultiSheetProps) {
  return (
    <PickList
      {...sheet}
      multiple
      searchable
      options={labeled(options)}
      values={value}
      searchPlaceholder="输入门店名称搜索"
      emptyText="暂无可选门店"
      notice={!!hint && <Text style={styles.notice}>{hint}</Text>}
      confirmText={(count) => (count > 0 ? `确定（已选 ${formatNumber(count)} 个）` : '确定')}
      maxHeightRatio={0.85}
    />
  );
}

interface RechargeDateSheetProps extends SheetFrame {
  /** "YYYY-MM-DD", or empty. */
  value: string;
  /**
   * Called from the footer button only, which is disabled while no day is selected, so the day is
   * never empty.
   */
  onPick: (day: string) => void;
}

export function RechargeDateSheet({ value, onPick, ...sheet }: RechargeDateSheetProps) {
  const today = useToday();
  // A draft. Tapping a day in the grid changes this and the button's title, but the caller's value
  // stays as it was until the button is pressed.
  const [day, setDay] = useStateOf(sheet.visible, value);
  // Opens at the month of the given day, or at the current month when `value` holds no day that
  // can be parsed. Turning pages changes the month without touching the selected day.
  const [month, setMonth] = useStateOf(sheet.visible, monthOf(parseDay(value) ?? today));
  return (
    <Sheet
      {...sheet}
      footer={
        <Button title={day ? `确定 ${day}` : '请选择日期'} disabled={!day} onPress={() => onPick(day)} />
      }
    >
      <MonthGrid
        yearArrows
        month={month}
        onMonthChange={setMonth}
        selected={day}
        today={ymd(today)}
        onPick={setDay}
      />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.border },
  hint: { ...textStyles.microFaint, marginTop: -spacing.xs, marginBottom: spacing.sm, textAlign: 'right' },
  notice: { ...textStyles.captionFaint, paddingVertical: spacing.xs },
});
