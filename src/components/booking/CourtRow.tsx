import { memo } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';

import { colors, Icon } from '@/components/ui';
import type { CourtDay } from '@/lib/booking/courtDay';
import { cellView, type CellState, type GridColumn } from '@/lib/booking/grid';
import { isFocused, type FocusSpec } from '@/lib/booking/presets';
import { pickOf, spacesChosenAt, togglePick } from '@/lib/booking/selection';
import { minToHHMM } from '@/lib/format/time';

import { CellButton } from './CellButton';
import { CellLine } from './CellLine';
import { CELL_GAP } from './cellLooks';

interface RowProps {
  courtDay: CourtDay;
  time: number;
  /** How many of its cells are drawn so far, from the left. */
  drawn: number;
  past: boolean;
  focus: FocusSpec | null;
  onOpenOrder: (orderId: number) => void;
}

// Rows and cells are memoised by hand, which the compiler does not do for the members of a list.

export const CourtRow = memo(function CourtRow({
  courtDay,
  time,
  drawn,
  past,
  focus,
  onOpenOrder,
}: RowProps) {
  const { columns, selection } = courtDay;
  const chosen = useStore(
    selection,
    useShallow((picks) => spacesChosenAt(picks, time)),
  );
  return (
    <CellLine>
      {columns.slice(0, drawn).map((column) => (
        <Cell
          key={column.space.spaceId}
          column={column}
          time={time}
          selection={selection}
          selected={chosen.includes(column.space.spaceId)}
          past={past}
          focus={isFocused(focus, column.space.spaceName, time)}
          onOpenOrder={onOpenOrder}
        />
      ))}
    </CellLine>
  );
});

interface CellProps extends CellState, Pick<RowProps, 'time' | 'onOpenOrder'> {
  column: GridColumn;
  selection: CourtDay['selection'];
}

const Cell = memo(function Cell({ column, time, selection, selected, past, focus, onOpenOrder }: CellProps) {
  const { space, width, cellAt } = column;
  const cell = cellAt.get(time);
  const view = cellView(cell, { selected, past, focus });
  const place = `${space.spaceName} ${minToHHMM(time)}`;

  function press() {
    if (!cell) return;
    if (view.press === 'open-order') onOpenOrder(cell.orderId);
    else selection.setState((picks) => togglePick(picks, pickOf(space, cell)), true);
  }

  return (
    <CellButton
      label={view.checked ? `我的预订 ${place}` : `${place} ${view.text}`}
      look={view.look}
      selected={selected}
      width={width - 2 * CELL_GAP}
      onPress={view.press ? press : undefined}
    >
      {view.checked ? <Icon name="checkmark-sharp" size={20} color={colors.white} /> : view.text}
    </CellButton>
  );
});
