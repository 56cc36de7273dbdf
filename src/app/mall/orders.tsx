/*
 * Lists the redemptions made at one stadium, a card for each order. The stadium id comes from the
 * route, and the cards only display what was loaded, with no actions of their own.
 */
import { StyleSheet, Text, View } from 'react-native';

import { PriceText } from '@/components/mall/PriceText';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Card,
  colors,
  LoadFace,
  Picture,
  radius,
  Screen,
  spacing,
  textStyles,
  useLines,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { listMallOrders } from '@/lib/mall/api';
import { deliveryText } from '@/lib/mall/labels';
import type { MallOrder } from '@/lib/mall/types';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';

const TITLE = '兑换记录';

function MallOrdersScreen() {
  const stadiumId = num(useScreenParams().sid);
  // An id of 0 names no stadium, so the load stays disabled.
  const load = useLoad(() => listMallOrders(stadiumId), [stadiumId], { enabled: stadiumId > 0 });

  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace load={load} empty={{ icon: 'gift-outline', title: '还没有兑换记录' }}>
        {(orders) => orders.map((order) => <MallOrderCard key={order.orderId} order={order} />)}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, MallOrdersScreen);

/**
 * The delivery and date rows are left out when their text is empty. The double negation turns an
 * empty string into false, since a bare string may not stand directly inside a View.
 */
function MallOrderCard({ order }: { order: MallOrder }) {
  const delivery = deliveryText(order);
  const deliveryLines = useLines(1);
  return (
    <Card role="group" aria-label={order.goodsName} style={styles.card}>
      <Picture uri={order.image} style={styles.image} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text numberOfLines={2} style={styles.name}>
            {order.goodsName}
          </Text>
          <Text style={styles.status}>{order.statusText}</Text>
        </View>
        <PriceText value={{ integral: order.integral, price: order.amount }} />
        {!!delivery && (
          <Text numberOfLines={deliveryLines} style={textStyles.captionMuted}>
            {delivery}
          </Text>
        )}
        {!!order.createdAt && <Text style={textStyles.captionFaint}>{order.createdAt}</Text>}
      </View>
    </Card>
  );
}

/**
 * The flexible text column takes the width beside the picture, and the name takes what the status
 * leaves, so long names wrap instead of pushing the status out. Name and status share a line
 * height of 21, which keeps their first lines level.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: spacing.md, padding: 14 },
  image: { width: 60, height: 60, borderRadius: radius.sm },
  texts: { flex: 1, gap: 3 },
  head: { flexDirection: 'row', gap: spacing.sm },
  name: { ...textStyles.subtitle, flex: 1, lineHeight: 21 },
  status: { ...textStyles.label, lineHeight: 21, color: colors.inkSecondary },
});
