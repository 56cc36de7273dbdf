import type { Guards } from '../../testing/guards.ts';

export const GUARDS: Guards = {
  'POST /api/salary/records/:id/confirm-mine': 'own',
  'POST /api/salary/records/:id/feedback-mine': 'own',
};
