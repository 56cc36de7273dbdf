/*
 * Lists the facts of an order and of its customer above the payment choices. Everything is read
 * from the desk except the total, which the caller works out because it may be a card charge
 * instead of money. Rows without content are mostly left out, while missing member details get a
 * fallback text.
 */
import { StyleSheet } from 'react-native';

import { SpacePhone } from '@/components/work/courts/SpacePhone';
import { humanDateTime, KV, SectionCard, ValueRow } from '@/components/work/kit';
import { appliedOfferText } from '@/lib/work/checkout/offers';
import { DATE_LABEL, isHeldForArrival, orderStatusText } from '@/lib/work/checkout/orderPayTexts';
import { formatCents } from '@/lib/work/kit/money';

import { PayCountdown } from '../PayCountdown';
import type { Desk } from './useDesk';

/**
 * The original price appears when it differs from the cash amount: 100 yuan reduced to 80 shows
 * both, an unchanged 100 shows no extra row. The countdown is mounted only while the order is
 * unpaid.
 */
export function OrderFacts({ desk: { kind, view, order, pending }, total }: { desk: Desk; total: string }) {
  const { member, dateText, orderRemark } = view;
  // Describes the offer already stored on the order, not a draft that is still being edited.
  const offer = appliedOfferText(order);
  return (
    <>
      <SectionCard title="支付信息">
        <KV k="订单编号" v={order.orderNo} />
        <KV k="订单名称" v={order.title} />
        {!!dateText && <KV k={DATE_LABEL[kind]} v={dateText} />}
        <KV k="创建时间" v={humanDateTime(order.createdAt, true)} />
        <KV strong k="总消费" v={total} />
        {order.amount !== order.cashAmount && <KV k="原价" v={formatCents(order.amount)} />}
        {!!offer && <KV k="已用优惠" v={offer} />}
        {pending && <PayCountdown expiresAt={view.payExpiresAt} />}
        <KV k="订单状态" v={orderStatusText(order)} />
        {!!orderRemark && <KV k="订单备注" v={orderRemark} />}
        {isHeldForArrival(order) && !!order.arrivalPayExpireAt && (
          <KV k="场地保留至" v={humanDateTime(order.arrivalPayExpireAt, true)} />
        )}
      </SectionCard>
      <SectionCard title="客户信息">
        <KV k="会员姓名" v={member?.name || '未登记'} />
        <ValueRow label="会员手机" style={styles.centred} control={<SpacePhone phone={member?.phone} />} />
        <KV k="会员备注" v={member?.remark || '无'} />
      </SectionCard>
    </>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center' },
});
