/*
 * Draws one choice as a radio button: name, validity, amount with an optional kind pill, then a
 * line of text for each entry in `lines`. It holds no state. Whether it is checked comes in as
 * `selected`, and a press goes straight back out, because `onPress` and `onLayout` are gathered
 * into `events` and spread onto the Pressable.
 */
import { Pressable, StyleSheet, Text, View, type LayoutChangeEvent } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';

interface CardTileProps {
  name: string;
  validity: string;
  amount: string;
  /**
   * An empty string counts as no kind. The double negation makes it false, so no bare text ends up
   * inside the row's View.
   */
  kind?: string;
  /**
   * Each text is also its React key, so the lines of one tile must differ.
   */
  lines: readonly string[];
  selected: boolean;
  onPress: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/** One choice in a row of cards, or of card items. */
export function CardTile({ name, validity, amount, kind, lines, selected, ...events }: CardTileProps) {
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      {...events}
      style={[styles.tile, selected && styles.selected]}
    >
      <Text numberOfLines={1} style={textStyles.labelBold}>
        {name}
      </Text>
      <Text numberOfLines={1} style={textStyles.captionFaint}>
        {validity}
      </Text>
      <View style={styles.row}>
        <Text style={styles.amount}>{amount}</Text>
        {!!kind && <Pill text={kind} tint={colors.primary} />}
      </View>
      {lines.map((line) => (
        <Text key={line} style={textStyles.captionMuted}>
          {line}
        </Text>
      ))}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    minWidth: 172,
    maxWidth: 240,
    gap: spacing.xs,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  selected: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
  },
  amount: { ...textStyles.title, color: colors.primary },
});
