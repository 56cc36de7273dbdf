/*
 * For each of the four print routes, pairs the manager in `by` with hr in `notBy`, and adds the
 * values that fill the call.
 */
import { PEOPLE } from '../../../core/cast.ts';
import { COURT_ORDER } from '../../../platform/booking/cast.ts';
import { CARD } from '../../../platform/cards/cast.ts';
import { LESSON_ORDER } from '../../../platform/course/cast.ts';
import { PLAY_ORDER } from '../../../platform/groupplay/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { PRINTER } from './cast.ts';

/**
 * The printer is spread last, so it wins over a `printerId` in the values. The front desk's is
 * seeded connected and with paper.
 */
const printing = (values: Record<string, unknown>) => ({
  by: PEOPLE.manager,
  notBy: PEOPLE.hr,
  values: { ...values, printerId: PRINTER.frontDesk },
});

export const GUARDS: Guards = {
  'POST /api/plays/order-print-receipt': printing({ orderId: PLAY_ORDER.coming }),
  'POST /api/schedules/order-print-receipt': printing({ orderId: LESSON_ORDER.resellable }),
  'POST /api/spaces/orders/:orderId/print-receipt': printing({ orderId: COURT_ORDER.coming }),
  'POST /api/cards/member-cards/:id/print-receipt': printing({ id: CARD.courtValue }),
};
