import { StyleSheet, Text, View } from 'react-native';

import {
  colors,
  dimmedWhenPressed,
  font,
  HIT_SLOP_TEXT,
  Icon,
  type IconName,
  Pressable,
  radius,
  spacing,
  textStyles,
  useLines,
} from '@/components/ui';

import { PickedCount } from '../options/PickedCount';

interface FilterEntryProps {
  /** The filter's current choice, or its wording for all. */
  text: string;
  active?: boolean;
  onPress: () => void;
  onClear?: () => void;
  icon?: IconName;
  count?: number;
  accessibilityLabel?: string;
}

export function FilterEntry({
  text,
  active,
  onPress,
  onClear,
  icon,
  count = 0,
  accessibilityLabel,
}: FilterEntryProps) {
  const clear = active ? onClear : undefined;
  const ink = active ? colors.primary : colors.inkTertiary;
  return (
    <View style={[styles.pill, active && styles.activePill]}>
      <Pressable
        role="button"
        aria-label={accessibilityLabel ?? text}
        hitSlop={HIT_SLOP_TEXT}
        onPress={() => onPress()}
        style={dimmedWhenPressed([styles.main, clear && styles.beforeClear])}
      >
        {icon && <Icon name={icon} size={14} color={ink} />}
        <Text numberOfLines={useLines(1)} style={[styles.text, active && styles.activeText]}>
          {text}
        </Text>
        {active && <PickedCount active count={count} />}
        {!clear && <Icon name="chevron-down" size={12} color={ink} />}
      </Pressable>
      {clear && (
        <Pressable
          role="button"
          aria-label={`清除${text}`}
          hitSlop={8}
          onPress={() => clear()}
          style={styles.clear}
        >
          <Icon name="close-circle" size={15} color={ink} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    maxWidth: 220,
    minHeight: 32,
    flexDirection: 'row',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
  activePill: { borderColor: colors.primarySoft, backgroundColor: colors.primarySoft },
  main: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.xs, paddingHorizontal: 10 },
  beforeClear: { paddingRight: 0 },
  clear: { justifyContent: 'center', paddingLeft: spacing.xs, paddingRight: 6 },
  text: { ...textStyles.detailMuted, flexShrink: 1 },
  activeText: { fontWeight: font.weight.semibold, color: colors.primary },
});
