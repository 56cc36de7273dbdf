/*
 * Assigns the `own` guard to confirming, answering and signing.
 */
import type { Guards } from '../../testing/guards.ts';

export const GUARDS: Guards = {
  'POST /api/notifications/:id/confirm': 'own',
  'POST /api/notifications/:id/feedback': 'own',
  'POST /api/esign/mine/:id/sign': 'own',
};
