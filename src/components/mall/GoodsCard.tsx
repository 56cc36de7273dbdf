import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Card, colors, font, Picture, spacing, textStyles } from '@/components/ui';
import { lowestPrice } from '@/lib/mall/rules';
import type { MallGoods } from '@/lib/mall/types';

import { PriceText } from './PriceText';

export function GoodsCard({ goods, onPress }: { goods: MallGoods; onPress: () => void }) {
  const outline = useSplitSelectStyle('/mall/[id]', goods.goodsId);
  const inStock = goods.stock > 0;
  return (
    <Card role="button" onPress={onPress} style={[styles.card, outline]}>
      <Picture uri={goods.image} style={[styles.cover, !inStock && styles.soldOut]} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {goods.name}
        </Text>
        <PriceText value={lowestPrice(goods)} plus=" +" />
        <Text style={textStyles.microFaint}>{inStock ? `库存${goods.stock}` : '无货'}</Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { width: '48.5%', overflow: 'hidden' },
  cover: { width: '100%', aspectRatio: 1 },
  soldOut: { opacity: 0.45 },
  texts: { flexGrow: 1, gap: spacing.xs, padding: spacing.md },
  name: { flexGrow: 1, fontSize: 14, lineHeight: 20, fontWeight: font.weight.semibold, color: colors.ink },
});
