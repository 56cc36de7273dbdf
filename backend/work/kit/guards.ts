/*
 * Records the guard expected on the image upload route.
 */
import type { Guards } from '../../testing/guards.ts';

export const GUARDS: Guards = {
  'POST /api/uploads/images': 'own',
};
