import { StyleSheet, Text } from 'react-native';

import { colors, font } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { cashPartText } from '@/lib/mall/labels';
import type { Price } from '@/lib/mall/types';

const SIZES = {
  sm: { points: font.size.base, rest: font.size.sm },
  md: { points: font.size.xl, rest: font.size.md },
  lg: { points: font.size.display, rest: font.size.lg },
};

interface Props {
  value: Price;
  size?: keyof typeof SIZES;
  /** The text between the points and the cash. */
  plus?: string;
}

export function PriceText({ value, size = 'sm', plus }: Props) {
  const { points, rest } = SIZES[size];
  return (
    <Text style={[styles.price, { fontSize: rest }]}>
      <Text style={[styles.points, { fontSize: points }]}>{formatNumber(value.integral)}</Text>
      {` 积分${cashPartText(value.price, plus)}`}
    </Text>
  );
}

const styles = StyleSheet.create({
  price: { fontWeight: font.weight.semibold, color: colors.accent },
  points: { fontWeight: font.weight.heavy },
});
