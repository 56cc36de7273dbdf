// Collects an order at the desk. `useDesk` holds the order and what staff may do with it, `useOffer` the discount, and
// `useWays` the ways to pay. `usePay` collects the money, at once or in a sheet with a code or a voucher.
import { useRef, useState } from 'react';
import { View } from 'react-native';

import { LoadError, Loading, spacing } from '@/components/ui';
import { MergeCard } from '@/components/work/checkout/orderPay/MergeCard';
import { OfferCard } from '@/components/work/checkout/orderPay/OfferCard';
import { OrderFacts } from '@/components/work/checkout/orderPay/OrderFacts';
import { orderTotalText, PayBar } from '@/components/work/checkout/orderPay/PayBar';
import { SettledBar } from '@/components/work/checkout/orderPay/SettledBar';
import { tellDone, useDesk } from '@/components/work/checkout/orderPay/useDesk';
import { useOffer } from '@/components/work/checkout/orderPay/useOffer';
import { usePay } from '@/components/work/checkout/orderPay/usePay';
import { useWays, type WayParams } from '@/components/work/checkout/orderPay/useWays';
import { WaysCard } from '@/components/work/checkout/orderPay/WaysCard';
import { ReceiptPrintCard, type AutoPrint } from '@/components/work/checkout/ReceiptPrintCard';
import { useEndInSight } from '@/components/work/checkout/useEndInSight';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { HeaderAction, Hint, MissingRecord, QueryState, WorkScreen } from '@/components/work/kit';
import { useLatest } from '@/lib/load/useLatest';
import type { Load } from '@/lib/load/useLoad';
import { useReload } from '@/lib/load/useReload';
import { useScreenParams } from '@/lib/navigation/pane';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { cancelPending, loadView } from '@/lib/work/checkout/orderPay';
import { cancelQuestion, orderInvite, settledHint } from '@/lib/work/checkout/orderPayTexts';
import { receiptPrintable } from '@/lib/work/checkout/receipts';
import { payKindOf, payRouteId } from '@/lib/work/checkout/rules';
import type { OrderPayView, PayKind } from '@/lib/work/checkout/types';
import type { InviteContent } from '@/lib/work/home/invite';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '支付详情';

/**
 * Turns the route into an order and mounts `Cashier` only once there is data, so the hooks in
 * there can count on a view.
 */
export default function OrderPayScreen() {
  const params = useScreenParams();
  const kind = payKindOf(params.kind);
  const orderId = payRouteId(params.orderId);

  // The 0 merely fills the number type: it stands in for a null id, and then `enabled` is false.
  const load = useWorkQuery(() => loadView(kind, orderId ?? 0), [kind, orderId], {
    enabled: orderId !== null,
    fallbackError: '订单读取失败',
  });
  // The order can change outside this screen, for example when the customer pays through a
  // forwarded invite, so a return to the foreground reads it again too.
  useReload(load.reload, { reloadOn: deskOrdersChanged, reloadOnForeground: true });

  // This exit has to stay below the hooks above, since React needs the same hooks to run on each
  // render.
  if (orderId === null) {
    return (
      <MissingRecord
        title={TITLE}
        empty={{ icon: 'receipt-outline', title: '订单不存在', text: '请返回重新进入' }}
      />
    );
  }
  // Takes over only while there is no data. A failed reload that leaves data in place keeps
  // `Cashier` mounted, and `QueryState` gets the query there. During a retry the loading view
  // replaces the old error.
  if (!load.data) {
    return (
      <WorkScreen title={TITLE} onRefresh={load.refresh} refreshing={load.refreshing}>
        {load.error && !load.refreshing ? (
          <LoadError error={load.error} onRetry={load.refresh} />
        ) : (
          <Loading />
        )}
      </WorkScreen>
    );
  }
  // The key mounts a new `Cashier` for another order, so an open invite or a scroll position
  // measured for the last order isn't carried over.
  return (
    <Cashier
      key={orderId}
      kind={kind}
      view={load.data}
      load={load}
      startsMerged={params.batch === '1'}
      playTypeId={payRouteId(params.playTypeId)}
    />
  );
}

/**
 * The fields from `WayParams` are gathered by the rest parameter below and handed to `useWays`
 * untouched.
 */
interface CashierProps extends WayParams {
  kind: PayKind;
  view: OrderPayView;
  load: Load<OrderPayView>;
}

/**
 * The order of the hooks matters: the offer needs the desk, the ways need both, and paying needs
 * the desk, the ways and whether the offer is dirty.
 */
function Cashier({ kind, view, load, ...wayParams }: CashierProps) {
  const desk = useDesk(kind, view, load.reload);
  const offer = useOffer(desk);
  const ways = useWays(desk, offer, wayParams);
  const body = useEndInSight(ways.way);
  // A ref and not state, because a new layout position needs no render. Until the ways are laid
  // out it is 0, which scrolls to the top.
  const waysTop = useRef(0);
  const showWays = () => body.current?.scrollTo({ y: waysTop.current });
  // Handed to `ReceiptPrintCard` further down. It is null when that card isn't there, and the
  // optional call then does nothing.
  const autoPrintRef = useRef<AutoPrint>(null);
  const autoPrint = useLatest(() => autoPrintRef.current?.());
  const { pay, sheet } = usePay(desk, ways, offer.dirty, { autoPrint, showWays });
  // Null means there is nothing to share; closing the sheet sets it back.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const { order, pending } = desk;

  // The question depends on whether collection is merged, while the request itself gets just this
  // order's view.
  const cancelOrder = () =>
    desk.run({
      confirm: cancelQuestion(kind, ways.merging),
      request: () => cancelPending(kind, view),
      onMade: () => tellDone('订单已取消'),
      onDone: desk.finish,
      failure: '取消失败',
    });

  // Pulling down reloads the order, the coupons and the ways together. `pending` picks the footer:
  // the pay bar with cancel and pay, or the settled bar. The cards for collecting depend on
  // `desk.enabled` instead, and merging swaps the offer card for a hint.
  return (
    <WorkScreen
      title={TITLE}
      bodyRef={body}
      onRefresh={() => Promise.all([load.refresh(), offer.coupons.refresh(), ways.refresh()])}
      refreshing={load.refreshing}
      right={
        pending && (
          <HeaderAction
            label="转发"
            icon="share-social-outline"
            accessibilityLabel="转发给客户付款"
            onPress={() => setInvite(orderInvite(kind, view))}
          />
        )
      }
      footer={
        pending ? (
          <PayBar desk={desk} ways={ways} onCancel={cancelOrder} onPay={pay} />
        ) : (
          <SettledBar desk={desk} />
        )
      }
    >
      <QueryState query={load} />
      <OrderFacts desk={desk} total={orderTotalText(desk, ways)} />
      {!pending && <Hint lines={0}>{settledHint(order)}</Hint>}
      {pending && desk.rightsKnown && !desk.may.collect && (
        <Hint lines={0}>当前工作端没有收款权限，可以点右上角「转发」让客户自己付款。</Hint>
      )}
      {desk.enabled && (
        <>
          {ways.canMerge && <MergeCard desk={desk} ways={ways} />}
          {ways.merging ? (
            <Hint lines={0}>
              合并收款时不能改优惠：每笔订单按它自己现在的应收来收。要给某一天单独优惠，请先关掉「合并收款」。
            </Hint>
          ) : (
            <OfferCard desk={desk} offer={offer} />
          )}
          <View
            onLayout={({ nativeEvent }) => {
              // The position is relative to the parent, and the layout event comes again when
              // cards above grow or vanish. Taking off the spacing leaves a gap above the card:
              // were it 12, a card at 600 would be scrolled to 588.
              waysTop.current = nativeEvent.layout.y - spacing.md;
            }}
          >
            <WaysCard desk={desk} ways={ways} offerDirty={offer.dirty} />
          </View>
        </>
      )}
      {/* Last, since the printers arrive later and would move what stands below. */}
      {receiptPrintable(kind, order.status).show && (
        <ReceiptPrintCard
          kind={kind}
          id={order.id}
          stadiumId={order.stadiumId}
          pending={pending}
          autoPrintRef={autoPrintRef}
        />
      )}
      {sheet}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </WorkScreen>
  );
}
