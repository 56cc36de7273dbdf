/*
 * Draws one labelled horizontal bar with its amount written at the end. The filled length is
 * `cents` against `max`, and the colours inside it divide that length by their own amounts. The
 * two are independent: the parts are not checked to add up to `cents`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing, textStyles, useTextWidth } from '@/components/ui';
import { fittedFigureSize } from '@/lib/work/kit/figureSize';
import { symbolFirst } from '@/lib/work/kit/money';

interface AmountBarProps {
  label: string;
  /**
   * At zero or below the track stays empty, but the amount is still written out.
   */
  cents: number;
  /** The amount that fills the whole track. */
  max: number;
  /**
   * The colour is also the React key, so no two parts drawn in one bar may share it.
   */
  parts: readonly { cents: number; color: string }[];
}

/**
 * Used for both the column and the font fitting, which must agree for a long amount to fit its
 * column.
 */
const AMOUNT_WIDTH = 96;

export function AmountBar({ label, cents, max, parts }: AmountBarProps) {
  const labelWidth = useTextWidth(26);
  const amountWidth = useTextWidth(AMOUNT_WIDTH);
  const amount = symbolFirst(cents);
  // With `cents` 3000 and `max` 12000 the fill is 25% of the track; parts of 2000 and 1000 then
  // take two thirds and one third of it. The cap at 100 keeps a larger amount inside the track.
  return (
    <View style={styles.row}>
      <Text style={[textStyles.microMuted, { width: labelWidth }]}>{label}</Text>
      <View style={styles.track}>
        {cents > 0 && (
          <View style={[styles.filled, { width: `${Math.min(100, (cents * 100) / max)}%` }]}>
            {parts
              .filter((part) => part.cents > 0)
              .map((part) => (
                <View key={part.color} style={{ flex: part.cents, backgroundColor: part.color }} />
              ))}
          </View>
        )}
      </View>
      <Text
        numberOfLines={1}
        style={[
          styles.amount,
          { width: amountWidth, fontSize: fittedFigureSize(amount, font.size.sm, AMOUNT_WIDTH) },
        ]}
      >
        {amount}
      </Text>
    </View>
  );
}

/**
 * `minWidth` keeps a tiny share visible, and the hidden overflow clips the coloured parts to the
 * rounded ends.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  track: { flex: 1, height: 8, borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
  filled: {
    height: '100%',
    minWidth: 4,
    flexDirection: 'row',
    gap: 1,
    borderRadius: radius.pill,
    overflow: 'hidden',
  },
  amount: { ...textStyles.label, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
