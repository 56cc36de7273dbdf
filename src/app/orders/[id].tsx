import { useEffect } from 'react';

import { OrderBar } from '@/components/orders/OrderBar';
import { ContentCard, FeeCard, RecordsCard, VenueCard } from '@/components/orders/OrderCards';
import { PayNotice, RedeemNotice, StatusCard } from '@/components/orders/OrderStatus';
import { SignedIn } from '@/components/session/SignedIn';
import { ComplaintRow } from '@/components/support/ComplaintRow';
import { AppHeader, LoadFace, Screen } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { getOrderDetail } from '@/lib/orders/api';
import { ordersChanged } from '@/lib/orders/changes';
import { useCountdown } from '@/lib/orders/countdown';
import { isSettled, payDeadlineOf } from '@/lib/orders/rules';
import type { PlatformOrderDetail } from '@/lib/orders/types';
import { num } from '@/lib/read/fields';

const MISSING = {
  icon: 'receipt-outline',
  title: '订单不存在或已删除',
  text: '如果是门店发来的付款链接，\n请改用下单时登记的手机号登录',
} as const;

/** How long after the pay deadline the backend has surely closed the order. */
const CLOSING_TIME_MS = 1500;

export default function OrderDetailScreen() {
  const orderId = num(useScreenParams().id);
  return (
    <>
      <AppHeader title="订单详情" back />
      <SignedIn>
        <OrderLoader orderId={orderId} />
      </SignedIn>
    </>
  );
}

function OrderLoader({ orderId }: { orderId: number }) {
  const load = useLoad(() => getOrderDetail(orderId), [orderId], {
    reloadOn: ordersChanged,
  });

  return (
    <LoadFace load={load} empty={MISSING}>
      {(order) => <OrderDetail order={order} />}
    </LoadFace>
  );
}

function OrderDetail({ order }: { order: PlatformOrderDetail }) {
  const countdown = useCountdown(payDeadlineOf(order));
  const { expired } = countdown;

  useEffect(() => {
    if (!expired) return;
    const timer = setTimeout(ordersChanged.announce, CLOSING_TIME_MS);
    return () => clearTimeout(timer);
  }, [expired]);

  return (
    <Screen scroll footer={<OrderBar order={order} expired={expired} />}>
      <StatusCard order={order} />
      {countdown.deadlineMs > 0 && <PayNotice countdown={countdown} />}
      {order.needRedeem && <RedeemNotice order={order} />}
      <VenueCard order={order} />
      <ContentCard order={order} />
      <FeeCard order={order} />
      <RecordsCard order={order} />
      {isSettled(order) && <ComplaintRow stadiumId={order.stadiumId} />}
    </Screen>
  );
}
