import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { Card, Chip, colors, Picture, radius, spacing, textStyles } from '@/components/ui';
import { isPhysical } from '@/lib/mall/rules';
import type { MallGoods, MallSku } from '@/lib/mall/types';

import { PriceText } from './PriceText';

const WIDEST_SQUARE = 440;

interface Props {
  goods: MallGoods;
  sku: MallSku | undefined;
  onSelect: (itemId: number) => void;
}

export function GoodsDetails({ goods, sku, onSelect }: Props) {
  const fitted = useSafeAreaFrame().width > WIDEST_SQUARE;
  return (
    <>
      <Card style={styles.card}>
        <Picture
          uri={goods.image}
          contentFit={fitted ? 'contain' : 'cover'}
          style={fitted ? styles.fitted : styles.square}
        />
        <View style={styles.texts}>
          <Text role="heading" style={styles.name}>
            {goods.name}
          </Text>
          <PriceText size="lg" value={sku ?? { integral: goods.minIntegral, price: 0 }} />
          <Text style={textStyles.detailFaint}>
            {`库存 ${(sku ?? goods).stock} · ${isPhysical(goods) ? '实物商品' : '虚拟商品'}`}
          </Text>
        </View>
      </Card>
      {goods.items.length > 1 && (
        <Card padded style={styles.variants}>
          <Text style={textStyles.title}>规格</Text>
          <View style={styles.chips}>
            {goods.items.map(({ itemId, name }) => (
              <Chip
                key={itemId}
                label={name}
                selected={itemId === sku?.itemId}
                onPress={() => onSelect(itemId)}
              />
            ))}
          </View>
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden' },
  square: { width: '100%', aspectRatio: 1 },
  fitted: {
    width: 360,
    height: 360,
    alignSelf: 'center',
    marginTop: spacing.lg,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  texts: { gap: spacing.xs, padding: spacing.lg },
  name: { ...textStyles.headline, lineHeight: 28 },
  variants: { gap: spacing.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
