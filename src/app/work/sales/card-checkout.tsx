/*
 * Takes a sold card through payment: order details, contract, collection and receipt.
 * useCardCheckout owns the state and the actions, and its result is handed down to the sections,
 * so they all work on the same checkout. Whether the order is pending or paid decides what is
 * shown; an order that is neither gets only its records and a closing line. The footer, with the
 * amount due and the cancel and confirm buttons, exists only while the order is pending.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, LoadFace, spacing, textStyles } from '@/components/ui';
import { PayCountdown } from '@/components/work/checkout/PayCountdown';
import { ReceiptPrintCard } from '@/components/work/checkout/ReceiptPrintCard';
import { CollectionSection } from '@/components/work/checkout/sale/CollectionSection';
import { ContractSection } from '@/components/work/checkout/sale/ContractSection';
import { PaidCard } from '@/components/work/checkout/sale/PaidCard';
import { PayDiscountCard } from '@/components/work/checkout/sale/PayDiscountCard';
import { useCardCheckout, type CardCheckout } from '@/components/work/checkout/sale/useCardCheckout';
import { Hint, humanDateTime, KV, SectionCard, ValueRow, WorkScreen } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { useScreenParams } from '@/lib/navigation/pane';
import type { MemberCardDetail } from '@/lib/work/cards/types';
import { payRouteId } from '@/lib/work/checkout/rules';
import {
  confirmTitle,
  ORDER_STATUS_TEXT,
  payDeadline,
  payWindowMinutes,
  payWindowText,
} from '@/lib/work/checkout/sale/checkoutRules';
import { formatCents } from '@/lib/work/kit/money';
import { memberLabel } from '@/lib/work/members/memberSearch';

export default function CardCheckoutScreen() {
  const params = useScreenParams();
  // Falls back to 0 when the parameter gives no id, because the hooks below must run on every
  // render and so the screen cannot return early here.
  const cardId = payRouteId(params.cardId) ?? 0;
  const checkout = useCardCheckout(cardId, payRouteId(params.paymentTypeId), params.txn);
  const { order, pending, paid, discount } = checkout;

  // A pending order whose cashAmount is 0 skips the collection section, since there is nothing to
  // collect, but still has the contract section and the footer. The pay sheet stands outside
  // LoadFace, so it does not depend on which face the load is showing.
  return (
    <WorkScreen
      title="支付详情"
      bodyRef={checkout.bodyRef}
      onRefresh={checkout.pull}
      refreshing={checkout.pulling}
      footer={order && pending && <Footer amount={order.cashAmount} checkout={checkout} />}
    >
      <LoadFace
        load={checkout.detail}
        isEmpty={(sold) => !sold.order}
        empty={{ icon: 'receipt-outline', title: '没有找到这张卡的订单' }}
      >
        {(sold) => (
          <>
            <Records sold={sold} pending={pending} />
            {paid && <PaidCard sold={sold} checkout={checkout} />}
            {order && pending && (
              <>
                <Hint lines={0}>
                  {`订单已保存，${payWindowText(payWindowMinutes(order.createdAt, sold.payExpiresAt))}内没付款会自动取消。默认要等客户签完合同才能收款；卡项上打开「允许先收款、事后补签合同」后可以先收钱再补签。离开后可从会员的购卡记录继续办理；发票在收款成功后开具。`}
                </Hint>
                {discount && <PayDiscountCard discount={discount} checkout={checkout} />}
                <ContractSection checkout={checkout} />
                {order.cashAmount > 0 && <CollectionSection checkout={checkout} />}
              </>
            )}
            {/* Last, since the printers arrive later and would move what stands below. */}
            {(pending || paid) && (
              <ReceiptPrintCard
                kind="card"
                id={cardId}
                stadiumId={order?.stadiumId}
                pending={pending}
                autoPrintRef={checkout.autoPrintRef}
              />
            )}
            {!pending && !paid && <Text style={styles.ended}>当前订单已结束，不能继续办卡。</Text>}
          </>
        )}
      </LoadFace>
      {checkout.paySheet.sheet}
    </WorkScreen>
  );
}

/**
 * The hint in the screen and the countdown here are both worked out from order.createdAt and
 * sold.payExpiresAt, so the two must keep using the same pair. The countdown disappears as soon as
 * the order is no longer pending.
 */
function Records({ sold, pending }: { sold: MemberCardDetail; pending: boolean }) {
  const { order, card, member } = sold;
  // The screen already treats a sale without an order as empty; this check also narrows the type,
  // so the rows below can read the order directly.
  if (!order) return null;
  // Rows adapt to what the record holds: an untitled order takes the card's name, the discount row
  // appears only above 0, and an unlisted status reads '未知'. Amounts are in cents and go through
  // formatCents, the discount with a minus sign in front.
  return (
    <>
      <SectionCard title="支付信息">
        <KV k="订单编号" v={order.orderNo} />
        <KV k="订单名称" v={order.title || card.name} />
        <KV k="创建时间" v={humanDateTime(order.createdAt, true)} />
        {card.reduceAmount > 0 && <KV k="优惠" v={`-${formatCents(card.reduceAmount)}`} />}
        <KV strong k="总消费" v={formatCents(order.cashAmount)} />
        {pending && <PayCountdown expiresAt={payDeadline(order.createdAt, sold.payExpiresAt)} />}
        <KV k="订单状态" v={ORDER_STATUS_TEXT[order.status] ?? '未知'} />
        <KV k="责任门店" v={sold.stadiumName} />
      </SectionCard>
      <SectionCard title="客户信息">
        <KV k="会员姓名" v={memberLabel(member)} />
        <ValueRow
          label="会员手机"
          control={member?.phone ? <CustomerPhone phone={member.phone} /> : undefined}
        />
        <KV k="会员备注" v={member?.remark || '无'} />
        <KV k="会员卡" v={card.name} />
      </SectionCard>
    </>
  );
}

/**
 * The confirm button is for payments checked by hand, so it is left out when the checkout is
 * online or canCheck is false. Cancelling does not depend on mayCollect and so stays possible
 * while collection is still held back.
 */
function Footer({ amount, checkout }: { amount: number; checkout: CardCheckout }) {
  // busy disables both buttons, while running names the action under way. During a cancellation
  // running is 'cancel', so only that button spins but confirm cannot be pressed either.
  const { busy, running } = checkout;
  return (
    <View style={styles.footer}>
      <View style={styles.due}>
        <Text style={styles.amount}>{formatCents(amount)}</Text>
        <Button
          title="取消订单"
          variant="ghost"
          size="sm"
          disabled={busy}
          loading={running === 'cancel'}
          onPress={checkout.cancel}
        />
      </View>
      {checkout.canCheck && !checkout.online && (
        <Button
          title={confirmTitle(checkout.way, amount)}
          disabled={!checkout.mayCollect || busy}
          loading={running === 'confirm'}
          onPress={checkout.confirm}
        />
      )}
    </View>
  );
}

/**
 * The row with the amount and the cancel button spreads to both edges, and the confirm button,
 * when present, stands below it.
 */
const styles = StyleSheet.create({
  ended: { ...textStyles.detailMuted, paddingVertical: spacing.lg, textAlign: 'center' },
  footer: { gap: spacing.sm },
  due: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  amount: { ...textStyles.figure, color: colors.accent },
});
