import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';

import { colors, font, Icon, radius } from '@/components/ui';
import type { CourtDay } from '@/lib/booking/courtDay';
import { cellView, ROW_HEIGHT, type GridColumn } from '@/lib/booking/grid';
import { isFocused, type FocusSpec } from '@/lib/booking/presets';
import { pickOf, slotKey, togglePick } from '@/lib/booking/selection';
import { minToHHMM } from '@/lib/format/time';

import { cellLooks } from './cellLooks';

interface RowProps {
  courtDay: CourtDay;
  time: number;
  past: boolean;
  focus: FocusSpec | null;
  onOpenOrder: (orderId: number) => void;
}

/** Memoised: as the clock moves on, only the row that turns past is drawn again. */
export const CourtRow = memo(function CourtRow(row: RowProps) {
  return (
    <View style={styles.row}>
      {row.courtDay.columns.map((column) => (
        <Cell key={column.space.spaceId} column={column} {...row} />
      ))}
    </View>
  );
});

// A single Text, not a Pressable around one: a large hall has over 700 cells.
function Cell({
  courtDay: { selection },
  column,
  time,
  past,
  focus,
  onOpenOrder,
}: RowProps & { column: GridColumn }) {
  const { space, width, cellAt } = column;
  const key = slotKey(space.spaceId, time);
  const selected = useStore(selection, (picks) => key in picks);
  const cell = cellAt.get(time);
  const view = cellView(cell, { selected, past, focus: isFocused(focus, space.spaceName, time) });
  const place = `${space.spaceName} ${minToHHMM(time)}`;

  function press() {
    if (!cell) return;
    if (view.press === 'open-order') onOpenOrder(cell.orderId);
    else selection.setState((picks) => togglePick(picks, pickOf(space, cell)), true);
  }

  return (
    <Text
      role="button"
      aria-label={view.checked ? `我的预订 ${place}` : `${place} ${view.text}`}
      aria-disabled={!view.press}
      aria-selected={selected}
      aria-pressed={selected}
      allowFontScaling={false}
      suppressHighlighting
      onPress={view.press ? press : undefined}
      style={[styles.cell, cellLooks[view.look], { width: width - 2 * GAP }]}
    >
      {view.checked ? <Icon name="checkmark-sharp" size={20} color={colors.white} /> : view.text}
    </Text>
  );
}

const GAP = 3;
const CELL_HEIGHT = ROW_HEIGHT - 2 * GAP;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: ROW_HEIGHT },
  cell: {
    height: CELL_HEIGHT,
    margin: GAP,
    borderWidth: 1,
    borderRadius: radius.sm,
    fontSize: font.size.md,
    fontWeight: font.weight.bold,
    lineHeight: CELL_HEIGHT - 2,
    textAlign: 'center',
    userSelect: 'none',
  },
});
