import type { ReactNode } from 'react';

import { Placeholder } from '@/components/ui';
import { useStateOf } from '@/lib/load/useStateOf';
import * as businessApi from '@/lib/work/facades/businessApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { SpaceOrderBody } from './SpaceOrderBody';

const NO_ORDER = { icon: 'receipt-outline', title: '订单不存在', text: '请从订场记录重新进入' } as const;
const FREE_SLOT = {
  icon: 'tennisball-outline',
  title: '这个时段现在没有订单',
  text: '可能已经取消或释放，请回场地资源页刷新后再看',
} as const;

interface SpaceOrderSource {
  directId?: number | null;
  /** A slot, to find the order that holds it. */
  resourceId?: number | null;
  /** Called before another screen is opened. */
  onLeave?: () => void;
}

/** A booking's detail, for the grid's sheet and for its own screen. */
export function useSpaceOrderDetail({ directId, resourceId, onLeave }: SpaceOrderSource) {
  // Kept when the booking is moved to another slot, so that the same booking stays open.
  const [foundId, setFoundId] = useStateOf(resourceId, 0);
  const slot = useWorkQuery(businessApi.resourceDetail, [resourceId ?? 0], {
    enabled: !directId && !!resourceId && !foundId,
  });
  const holderId = slot.data?.order?.id;
  if (holderId && !foundId) setFoundId(holderId);
  const orderId = directId ?? foundId;
  const enabled = orderId > 0;
  const booking = useWorkQuery(businessApi.spaceOrder, [orderId], { enabled });
  const logs = useWorkQuery(businessApi.spaceOrderLogs, [orderId], { enabled });

  // Without an order only the slot is loaded again, since it may have one by now.
  const shown = enabled ? [booking, logs] : [slot];
  const refresh = () => Promise.all(shown.map((load) => load.refresh()));
  const refreshing = shown.some((load) => load.refreshing);
  const error = slot.error || booking.error;

  function content(): ReactNode {
    if (booking.data) {
      return <SpaceOrderBody booking={booking.data} logs={logs} reload={refresh} onLeave={onLeave} />;
    }
    const loading = slot.loading || booking.loading || (!!error && refreshing);
    return (
      <Placeholder load={{ loading, error, reload: refresh }} empty={resourceId ? FREE_SLOT : NO_ORDER} />
    );
  }

  return { content: content(), refresh, refreshing };
}
