/*
 * Lists three complaint routes, all opened as the manager; detail and reply share one complaint,
 * and the reply takes a `processId` as well.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { COMPLAINT } from '../../../backend/work/complaints/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/store/complaints': { as: PEOPLE.manager },
  '/work/store/complaint-detail': { as: PEOPLE.manager, params: { id: COMPLAINT.followedUp } },
  '/work/store/complaint-reply': { as: PEOPLE.manager, params: { id: COMPLAINT.followedUp, processId: 1 } },
};
