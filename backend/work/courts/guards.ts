/*
 * Pairs each route that changes something at the courts with a staff member to call it, another
 * who is to be turned away, and values to send. The two people are the same throughout and come
 * from `atDesk`; the values point to seeded records or to days far ahead.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { COURT_ORDER, courtIdOf } from '../../platform/booking/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { PAYMENT, REFUND } from '../finance/cast.ts';
import { MEMBER } from '../members/cast.ts';
import { LIGHT } from './cast.ts';

const atDesk = (values: Record<string, unknown>) => ({ by: PEOPLE.academic, notBy: PEOPLE.coach, values });

const date = '2099-01-05';
const slots = [{ spaceId: courtIdOf(STORE.chaoyang, 1), startMin: 600 }];
/**
 * The day after `date`, so this slot never coincides with the one in `slots`. The number still
 * fits exactly in a JavaScript number.
 */
const resourceIds = [20990106_0101_0600];
/**
 * The range is a single day, and 2099-01-05 is a Monday. Weekday 1 must match it, or the range
 * would hold no date.
 */
const weekly = { slots, dateStart: date, dateEnd: date, weekdays: [1] };
const memberId = MEMBER.cardless.id;
const remark = '客户要求';

export const GUARDS: Guards = {
  'POST /api/spaces/lock': atDesk({ date, slots, remark }),
  'POST /api/spaces/lock-batch': atDesk({ ...weekly, remark }),
  'POST /api/spaces/unlock': atDesk({ resourceIds }),
  'POST /api/spaces/bookings-multi': atDesk({ resourceIds, memberId }),
  'POST /api/spaces/bookings-quote': atDesk({ ...weekly, memberId }),
  'POST /api/spaces/bookings-batch': atDesk({ ...weekly, memberId }),
  'POST /api/spaces/orders/:id/cancel': atDesk({ id: COURT_ORDER.played, remark }),
  'POST /api/spaces/orders/:id/change': atDesk({ id: COURT_ORDER.refunded, resourceIds }),
  'POST /api/payments/:id/refund-request': atDesk({ id: PAYMENT.confirmed, reason: remark }),
  'POST /api/finance/refunds/:id/withdraw': atDesk({ id: REFUND.done }),
  'POST /api/iot/lights/:id/open': atDesk({ id: LIGHT.off }),
  'POST /api/iot/lights/:id/close': atDesk({ id: LIGHT.on }),
};
