/*
 * Draws the bookable and occupied blocks of one court, each placed by its start and end minute. A
 * court is redrawn only when its data, size or callbacks differ, and the picked state bypasses
 * that check: every block subscribes to the selection store by itself. A tap goes to `onTap` with
 * the block, and the changed selection comes back through the store.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';

import { colors, font, Icon, pressedState } from '@/components/ui';
import { gridBlockText, gridCellBox, type GridGeometry } from '@/lib/work/courts/geometry';
import { cellState, cellTexts, cellVariants, type GridColumn } from '@/lib/work/courts/grid';
import { GRID_CELL_STATES } from '@/lib/work/courts/labels';
import { rangeOf } from '@/lib/work/courts/occupancy';
import { cellKey, type PickedSlots } from '@/lib/work/courts/selection';
import type { SpaceSlot } from '@/lib/work/courts/types';

const INSET = 1.5;
/**
 * Width that a block's text cannot use: two insets of 1.5 and two paddings of 4 make 11, which
 * leaves 2 to spare. Adjust it when either of those changes.
 */
const BESIDE_TEXT = 13;

interface GridCourtProps {
  column: GridColumn;
  width: number;
  geometry: GridGeometry;
  picked: PickedSlots;
  /** Must stay the same function, or every block is drawn again. */
  onTap: (block: SpaceSlot) => void;
}

/**
 * Compares by content, since reloaded records are new objects even when nothing changed. The cheap
 * identity checks come first in the comparison, so this text is built only if they pass.
 */
const looks = ({ column, width, geometry }: GridCourtProps) => JSON.stringify([column, width, geometry]);

/** One court's blocks. Every reload brings new records, mostly the same: only a court that differs is drawn again. */
export const GridCourt = memo(
  Court,
  (a, b) => a.picked === b.picked && a.onTap === b.onTap && looks(a) === looks(b),
);

/**
 * Passed to `memo` above its own definition, which works because function declarations are
 * hoisted. A `const` arrow function here would fail when the module loads.
 */
function Court({ column, ...shared }: GridCourtProps) {
  return (
    <View style={{ width: shared.width }}>
      {column.blocks.map((block) => (
        <GridBlock key={block.startMin} block={block} spaceName={column.space.name} {...shared} />
      ))}
    </View>
  );
}

/**
 * Takes the shared props unchanged but one block instead of the whole column.
 */
type GridBlockProps = Omit<GridCourtProps, 'column'> & { block: SpaceSlot; spaceName: string };

function GridBlock({ block, spaceName, width, geometry, picked, onTap }: GridBlockProps) {
  const key = cellKey(block);
  // The selector returns a boolean, so a change to the selection redraws only the blocks whose own
  // state flips, not the whole grid.
  const isPicked = useStore(picked.store, (slots) => slots.has(key));
  const box = gridCellBox(block.startMin, block.endMin, geometry);
  const { fill, ink } = GRID_CELL_STATES[cellState(block)];
  // Picks the text variant and font size for the space left: in a column of 80 points, the text
  // gets 67. The height is that of the block, so short bookings may get fewer or smaller lines.
  const { lines, fontSize, lineHeight } = gridBlockText({
    width: width - BESIDE_TEXT,
    height: box.height,
    variants: cellVariants(block),
  });

  return (
    <Pressable
      role="button"
      aria-label={`${spaceName} ${rangeOf(block)} ${cellTexts(block).join('，')}`}
      {...pressedState(isPicked)}
      onPress={() => onTap(block)}
      style={[styles.block, box, { backgroundColor: fill }]}
    >
      {lines.map(({ text, rows }, index) => (
        <Text
          key={index}
          numberOfLines={rows}
          allowFontScaling={false}
          style={[
            styles.line,
            rows === 1 && styles.single,
            index === 0 && styles.first,
            { fontSize, lineHeight, color: ink },
          ]}
        >
          {text}
        </Text>
      ))}
      {isPicked && (
        <View style={styles.frame}>
          <Icon name="checkmark" size={10} color={colors.white} style={styles.check} />
        </View>
      )}
    </Pressable>
  );
}

/**
 * `block` sets the sides, while the box from `gridCellBox` is applied after it and wins where both
 * set a value. `frame` lets touches through, so a picked block can be tapped again.
 */
const styles = StyleSheet.create({
  block: {
    position: 'absolute',
    left: INSET,
    right: INSET,
    justifyContent: 'center',
    overflow: 'hidden',
    paddingHorizontal: 4,
    borderRadius: 6,
  },
  /** In low blocks a line is lower than its characters, and would cut off their tops and bottoms. */
  line: { marginTop: -2, paddingTop: 2, textAlign: 'center' },
  /** Only for a single line. Under two lines, this would show the top of a third. */
  single: { marginBottom: -1, paddingBottom: 1 },
  first: { fontWeight: font.weight.bold },
  frame: {
    position: 'absolute',
    inset: 0,
    alignItems: 'flex-end',
    borderWidth: 2,
    borderRadius: 6,
    borderColor: colors.primary,
    pointerEvents: 'none',
  },
  check: { paddingHorizontal: 1, borderBottomLeftRadius: 4, backgroundColor: colors.primary },
});
