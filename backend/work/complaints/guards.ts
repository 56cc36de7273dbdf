/*
 * Names who may and who may not call the two complaint-handling routes, with path values of a real
 * complaint.
 */
import { PEOPLE } from '../../core/cast.ts';
import { stepsOf } from '../../platform/support/complaints.ts';
import type { Guards } from '../../testing/guards.ts';
import { COMPLAINT } from './cast.ts';

/**
 * Evaluated on import, so the complaint needs its step by then.
 */
const values = { id: COMPLAINT.followedUp, stepId: stepsOf(COMPLAINT.followedUp)[0]?.id };
const handling = { by: PEOPLE.manager, notBy: PEOPLE.coach, values };

export const GUARDS: Guards = {
  'POST /api/crm/complaints/:id/process': handling,
  'PATCH /api/crm/complaints/:id/processes/:stepId': handling,
};
