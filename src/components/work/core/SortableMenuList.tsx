import { useRef, useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, IconButton, radius, shadow, spacing, textStyles, tintBg } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { clamp } from '@/lib/format/number';
import { dragShift, dragTargetIndex, type RowDrag } from '@/lib/work/core/commonMenu';
import type { WorkMenuItem } from '@/lib/work/core/menu';

import { useHoldToDrag } from './useHoldToDrag';

const ROW_HEIGHT = 44;

interface SortableMenuListProps {
  items: readonly WorkMenuItem[];
  /** How many of the first rows reach the home. */
  homeCount: number;
  onMove: (from: number, to: number) => void;
  onRemove: (key: string) => void;
  /** The page around the list must hold still during a drag. */
  onDragging: (dragging: boolean) => void;
}

export function SortableMenuList({ items, ...list }: SortableMenuListProps) {
  const [drag, setDrag] = useState<RowDrag | null>(null);

  function onDrag(next: RowDrag | null) {
    setDrag(next);
    list.onDragging(next !== null);
  }

  return (
    <View role="list" style={styles.panel}>
      {items.map((item, index) => (
        <SortableRow
          key={item.key}
          {...list}
          item={item}
          index={index}
          count={items.length}
          drag={drag}
          onDrag={onDrag}
        />
      ))}
    </View>
  );
}

interface SortableRowProps extends Pick<SortableMenuListProps, 'homeCount' | 'onMove' | 'onRemove'> {
  item: WorkMenuItem;
  index: number;
  count: number;
  drag: RowDrag | null;
  onDrag: (drag: RowDrag | null) => void;
}

function SortableRow({ item, index, count, homeCount, drag, onDrag, onMove, onRemove }: SortableRowProps) {
  const { key, label, icon, tint } = item;
  const offHome = index >= homeCount;
  const dragged = drag?.from === index;

  // The row follows the finger without a redraw. The list is redrawn only when the row reaches a new slot.
  const [offset] = useState(() => new Animated.Value(0));
  const slot = useRef(index);

  function aimAt(to: number) {
    slot.current = to;
    onDrag({ from: index, to });
  }

  const gesture = useHoldToDrag({
    onStart: () => aimAt(index),
    onMove(dy) {
      const travel = clamp(dy, -index * ROW_HEIGHT, (count - 1 - index) * ROW_HEIGHT);
      offset.setValue(travel);
      const to = dragTargetIndex(index, travel, ROW_HEIGHT, count);
      if (to !== slot.current) aimAt(to);
    },
    onEnd() {
      offset.setValue(0);
      onDrag(null);
      if (slot.current !== index) onMove(index, slot.current);
    },
  });

  return (
    <Animated.View
      {...gesture}
      role="listitem"
      aria-label={`${label}，第 ${index + 1} 个${offHome ? '，不在首页' : ''}，长按拖动排序`}
      style={[
        styles.row,
        index > 0 && (index === homeCount ? styles.homeBoundary : styles.divided),
        dragged && styles.dragged,
        { top: drag ? dragShift(index, drag) * ROW_HEIGHT : 0, transform: [{ translateY: offset }] },
      ]}
    >
      <Icon name="reorder-three-outline" color={colors.inkTertiary} />
      <View style={[styles.plate, { backgroundColor: tintBg(tint) }]}>
        <Icon name={icon} size={16} color={tint} />
      </View>
      <Text numberOfLines={1} style={[styles.label, offHome && styles.offHome]}>
        {label}
      </Text>
      {offHome && <Pill text="不在首页" />}
      <IconButton
        icon="arrow-up"
        label={`上移 ${label}`}
        disabled={index === 0}
        onPress={() => onMove(index, index - 1)}
        size={18}
        color={colors.inkSecondary}
        style={styles.button}
      />
      <IconButton
        icon="arrow-down"
        label={`下移 ${label}`}
        disabled={index === count - 1}
        onPress={() => onMove(index, index + 1)}
        size={18}
        color={colors.inkSecondary}
        style={styles.button}
      />
      <IconButton
        icon="remove-circle"
        label={`移出常用 ${label}`}
        color={colors.accent}
        onPress={() => onRemove(key)}
        style={styles.button}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { borderRadius: radius.lg, backgroundColor: colors.surface },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: 10,
    userSelect: 'none',
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  homeBoundary: { borderTopWidth: 1, borderTopColor: colors.primary },
  dragged: {
    zIndex: 1,
    borderTopWidth: 0,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
    ...shadow.float,
  },
  plate: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: radius.sm },
  label: { ...textStyles.body, flex: 1 },
  offHome: { color: colors.inkSecondary },
  button: { width: 28, height: 28 },
});
