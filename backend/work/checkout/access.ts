// Who may do what with an order at the desk. Each kind of order has its own rights.

import { orders, type Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { hasRight, requireStaff, type Acting } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { lessonOrders } from '../../platform/course/records.ts';

export type Permit = (acting: Acting, order: Order) => boolean;

const paysOrders = (acting: Acting) => hasRight(acting, 'orders.pay', 'finance:order:pay');

const enrollsInLessons = (acting: Acting) =>
  hasRight(acting, 'schedules.edu_schedule_enroll', 'edu:schedule:enroll');

const COLLECTORS: Record<string, (acting: Acting) => boolean> = {
  space: (acting) => hasRight(acting, 'space_orders.pay', 'space:book', 'space:order:create'),
  group_play: (acting) => hasRight(acting, 'plays.play_enroll', 'play:enroll'),
  schedule: (acting) => acting.portal !== 'coach' && enrollsInLessons(acting),
  general: (acting) =>
    paysOrders(acting) || hasRight(acting, 'general_receipts.create', 'finance:invoice:create'),
};

export const mayCollect: Permit = (acting, { kind }) => (COLLECTORS[kind] ?? paysOrders)(acting);

/** Staff who sign members up for a group buy may show them a code to pay by, but record no money. */
export const mayCollectOnline: Permit = (acting, order) =>
  mayCollect(acting, order) ||
  (order.kind === 'groupbuy' &&
    hasRight(acting, 'groupbuy.create', 'groupbuy:groupbuy:create', 'groupbuy:join'));

/** A coach handles no money, but may take a seat in their own lesson off a card. */
export const mayChargeCard: Permit = (acting, order) =>
  mayCollect(acting, order) ||
  (lessonOrders.is(order) &&
    enrollsInLessons(acting) &&
    order.detail.session.coachIds.includes(acting.staff.id));

export const mayDiscount: Permit = (acting, order) =>
  mayCollect(acting, order) &&
  (acting.role === 'manager' || hasRight(acting, 'space_orders.space_discount', 'space:discount'));

export const mayRead: Permit = (acting, order) =>
  mayCollectOnline(acting, order) ||
  hasRight(acting, 'payments.view', 'finance:payment:view') ||
  (order.kind === 'schedule' && hasRight(acting, '/schedules', 'edu:schedule:view')) ||
  (order.kind === 'group_play' && hasRight(acting, '/plays', 'play:play:view', 'play:record:view'));

/** Staff who sold a card may cancel that sale. */
export const mayCancel: Permit = (acting, { kind, createdBy }) =>
  hasRight(acting, 'orders.cancel', 'finance:order:cancel') ||
  (kind === 'card' && createdBy === acting.staff.id);

/** An order of one of the caller's stores, and of that kind if one is given. */
export function requireOrder(call: Call, orderId: number, permit: Permit, kind?: string) {
  const acting = requireStaff(call);
  const order = orders.need(
    orderId,
    (each) =>
      each.businessId === acting.business.id &&
      storeIdsOf(acting.staff).includes(each.storeId) &&
      (!kind || each.kind === kind),
  );
  return permit(acting, order) ? { order, acting } : refuse('没有操作权限', 403);
}

export type Desk = ReturnType<typeof requireOrder>;
