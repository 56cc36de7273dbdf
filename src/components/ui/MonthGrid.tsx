import { Pressable, StyleSheet, Text, View } from 'react-native';

import { addMonths, monthWeeks, weekdayHeads, type FirstWeekday, type Month } from '@/lib/format/calendar';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, radius } from '@/lib/theme/tokens';

import { pressedState } from './Chip';
import { Icon } from './Icon';

/** Days are "YYYY-MM-DD". */
export interface MonthGridProps {
  month: Month;
  /** If given, the grid shows the month's name and arrows above it. */
  onMonthChange?: (month: Month) => void;
  /** Adds arrows that move by a year. */
  yearArrows?: boolean;
  monthText?: (month: Month) => string;
  firstWeekday?: FirstWeekday;
  /** The chosen day, or the first day of a range. */
  selected?: string;
  rangeEnd?: string;
  today?: string;
  isDisabled?: (day: string) => boolean;
  onPick: (day: string) => void;
}

const FIRST_YEAR = 1900;
const LAST_YEAR = 2100;

const plainMonthText = ({ year, month }: Month) => `${year}年${month}月`;

export function MonthGrid({
  month,
  onMonthChange,
  yearArrows,
  monthText = plainMonthText,
  firstWeekday = 0,
  selected,
  rangeEnd,
  today,
  isDisabled,
  onPick,
}: MonthGridProps) {
  const weeks = monthWeeks(month, firstWeekday);

  return (
    <View>
      {onMonthChange && (
        <View style={styles.row}>
          {yearArrows && <Arrow label="上一年" months={-12} from={month} onMove={onMonthChange} />}
          <Arrow label="上个月" months={-1} from={month} onMove={onMonthChange} />
          <Text style={styles.month}>{monthText(month)}</Text>
          <Arrow label="下个月" months={1} from={month} onMove={onMonthChange} />
          {yearArrows && <Arrow label="下一年" months={12} from={month} onMove={onMonthChange} />}
        </View>
      )}
      <View style={styles.row}>
        {weekdayHeads(firstWeekday).map((head) => (
          <Text key={head} style={styles.head}>
            {head}
          </Text>
        ))}
      </View>
      {weeks.map((week, index) => (
        <View key={index} style={styles.row}>
          {week.map(({ day, dayOfMonth, inMonth }) => {
            if (!inMonth) return <View key={day} style={styles.cell} />;
            const chosen = day === selected || day === rangeEnd;
            const inRange =
              !!selected && !!rangeEnd && selected < rangeEnd && selected <= day && day <= rangeEnd;
            const disabled = isDisabled?.(day);
            return (
              <Pressable
                key={day}
                role="button"
                aria-label={day}
                {...pressedState(chosen || inRange)}
                disabled={disabled}
                onPress={() => onPick(day)}
                style={styles.cell}
              >
                {inRange && (
                  <View
                    style={[
                      styles.band,
                      day === selected && styles.bandStart,
                      day === rangeEnd && styles.bandEnd,
                    ]}
                  />
                )}
                <View style={[styles.circle, chosen && styles.circleChosen]}>
                  <Text
                    style={[
                      textStyles.body,
                      day === today && styles.today,
                      disabled && styles.disabled,
                      chosen && styles.chosen,
                    ]}
                  >
                    {dayOfMonth}
                  </Text>
                </View>
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

interface ArrowProps {
  label: string;
  months: number;
  from: Month;
  onMove: (month: Month) => void;
}

function Arrow({ label, months, from, onMove }: ArrowProps) {
  const target = addMonths(from, months);
  const disabled = target.year < FIRST_YEAR || target.year > LAST_YEAR;
  const chevron = {
    name: months < 0 ? 'chevron-back' : 'chevron-forward',
    size: 18,
    color: disabled ? colors.inkDisabled : colors.ink,
  } as const;
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={() => onMove(target)}
      style={styles.arrow}
    >
      <Icon {...chevron} />
      {Math.abs(months) > 1 && <Icon {...chevron} style={styles.secondChevron} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  arrow: { width: 44, height: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  secondChevron: { marginLeft: -12 },
  month: { ...textStyles.title, flex: 1, textAlign: 'center' },
  head: { ...textStyles.captionFaint, flex: 1, lineHeight: 30, textAlign: 'center' },
  cell: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' },
  band: { position: 'absolute', top: 3, bottom: 3, left: 0, right: 0, backgroundColor: colors.primarySoft },
  bandStart: { left: '50%' },
  bandEnd: { right: '50%' },
  circle: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  circleChosen: { backgroundColor: colors.primary },
  today: { fontWeight: font.weight.bold, color: colors.primary },
  disabled: { color: colors.inkDisabled },
  chosen: { fontWeight: font.weight.bold, color: colors.white },
});
