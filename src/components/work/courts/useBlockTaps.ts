/*
 * Turns a tap on a grid block into its outcome: picking the slot, opening an order, offering to
 * pay or cancel, unlocking, or a plain notice. Reads and changes share one action, whose busy flag
 * also holds back further taps. Unlocking and cancelling pass the grid's reload along, and the two
 * pieces of sheet state are returned for the caller to render.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { showAlert, type AlertButton } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { orderPayPath } from '@/lib/work/checkout/rules';
import { spaceActions } from '@/lib/work/core/permissions';
import { lockText, slotInfoText, slotTapAction } from '@/lib/work/courts/grid';
import { rangeOf, sharedOccupiedText, slotOccupant } from '@/lib/work/courts/occupancy';
import { isPending } from '@/lib/work/courts/orderDetail';
import { selectionSpaceName, type PickedSlots, type SpaceSelection } from '@/lib/work/courts/selection';
import type { SpaceResourceDetail, SpaceSlot } from '@/lib/work/courts/types';
import * as businessApi from '@/lib/work/facades/businessApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkStore } from '@/lib/workSession/workStore';

import type { SpaceOrderTarget } from './SpaceOrderSheet';

/** What a tap on a block of the grid does, and the sheets that it opens. */
export function useBlockTaps(
  shown: Omit<SpaceSelection, 'slots'>,
  picked: PickedSlots,
  reloadGrid: () => Promise<void>,
) {
  const rights = spaceActions(useWorkStore((s) => s.access));
  const action = useAction();
  const [occupied, setOccupied] = useState<SpaceSlot | null>(null);
  const [orderTarget, setOrderTarget] = useState<SpaceOrderTarget | null>(null);

  function offerUnlock(block: SpaceSlot, where: string) {
    const { id } = block;
    // Without the lock right or a stored id there is nothing to undo, so the lock is only
    // described.
    if (!rights.lock || !id) return void showAlert(`${where} 已锁定`, lockText(block));
    void action.run({
      confirm: {
        title: '取消锁定',
        message: `${where}\n${lockText(block)}`,
        cancelText: '关闭',
        confirmText: '确定取消',
      },
      request: () => businessApi.unlockSpaces([id]),
      onError: '取消锁定失败',
      reload: reloadGrid,
    });
  }

  function offerPending(resourceId: number, { order, member, canCancel }: SpaceResourceDetail) {
    // The block's colour may be older than the order. If the order is gone or no longer pending by
    // now, the detail sheet opens by slot instead of offering payment.
    if (!order || !isPending(order)) return setOrderTarget({ resourceId });
    const cancel: AlertButton = {
      text: '取消订单',
      style: 'destructive',
      onPress: () =>
        void action.run({
          request: () => businessApi.cancelSpaceOrder(order.id, '场地资源页取消待付款订单'),
          onError: '取消失败',
          reload: reloadGrid,
        }),
    };
    // Cancelling needs both the staff member's right and the `canCancel` of this booking; if
    // either fails, only details and payment are offered.
    void showAlert(
      '待付款订单',
      `${member?.name || member?.phone || '未登记会员'} · 待支付 ${formatCents(order.cashAmount)}\n你要继续何种操作`,
      [
        { text: '查看详情', onPress: () => setOrderTarget({ id: order.id }) },
        ...(rights.cancel && canCancel ? [cancel] : []),
        { text: '支付订单', onPress: () => router.push(orderPayPath('space', order.id)) },
      ],
      { closesOnBackdrop: true },
    );
  }

  const readPending = (resourceId: number) =>
    action.run({
      request: () => businessApi.resourceDetail(resourceId),
      onDone: (detail) => offerPending(resourceId, detail),
      onError: '读取订单失败',
    });

  // The order of the checks matters: an occupant wins over shared occupation, and both win over
  // the status. A block with an occupant therefore does not reach `toggle`, even if its status
  // would allow picking.
  const onTap = useLatest((block: SpaceSlot): unknown => {
    if (action.busy) return;
    const where = `${selectionSpaceName(shown, block.spaceId)} ${rangeOf(block)}`;
    if (slotOccupant(block)) return setOccupied(block);
    if (block.sharedOccupied) return showAlert(`${where} 不可用`, sharedOccupiedText(block.sharedOccupied));
    switch (slotTapAction(block.status)) {
      case 'select':
        // Picked slots can serve for booking or for locking, so either right is enough; with
        // neither, the tap does nothing.
        return (rights.book || rights.lock) && picked.toggle(block);
      case 'pending':
        return block.id && readPending(block.id);
      case 'detail':
        return block.id && setOrderTarget({ resourceId: block.id });
      case 'unlock':
        return offerUnlock(block, where);
      case 'info':
        return showAlert(where, slotInfoText(block));
    }
  });

  return {
    onTap,
    busy: action.busy,
    occupied,
    closeOccupied: () => setOccupied(null),
    orderTarget,
    // The order may have been changed while its sheet was open, so closing it reloads the grid.
    // Closing the occupied sheet only clears its state.
    closeOrder() {
      setOrderTarget(null);
      void reloadGrid();
    },
  };
}
