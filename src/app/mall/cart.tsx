/*
 * Shows the cart of one stadium, where lines can be ticked, counted, removed and redeemed
 * together. The ticked lines are derived from the loaded cart and the ids left out, and the total,
 * the price and the checkout all work from them. Count changes appear at once and are sent through
 * a queue, while a removal shows only after its request succeeds.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CartLineCard } from '@/components/mall/CartLineCard';
import { DeliverySheet } from '@/components/mall/DeliverySheet';
import { PriceText } from '@/components/mall/PriceText';
import { withSignIn } from '@/components/session/withSignIn';
import { alertError, AppHeader, BottomBar, Button, LoadFace, Screen, textStyles } from '@/components/ui';
import { toggleValue } from '@/lib/format/toggleValue';
import { inTurn } from '@/lib/load/inTurn';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { deleteCartItem, listCart, updateCartCount } from '@/lib/mall/api';
import { isPhysical, totalPrice } from '@/lib/mall/rules';
import type { CartItem } from '@/lib/mall/types';
import { useRedemption } from '@/lib/mall/useRedemption';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';

const TITLE = '购物车';

function CartScreen() {
  const stadiumId = num(useScreenParams().sid);

  const [leftOut, setLeftOut] = useState<readonly number[]>([]);
  const cart = useLoad(() => listCart(stadiumId), [stadiumId], {
    enabled: stadiumId > 0,
  });
  const selected = (cart.data ?? []).filter(({ cartId }) => !leftOut.includes(cartId));

  // Requests run one after the other. If replies overtook each other, the screen could show another count than the cart
  // has.
  const [countQueue] = useState(inTurn);
  // The count last asked for, by cartId. Writing to the map draws nothing; showCount does that.
  const [lastCounts] = useState(() => new Map<number, number>());
  const removal = useAction();
  const checkout = useRedemption({
    stadiumId,
    lines: selected,
    failure: '结算失败',
    // Takes the redeemed lines out of the cart. With allSettled one failed deletion neither hides
    // the results of the others nor rejects the whole.
    onPlaced: () => Promise.allSettled(selected.map(({ cartId }) => deleteCartItem(stadiumId, cartId))),
  });

  const toggle = ({ cartId }: CartItem) => setLeftOut((ids) => toggleValue(ids, cartId));

  const showCount = (cartId: number, count: number) =>
    cart.setData(
      (lines) => lines && lines.map((line) => (line.cartId === cartId ? { ...line, count } : line)),
    );

  /** Shown at once, so that the next press counts on from it. */
  function changeCount({ cartId }: CartItem, count: number) {
    // Noted before the request is queued, so a reply can tell whether it is still the newest.
    // After presses to 2 and then 3, the reply for 2 finds 3 here and shows nothing; the reply for
    // 3 shows 3.
    lastCounts.set(cartId, count);
    showCount(cartId, count);
    countQueue(() => updateCartCount(stadiumId, cartId, count)).then(
      // Shown once more, since the cart may have been read in between.
      () => lastCounts.get(cartId) === count && showCount(cartId, count),
      (error) => {
        alertError('修改失败', error);
        // The screen still has the count that failed, so the cart is read again.
        void cart.reload();
      },
    );
  }

  const remove = ({ cartId, name }: CartItem) =>
    removal.run({
      confirm: {
        title: '移除',
        message: `从购物车移除「${name}」？`,
        confirmText: '移除',
        destructive: true,
      },
      request: () => deleteCartItem(stadiumId, cartId),
      onDone() {
        // Takes the line away without waiting for the reload that follows.
        cart.setData((lines) => lines && lines.filter((line) => line.cartId !== cartId));
        void cart.reload();
      },
      onError: '移除失败',
    });

  // One physical line is enough to ask for delivery for the whole checkout.
  const onCheckout = () =>
    selected.some(isPhysical) ? checkout.setChoosingDelivery(true) : checkout.doRedeem();

  const total = `合计 ${selected.length} 件`;
  const price = totalPrice(selected);
  // The double negation matters: an empty cart would otherwise put the number 0 into the footer
  // instead of false.
  const bar = !!cart.data?.length && (
    <BottomBar row>
      <View style={styles.total}>
        <Text style={textStyles.captionMuted}>{total}</Text>
        <PriceText size="md" value={price} />
      </View>
      <Button
        title="结算兑换"
        disabled={selected.length === 0}
        loading={checkout.busy}
        onPress={onCheckout}
        style={styles.checkout}
      />
    </BottomBar>
  );

  return (
    <Screen scroll header={<AppHeader back title={TITLE} />} footer={bar}>
      <LoadFace load={cart} empty={{ icon: 'cart-outline', title: '购物车是空的' }}>
        {(lines) =>
          lines.map((line) => (
            <CartLineCard
              key={line.cartId}
              line={line}
              selected={selected.includes(line)}
              onToggle={() => toggle(line)}
              onCount={(count) => changeCount(line, count)}
              onRemove={() => remove(line)}
            />
          ))
        }
      </LoadFace>
      <DeliverySheet title="确认结算" what={total} price={price} redemption={checkout} />
    </Screen>
  );
}

export default withSignIn(TITLE, CartScreen);

const styles = StyleSheet.create({
  total: { flex: 1 },
  checkout: { width: 128 },
});
