import { Pressable, StyleSheet, Text, View } from 'react-native';

import { badgeText } from '@/lib/format/display';
import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { tintBg } from '@/lib/theme/tintBg';
import { colors, font, radius, spacing } from '@/lib/theme/tokens';

import { useCompact } from './density';
import { Icon } from './Icon';

export interface QuickGridItem {
  key: string;
  label: string;
  icon: IconName;
  tint: string;
  badge?: number;
  /** The corner mark of a grid that is being edited. */
  mark?: 'add' | 'remove';
  onPress: () => void;
  /** Called when the finger goes down, before it is certain that this becomes a press. */
  onPressIn?: () => void;
}

/** A card of functions, four to a line. */
export function QuickGrid({ items }: { items: readonly QuickGridItem[] }) {
  const compact = useCompact();
  return (
    <View style={[styles.grid, compact && styles.compactGrid]}>
      {items.map((item) => (
        <Cell key={item.key} item={item} compact={compact} />
      ))}
    </View>
  );
}

function Cell({ item, compact }: { item: QuickGridItem; compact: boolean }) {
  const { label, icon, tint, badge, mark, onPress, onPressIn } = item;
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      onPressIn={onPressIn}
      style={({ pressed }) => [styles.cell, !compact && styles.roomyCell, pressed && styles.pressed]}
    >
      <View style={[styles.plate, compact && styles.compactPlate, { backgroundColor: tintBg(tint) }]}>
        <Icon name={icon} size={compact ? 20 : 22} color={tint} />
        {!!badge && (
          <View style={[styles.corner, styles.badge]}>
            <Text style={styles.badgeText}>{badgeText(badge)}</Text>
          </View>
        )}
        {mark && (
          <View style={[styles.corner, mark === 'add' && styles.addMark]}>
            <Icon name={mark} size={12} color={colors.white} />
          </View>
        )}
      </View>
      <Text numberOfLines={2} style={[styles.label, !compact && styles.roomyLabel]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    paddingVertical: spacing.sm,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  compactGrid: { rowGap: 10, paddingVertical: 10, paddingHorizontal: spacing.xs },
  cell: { width: '25%', alignItems: 'center', gap: 6, paddingHorizontal: 2 },
  roomyCell: { paddingVertical: 10 },
  pressed: { opacity: 0.7 },
  plate: { width: 46, height: 46, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  compactPlate: { width: 40, height: 40, borderRadius: radius.md },
  corner: {
    position: 'absolute',
    top: -4,
    right: -4,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
  badge: { right: -6, paddingHorizontal: spacing.xs },
  badgeText: { fontSize: 10, fontWeight: font.weight.bold, color: colors.white },
  addMark: { backgroundColor: colors.primary },
  label: { ...textStyles.caption, lineHeight: 17, textAlign: 'center' },
  roomyLabel: { fontSize: font.size.md },
});
