/*
 * Lists the guard of each route here: `open` or `own`.
 */
import type { Guards } from '../../testing/guards.ts';

export const GUARDS: Guards = {
  'POST /api/auth/app-exchange': 'open',
  'POST /api/auth/refresh': 'open',
  'POST /api/auth/logout': 'open',
  'PUT /api/rbac/my-default-stadium': 'own',
};
