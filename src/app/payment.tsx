import { useState } from 'react';

import { ReloadNotice } from '@/components/orders/ReloadNotice';
import { PayableView } from '@/components/payment/PayableView';
import { ClosedView, PaidView } from '@/components/payment/PaymentOutcome';
import { SignedIn } from '@/components/session/SignedIn';
import { AppHeader, Empty, Loading } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { loadCheckout, type Checkout } from '@/lib/payment/checkout';
import type { PayMethod } from '@/lib/payment/types';
import { num } from '@/lib/read/fields';

export default function PaymentScreen() {
  const orderId = num(useScreenParams().orderId);
  return (
    <>
      <AppHeader title="订单支付" back />
      {orderId > 0 ? (
        <SignedIn>
          <Payment key={orderId} orderId={orderId} />
        </SignedIn>
      ) : (
        <Empty icon="receipt-outline" title="订单不存在或已失效" />
      )}
    </>
  );
}

function Payment({ orderId }: { orderId: number }) {
  const [chosenMethod, setMethod] = useState<PayMethod>();
  // Kept apart from the load, so that a reply that was under way during the payment cannot undo it.
  const [paidHere, setPaidHere] = useState(false);
  // Members who come back from WeChat by the task switcher may have paid, though WeChat never tells the app.
  const load = useLoad(() => loadCheckout(orderId), [orderId], {
    reloadOnForeground: true,
    reloadOn: ordersChanged,
  });
  const checkout = load.data;

  function update(change: Partial<Checkout>) {
    if (change.stage === 'paid') setPaidHere(true);
    load.setData((shown) => shown && { ...shown, ...change });
  }

  if (checkout && (paidHere || checkout.stage === 'paid')) return <PaidView name={checkout.info.name} />;
  if (load.refreshing || load.loading) return <Loading />;
  if (!checkout) return <ReloadNotice error={load.error} onReload={load.refresh} />;
  if (checkout.stage === 'unconfirmed') {
    return <ReloadNotice error="暂时无法确认支付结果" onReload={load.refresh} />;
  }
  if (checkout.stage === 'closed') return <ClosedView name={checkout.info.name} />;
  return (
    <PayableView
      orderId={orderId}
      checkout={checkout}
      method={chosenMethod ?? checkout.method}
      onMethod={setMethod}
      onChange={update}
    />
  );
}
