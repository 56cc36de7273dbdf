/*
 * Shows a booking's detail in a centred sheet, found either by order id or by slot id.
 */
import { Sheet } from '@/components/ui';

import { useSpaceOrderDetail } from './useSpaceOrderDetail';

/** An order, or a slot that one holds. */
export interface SpaceOrderTarget {
  id?: number;
  resourceId?: number;
}

export function SpaceOrderSheet({
  target,
  onClose,
}: {
  target: SpaceOrderTarget | null;
  onClose: () => void;
}) {
  // Returns before `OpenSheet` is mounted, so its queries do not exist without a target.
  if (!target?.id && !target?.resourceId) return null;
  // A new target gives a new key, so the order found for the previous slot is not carried over.
  return <OpenSheet key={`${target.id}:${target.resourceId}`} {...target} onClose={onClose} />;
}

function OpenSheet({ id, resourceId, onClose }: SpaceOrderTarget & { onClose: () => void }) {
  const { content } = useSpaceOrderDetail({ directId: id, resourceId, onLeave: onClose });
  return (
    <Sheet visible placement="center" title="场地预定详情" maxHeightRatio={0.88} onClose={onClose}>
      {content}
    </Sheet>
  );
}
