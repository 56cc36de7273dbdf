/*
 * Marks these routes as acting on the caller's own data.
 */
import type { Guards } from '../../testing/guards.ts';

export const GUARDS: Guards = {
  'POST /api/notifications/read-all': 'own',
  'POST /api/notifications/:id/read': 'own',
  'PUT /api/staff/me/common-menu': 'own',
};
