/*
 * Sells a card to a member or tops up a stored-value card, on one screen with a switch between the
 * two. Both flows share one buyer, and the top-up also uses the store chosen in the sale. From the
 * mode and the sale's step the screen derives a single face, which selects the body and the
 * footer. Selling takes two steps, a shelf and a review, while topping up takes one.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, PressShield, RetryLine, Segmented, spacing } from '@/components/ui';
import { BuyerRow } from '@/components/work/checkout/sale/BuyerRow';
import { CardShelf } from '@/components/work/checkout/sale/CardShelf';
import { SaleReview } from '@/components/work/checkout/sale/SaleReview';
import { SaleStoreRow } from '@/components/work/checkout/sale/SaleStoreRow';
import { TopUpForm } from '@/components/work/checkout/sale/TopUpForm';
import { AfterRights } from '@/components/work/core/ScreenGate';
import { Hint, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { useBuyer } from '@/lib/work/checkout/sale/useBuyer';
import { useSale } from '@/lib/work/checkout/sale/useSale';
import { useTopUp } from '@/lib/work/checkout/sale/useTopUp';

/**
 * The const assertion keeps the values as the literals 'sell' and 'recharge' instead of plain
 * strings, matching the union that the mode is typed with.
 */
const MODES = [
  { value: 'sell', label: '办卡' },
  { value: 'recharge', label: '金额卡充值' },
] as const;

export default function RechargeScreen() {
  const { memberId, customerId, phone, cardId } = useScreenParams();
  // A route with a card opens on the top-up, since that card is what is to be charged. The param
  // sets just the first value; after that the switch decides.
  const [mode, setMode] = useState<'sell' | 'recharge'>(cardId ? 'recharge' : 'sell');

  // A missing or unusable id is passed as 0, so the hook gets a number for both ids in every case.
  const buyer = useBuyer(routeId(memberId) ?? 0, routeId(customerId) ?? 0);
  // The sale and the top-up hooks both run in either mode, as hooks must not be called
  // conditionally. The sale's step therefore is not lost by switching to the top-up and back.
  const sale = useSale(buyer);
  const { choice } = sale;
  const { store } = choice.stores;
  // The third argument tells the hook whether its mode is the one on screen. The store may still
  // be undefined here.
  const topUp = useTopUp(buyer, store?.id, mode === 'recharge', routeId(cardId));
  // The mode comes first: in 'recharge' the face is topUp even if the sale stands at its second
  // step. In 'sell', step 1 gives the shelf and any other step the review.
  const face = mode === 'recharge' ? 'topUp' : sale.step === 1 ? 'shelf' : 'review';

  // All three elements are made at each render, but only the one for the current face is mounted.
  // In the review the key changes when canSell flips, which mounts a new PressShield at that
  // moment.
  const footers = {
    topUp: <Button title="确认充值" loading={topUp.busy} onPress={topUp.submit} />,
    shelf: <Button title="下一步" onPress={sale.next} />,
    review: (
      // A press that was meant for the first step may also come just when the sale has become possible.
      <PressShield key={String(sale.canSell)}>
        <View style={styles.buttons}>
          <Button
            title="上一步"
            variant="outline"
            disabled={sale.busy}
            onPress={sale.back}
            style={styles.back}
          />
          <Button
            title="确定充值"
            disabled={!sale.canSell}
            loading={sale.busy}
            onPress={sale.sell}
            style={styles.sell}
          />
        </View>
      </PressShield>
    ),
  };

  // Only around what is drawn: a change of post takes the rights away for a moment, but not the sale that was begun.
  return (
    <AfterRights>
      <WorkScreen
        title="会员充值"
        footer={footers[face]}
        onBack={face === 'review' && !sale.busy ? sale.back : undefined}
      >
        <Segmented
          options={MODES}
          value={mode}
          onChange={(next) => {
            // A success leaves this screen, and what was typed for the other with it.
            if (sale.busy || topUp.busy) return;
            // Reached only when neither flow is busy, so a request under way keeps its form on
            // screen until it has ended.
            setMode(next);
            // Done on a switch in either direction, so a payment begun for the top-up is not
            // carried over into the next visit to its form.
            topUp.dropPayment();
          }}
        />
        <BuyerRow
          buyer={buyer}
          phone={phone}
          category={mode === 'sell' ? choice.shelf.category : null}
          disabled={face === 'review' || topUp.busy}
        />
        {!!buyer.error && <RetryLine error={buyer.error} onRetry={buyer.reload} />}
        {face === 'shelf' && <SaleStoreRow choice={choice} />}
        {buyer.blocked && (
          <Hint tone="warn">当前会员状态不可用，请先在客户管理中恢复为「正常」后再充值或办卡。</Hint>
        )}
        {face === 'shelf' && <CardShelf choice={choice} />}
        {face === 'review' &&
          (choice.isHeld && choice.item && choice.form ? (
            <SaleReview
              item={choice.item}
              form={choice.form}
              store={store}
              member={buyer.view}
              facts={sale.facts}
            />
          ) : (
            <Hint tone="warn">请回到上一步重新选择卡项</Hint>
          ))}
        {face === 'topUp' && <TopUpForm topUp={topUp} />}
        <MemberPicker
          transaction
          visible={buyer.picking}
          stadiumId={store?.id ?? null}
          initialKeyword={phone}
          onPick={buyer.pick}
          onClose={() => buyer.setPicking(false)}
        />
      </WorkScreen>
    </AfterRights>
  );
}

/**
 * The button that completes the sale gets twice the width of the way back: of 300 points left
 * after the gap, 100 and 200.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: spacing.md },
  back: { flex: 1 },
  sell: { flex: 2 },
});
