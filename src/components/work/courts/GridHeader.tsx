/*
 * Draws the two rows above the court grid: back button, title and date picker, then campus chips,
 * free count, legend and the share button. It holds no state of its own: a new date or campus goes
 * out through the callbacks and comes back as a prop. While the day is null, the free count is
 * left out, the legend uses its standard order and sharing is disabled.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BackButton, colors, SideScroller, spacing, textStyles } from '@/components/ui';
import { CampusChips, HeaderAction } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { goBack } from '@/lib/navigation/goBack';
import type { GridDay } from '@/lib/work/courts/grid';
import { GRID_CELL_STATES, GRID_LEGEND_ORDER } from '@/lib/work/courts/labels';

import { SpaceDatePicker } from './SpaceDatePicker';

interface GridHeaderProps {
  stadiumId: number | null;
  onStadiumChange: (id: number | null) => void;
  date: string;
  onDateChange: (date: string) => void;
  /**
   * Disables the date picker alone; the campus chips and the share button do not look at it.
   */
  busy: boolean;
  /** Null until the grid is ready. */
  day: GridDay | null;
  onShare: () => void;
}

export function GridHeader({
  stadiumId,
  onStadiumChange,
  date,
  onDateChange,
  busy,
  day,
  onShare,
}: GridHeaderProps) {
  // The inset is added as padding, not margin, so the header's background also fills the strip
  // behind the status bar. An inset of 44 gives a padding of 46.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top + 2 }]}>
      <View style={styles.row}>
        <BackButton onPress={goBack} style={styles.back} />
        <Text role="heading" numberOfLines={1} style={styles.title}>
          场地预订
        </Text>
        <SpaceDatePicker
          compact
          dense
          instant
          value={date}
          onChange={onDateChange}
          disabled={busy}
          style={styles.picker}
        />
      </View>
      <View style={styles.row}>
        <SideScroller
          inset={spacing.xs}
          gap={10}
          style={styles.scroller}
          contentContainerStyle={styles.legend}
        >
          <CampusChips compact line value={stadiumId} onChange={onStadiumChange} />
          {day && <Text style={textStyles.captionMuted}>{`可预定 ${formatNumber(day.freeCount)} 段`}</Text>}
          {(day?.legend ?? GRID_LEGEND_ORDER).map((state) => (
            <View key={state} style={styles.item}>
              <View style={[styles.dot, { backgroundColor: GRID_CELL_STATES[state].fill }]} />
              <Text style={textStyles.microMuted}>{GRID_CELL_STATES[state].legend}</Text>
            </View>
          ))}
        </SideScroller>
        <HeaderAction label="转发" disabled={!day} onPress={onShare} />
      </View>
    </View>
  );
}

/**
 * The picker starts at 244 wide and may shrink, while the title takes up spare width, so on a
 * narrow screen it is the picker that gives way.
 */
const styles = StyleSheet.create({
  header: {
    gap: 2,
    paddingBottom: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, paddingHorizontal: spacing.sm },
  back: { marginRight: -spacing.sm },
  title: { ...textStyles.title, flexGrow: 1 },
  picker: { flexShrink: 1, flexBasis: 244 },
  scroller: { flex: 1 },
  legend: { alignItems: 'center' },
  item: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
