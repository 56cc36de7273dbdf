/*
 * Maps the staff's three ticket-writing routes to the guard 'own'.
 */
import type { Guards } from '../../testing/guards.ts';

export const GUARDS: Guards = {
  'POST /api/support/tickets': 'own',
  'POST /api/support/tickets/:id/messages': 'own',
  'POST /api/support/tickets/:id/status': 'own',
};
