import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, radius, shadow, spacing, textStyles } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';

import { Figure } from './Figure';

export interface StatTileProps {
  label: string;
  value?: number | string | null;
  unit?: string;
  /** Not shown when there is a change line. */
  hint?: string;
  tint?: string;
  onPress?: () => void;
  loading?: boolean;
  /** The change against the comparison period, in percent. */
  delta?: number | null;
  deltaLabel?: string;
  /** Takes a whole line. */
  wide?: boolean;
  /** Takes a third of a line. */
  compact?: boolean;
}

const NO_VALUE = '—';

function valueText({ value, loading }: StatTileProps): string {
  if (loading || value == null) return NO_VALUE;
  return typeof value === 'number' ? formatNumber(value) : value;
}

export function StatTile(props: StatTileProps) {
  const {
    label,
    unit,
    hint,
    tint = colors.primary,
    onPress,
    delta,
    deltaLabel = '环比',
    wide,
    compact,
  } = props;
  const text = valueText(props);
  const known = text !== NO_VALUE;
  const size = wide ? font.size.xxl : compact ? font.size.lg : font.size.xl;
  const look = [styles.tile, compact && styles.compact, wide && styles.wide];

  const content = (
    <>
      <Text numberOfLines={1} style={textStyles.captionMuted}>
        {label}
      </Text>
      <Figure text={text} unit={known ? unit : undefined} size={size} color={tint} />
      {known && delta != null ? (
        <ChangeLine label={deltaLabel} delta={delta} />
      ) : (
        !!hint && (
          <Text numberOfLines={2} style={textStyles.microFaint}>
            {hint}
          </Text>
        )
      )}
    </>
  );

  if (!onPress) return <View style={look}>{content}</View>;
  return (
    <Pressable role="button" onPress={onPress} style={({ pressed }) => [look, pressed && styles.pressed]}>
      {content}
    </Pressable>
  );
}

// Red rises and green falls, as on a Chinese market board.
const TRENDS = {
  up: { word: '上升', color: colors.accent, icon: 'arrow-up' },
  down: { word: '下降', color: colors.teal, icon: 'arrow-down' },
  flat: { word: '持平', color: colors.inkTertiary, icon: null },
} as const;

function ChangeLine({ label, delta }: { label: string; delta: number }) {
  const { word, color, icon } = TRENDS[delta > 0 ? 'up' : delta < 0 ? 'down' : 'flat'];
  return (
    <View style={styles.change}>
      <Text style={textStyles.microFaint}>{label + word}</Text>
      <Text style={[styles.percent, { color }]}>{`${Math.abs(delta)}%`}</Text>
      {icon && <Icon name={icon} size={12} color={color} />}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    ...shadow.card,
    flexGrow: 1,
    flexBasis: '46%',
    gap: 2,
    padding: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  compact: { flexBasis: '30%', padding: 10 },
  wide: { flexBasis: '100%' },
  pressed: { opacity: 0.85 },
  change: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 3 },
  percent: { ...textStyles.tag, fontWeight: font.weight.bold },
});
