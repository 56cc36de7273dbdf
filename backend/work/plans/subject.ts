import type { Subject } from '../../http/subject.ts';
import { cancelRequests, decideCancelRequest } from './cancelling.ts';
import { enrollmentRoutes } from './enrollmentRoutes.ts';
import { planRoutes } from './planRoutes.ts';
import { seed } from './seed.ts';

export const workPlans: Subject = {
  seed,
  routes: { ...enrollmentRoutes, ...planRoutes },
  levers: {
    'late-cancel-is-decided': {
      about: 'A manager decides request `id` to cancel an enrollment past the limit; `approve` says how.',
      pull: (input) => decideCancelRequest(cancelRequests.need(input.int('id')), input.flag('approve')),
    },
  },
};
