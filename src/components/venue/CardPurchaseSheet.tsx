import { router } from 'expo-router';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, Sheet, spacing, textStyles } from '@/components/ui';
import { orderCard } from '@/lib/cards/purchase';
import type { CardOfferItem, CardTypeOffer } from '@/lib/cards/types';
import { yuan } from '@/lib/format/money';
import { useAction } from '@/lib/load/useAction';
import { ordersChanged } from '@/lib/orders/changes';

import { ActionPill, Tag } from './Tag';

interface CardPurchaseSheetProps {
  stadiumId: number;
  /** The sheet is open while there is one. */
  offer: CardTypeOffer | null;
  onClose: () => void;
}

export function CardPurchaseSheet({ stadiumId, offer, onClose }: CardPurchaseSheetProps) {
  const purchase = useAction();

  const doBuy = (card: CardTypeOffer, item: CardOfferItem) =>
    purchase.run({
      name: item.itemId,
      request: () => orderCard(stadiumId, card, item),
      announces: ordersChanged,
      onDone(orderId) {
        onClose();
        router.push(`/payment?orderId=${orderId}`);
      },
      isUnpaid: () => true,
      onError: '购卡失败',
      onUnconfirmed: onClose,
    });

  return (
    <Sheet
      visible={offer !== null}
      title={offer?.name || '购买会员卡'}
      maxHeightRatio={0.7}
      onClose={onClose}
    >
      <Text style={styles.tip}>选择购买档位，下单后可用会员卡余额或微信支付</Text>
      {offer?.items.map((item) => (
        <ItemCard
          key={item.itemId}
          item={item}
          disabled={purchase.busy}
          buying={purchase.running === item.itemId}
          onPress={() => doBuy(offer, item)}
        />
      ))}
    </Sheet>
  );
}

interface ItemCardProps {
  item: CardOfferItem;
  disabled: boolean;
  buying: boolean;
  onPress: () => void;
}

function ItemCard({ item, disabled, buying, onPress }: ItemCardProps) {
  const { name, validDays, price, originalPrice } = item;
  const reduced = originalPrice > price;
  return (
    <Pressable role="button" aria-busy={buying} disabled={disabled} onPress={onPress} style={styles.item}>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {name}
        </Text>
        <View style={styles.terms}>
          {validDays !== 0 && <Text style={textStyles.captionMuted}>{`有效期 ${validDays} 天`}</Text>}
          {reduced && <Tag text={`省 ${yuan(originalPrice - price)}`} color={colors.accent} />}
        </View>
      </View>
      <View style={styles.prices}>
        {reduced && <Text style={[textStyles.captionFaint, styles.struck]}>{yuan(originalPrice)}</Text>}
        <Text style={styles.price}>{yuan(price)}</Text>
      </View>
      <View style={styles.action}>
        {buying ? <ActivityIndicator size="small" color={colors.primary} /> : <ActionPill>购买</ActionPill>}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tip: { ...textStyles.captionFaint, marginBottom: spacing.xs, textAlign: 'center' },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    padding: 14,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  texts: { flex: 1, gap: spacing.xs },
  terms: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  prices: { alignItems: 'flex-end' },
  struck: { textDecorationLine: 'line-through' },
  price: { ...textStyles.heading, fontWeight: font.weight.heavy, color: colors.accent },
  action: { minWidth: 48 },
});
