/*
 * Shows one item of the mall and lets the user put it in the cart or redeem it at once. The goods
 * id and stadium id come from the route; the loaded goods and the tapped variant together give
 * sku, and both buttons act on that sku. Redeeming goes through one redemption object, either by
 * way of the delivery sheet or straight to a confirmation.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { DeliverySheet } from '@/components/mall/DeliverySheet';
import { GoodsDetails } from '@/components/mall/GoodsDetails';
import { AppHeader, BottomBar, Button, LoadFace, Screen, showAlert } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { addToCart, getMallGoods } from '@/lib/mall/api';
import { priceText } from '@/lib/mall/labels';
import { defaultDeliveryType, isPhysical } from '@/lib/mall/rules';
import { useRedemption } from '@/lib/mall/useRedemption';
import { useScreenParams } from '@/lib/navigation/pane';
import { pointsSpent } from '@/lib/points/spending';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';

export default function MallGoodsScreen() {
  const params = useScreenParams();
  const goodsId = num(params.id);
  const stadiumId = num(params.sid);

  const load = useLoad(() => getMallGoods(goodsId, stadiumId), [goodsId, stadiumId], {
    reloadOn: pointsSpent,
  });
  const goods = load.data;
  const [chosenId, setChosenId] = useState(0);
  // With no match for chosenId the first variant counts as chosen. Given items 11 and 12, the
  // starting 0 gives 11, a tap on 12 gives 12, and should a reload drop 12, it is 11 again. Goods
  // without variants leave sku undefined.
  const sku = goods?.items.find(({ itemId }) => itemId === chosenId) ?? goods?.items[0];

  // Rebuilt on each render, so the order line follows the chosen variant; it is empty until there
  // is one.
  const redemption = useRedemption({
    stadiumId,
    lines: sku ? [{ ...sku, count: 1 }] : [],
    failure: '兑换失败',
  });

  const adding = useAction();
  function onAddToCart() {
    if (!requireAuth() || !goods || !sku) return;
    void adding.run({
      request: () => addToCart(stadiumId, goodsId, sku.itemId, 1, defaultDeliveryType(goods.goodsType)),
      onMade: () =>
        void showAlert('已加入购物车', '可在购物车统一结算。', [
          { text: '继续逛逛', style: 'cancel' },
          { text: '去购物车', onPress: () => router.push(`/mall/cart?sid=${stadiumId}`) },
        ]),
      onError: '加入失败',
    });
  }

  function onRedeem() {
    if (!requireAuth() || !goods) return;
    if (!sku) return void showAlert('提示', '该商品暂不可兑换');
    // Physical goods need a delivery choice first, so this only opens the sheet below. Other goods
    // pass empty delivery details and ask in an alert.
    if (isPhysical(goods)) return redemption.setChoosingDelivery(true);
    const message = `用 ${priceText(sku)} 兑换「${goods.name}」？`;
    redemption.doRedeem({}, { title: '确认兑换', message, confirmText: '确认兑换', cancelText: '再想想' });
  }

  const bar = goods && (
    <BottomBar row>
      <Button
        variant="outline"
        icon="cart-outline"
        title="加入购物车"
        loading={adding.busy}
        onPress={onAddToCart}
        style={styles.add}
      />
      <Button title="立即兑换" loading={redemption.busy} onPress={onRedeem} style={styles.redeem} />
    </BottomBar>
  );

  return (
    <Screen scroll header={<AppHeader back title="商品详情" />} footer={bar}>
      <LoadFace load={load} empty={{ icon: 'gift-outline', title: '商品不存在或已下架' }}>
        {(shown) => <GoodsDetails goods={shown} sku={sku} onSelect={setChosenId} />}
      </LoadFace>
      {goods && sku && (
        <DeliverySheet
          title="确认兑换"
          what={`${goods.name} · ${sku.name}`}
          price={sku}
          redemption={redemption}
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  add: { flex: 1, paddingHorizontal: 0 },
  redeem: { flex: 1.4, paddingHorizontal: 0 },
});
