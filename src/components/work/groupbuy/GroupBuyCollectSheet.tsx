/*
 * Takes payment for a group-buy order through the shared collect sheet. Opening loads the payment
 * ways and the order's state together, and the order's own figure replaces the caller's amount
 * where it is known. Payments registered by staff go out through `confirmCash`.
 */
import { useState } from 'react';

import { CollectSheet } from '@/components/work/checkout/CollectSheet';
import { useLoad } from '@/lib/load/useLoad';
import { ORDER } from '@/lib/orders/types';
import { isOnlineChannel } from '@/lib/work/checkout/channels';
import * as groupBuyApi from '@/lib/work/facades/groupBuyApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import type { GroupBuyCollectTarget } from '@/lib/work/groupbuy/types';

interface GroupBuyCollectSheetProps {
  /** Null closes it. */
  target: GroupBuyCollectTarget | null;
  /**
   * Limits the ways to online channels and switches the texts that explain a lack of them. False
   * when left out.
   */
  onlineOnly?: boolean;
  onClose: () => void;
  onPaid: () => void;
}

const ELSEWHERE = '请客户在小程序里付款，或请门店前台在这笔团购订单里收款';

/**
 * The order's state is optional: if it cannot be read, it becomes null and the ways still load. A
 * failure of the payment types fails the whole load.
 */
async function loadWays(orderId: number, onlineOnly: boolean) {
  const [types, order] = await Promise.all([
    groupBuyApi.paymentTypes({ orderId }),
    groupBuyApi.orderState(orderId).catch(() => null),
  ]);
  // `due` is set for an unpaid order only, so a paid or unknown one leaves the caller's amount in
  // place. With 5000 due and 6000 passed in, the sheet shows 5000; a due of 0 is kept too, because
  // of `??`.
  return {
    types: types.filter(({ channel }) => !onlineOnly || isOnlineChannel(channel)),
    due: order?.status === ORDER.unpaid ? order.cashAmount : null,
    isPaid: order?.status === ORDER.paid,
  };
}

/**
 * The key remounts the sheet for another order or mode, so no attempt count or loaded ways carry
 * over.
 */
export function GroupBuyCollectSheet({ target, ...props }: GroupBuyCollectSheetProps) {
  return target && <OpenSheet key={`${target.orderId} ${props.onlineOnly}`} target={target} {...props} />;
}

function OpenSheet({
  target,
  onlineOnly = false,
  onClose,
  onPaid,
}: GroupBuyCollectSheetProps & { target: GroupBuyCollectTarget }) {
  const { orderId, title, amount } = target;
  // Counts reloads. Raising it changes the dependency below, which runs the load again.
  const [attempt, setAttempt] = useState(0);
  const { data, error } = useLoad(() => loadWays(orderId, onlineOnly), [attempt], {
    fallbackError: '收款方式加载失败',
  });
  // Staff limited to online payment are also told where else the customer can pay.
  const failure = error && onlineOnly ? `暂时不能在这里收款（${error}）。${ELSEWHERE}。` : error;

  // Being already paid outranks a load error. `types` stays null until loaded, which differs from
  // an empty list.
  return (
    <CollectSheet
      orderId={orderId}
      title={title}
      amount={data?.due ?? amount}
      types={data?.types ?? null}
      error={data?.isPaid ? '这笔订单已经付过款了，请返回刷新' : failure}
      onReload={() => setAttempt(attempt + 1)}
      noTypesText={
        onlineOnly
          ? `这家门店还没有开通可用于团购的扫码收款。${ELSEWHERE}（现金、转账等线下款项由前台登记）。`
          : '这家门店还没有配置可用于团购的收款方式，请在网页后台「收款设置」里添加。'
      }
      onlineText="下一步出示付款二维码，客户用微信扫码付款，到账后自动完成。"
      onlineOnly={onlineOnly}
      checksScreenshots
      register={(receipt) => salesApi.confirmCash(orderId, receipt)}
      onClose={onClose}
      onPaid={onPaid}
    />
  );
}
