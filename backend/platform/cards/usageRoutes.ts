// What a card has paid for. The platform has a list for each category of card, each in a form of its own.

import { unixSeconds } from '../../core/clock.ts';
import { orderOfMember, type Order } from '../../core/ledger.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { ITEM_TYPE } from './records.ts';
import { ownCard } from './routes.ts';
import { dayTaken, usesOf } from './standing.ts';

/**
 * Kinds of order missing here are sent as 0 by the common list.
 */
const ORDER_TYPE: Record<string, number> = { schedule: 1, space: 2, group_play: 3, mall: 4 };

/**
 * The date stays null until the booked period has begun.
 */
const courtFields = (order: Order) => ({ content: order.title, resource_date: dayTaken(order) });

/**
 * Ownership is checked by `ownCard`, so a list needs both `card_id` and `stadium_id`. Refunded
 * charges are already left out by `usesOf`, which is why the order status can be constant.
 * `ownFields` is spread last and would override a common field of the same name.
 */
function usageList(call: Call, ownFields: (order: Order) => object) {
  const card = ownCard(call);
  // Value cards report cents under `amount`; the others report uses, lessons or days under
  // `consumption_count`.
  const amountField = card.terms.itemType === ITEM_TYPE.value ? 'amount' : 'consumption_count';
  return {
    order: offsetPage(call, usesOf(card)).map(({ order, worth, paidAt }) => ({
      order_id: order.id,
      order_status: 2,
      c_time: unixSeconds(paidAt),
      [amountField]: worth,
      ...ownFields(order),
    })),
  };
}

export const lessonsPaidByCard = (call: Call) =>
  usageList(call, (order) => ({
    schedule_info: { schedule_name: order.title, schedule_date: dayTaken(order) },
  }));

/**
 * The single-order route asks for no card: it finds the order by its id and the signed-in member.
 */
export const usageRoutes: Routes = {
  'POST /v1/platform/space_order/list': (call) => usageList(call, courtFields),

  'POST /v1/platform/other/common_card_order/list': (call) =>
    usageList(call, (order) => ({ order_type: ORDER_TYPE[order.kind] ?? 0 })),

  'GET /v1/platform/space_order/:id': (call) =>
    courtFields(orderOfMember(call.int('id'), requireMember(call).id)),
};
