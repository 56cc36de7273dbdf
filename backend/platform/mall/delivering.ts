/*
 * Works out where a redemption stands and moves it along. `stateOf` lets closure and an unpaid
 * cash order override the stored `progress`, and `deliver` consults that derived state before it
 * writes.
 */
import { orders } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { DELIVERY, type Redemption } from './records.ts';

export function stateOf({ closedAt, orderId, progress }: Redemption) {
  // Closing leaves `progress` as it was, so closure has to be tested first.
  if (closedAt !== null) return 'closed';
  return orderId && orders.need(orderId).state === 'unpaid' ? 'unpaid' : progress;
}

export const isUnderWay = (redemption: Redemption) => ['packing', 'sent'].includes(stateOf(redemption));

/** One step on: a parcel is sent and then received, a pickup is handed over at once. */
export function deliver(redemption: Redemption): void {
  if (!isUnderWay(redemption)) refuse('当前状态不能发货');
  const shipping = redemption.delivery === DELIVERY.express && redemption.progress === 'packing';
  redemption.progress = shipping ? 'sent' : 'received';
  // The member is told of a dispatch, but not of a receipt or a handover.
  if (!shipping) return;
  const content = `你兑换的「${redemption.lines[0].sku.goods.name}」已发货，请留意查收。`;
  notifyMember(redemption.memberId, {
    title: '商品已发货',
    content,
    link: `/mall/orders?sid=${redemption.storeId}`,
  });
}
