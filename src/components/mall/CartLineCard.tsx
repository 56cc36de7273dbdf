import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  CheckMark,
  colors,
  HIT_SLOP_TEXT,
  IconButton,
  Picture,
  Pressable,
  radius,
  spacing,
  Stepper,
  textStyles,
} from '@/components/ui';
import type { CartItem } from '@/lib/mall/types';

import { PriceText } from './PriceText';

interface Props {
  line: CartItem;
  selected: boolean;
  onToggle: () => void;
  onCount: (count: number) => void;
  onRemove: () => void;
}

export function CartLineCard({ line, selected, onToggle, onCount, onRemove }: Props) {
  const { name, specName, count } = line;
  const fullName = `${name} ${specName}`.trim();
  return (
    <Card role="group" aria-label={fullName} style={styles.card}>
      <Pressable
        role="checkbox"
        aria-label={fullName}
        aria-checked={selected}
        hitSlop={HIT_SLOP_TEXT}
        onPress={onToggle}
      >
        <CheckMark shape="round" checked={selected} size={24} />
      </Pressable>
      <Picture uri={line.image} style={styles.image} />
      <View style={styles.body}>
        <View style={styles.row}>
          <View style={styles.texts}>
            <Text numberOfLines={1} style={textStyles.subtitle}>
              {name}
            </Text>
            {!!specName && <Text style={textStyles.captionFaint}>{specName}</Text>}
          </View>
          <IconButton
            icon="trash-outline"
            label="移除"
            size={18}
            color={colors.inkTertiary}
            onPress={onRemove}
            style={styles.control}
          />
        </View>
        <View style={styles.row}>
          <View style={styles.texts}>
            <PriceText value={line} />
          </View>
          <Stepper of="数量" value={count} onChange={onCount} />
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: spacing.md },
  image: { width: 60, height: 60, borderRadius: radius.sm },
  body: { flex: 1, gap: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  texts: { flex: 1, gap: 2 },
  control: { width: 30, height: 30 },
});
