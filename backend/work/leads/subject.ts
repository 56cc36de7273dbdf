/*
 * Joins the leads to the rest of the program. Loading it registers the listeners by which
 * confirmed payments, newly opened files, trial applications and trials reach the leads. It
 * exports the subject, with the seed, both tables of routes and one lever.
 */
import { PEOPLE } from '../../core/cast.ts';
import { watchLedger } from '../../core/ledger.ts';
import { onFileOpened } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { staffOf } from '../../core/staff.ts';
import type { Subject } from '../../http/subject.ts';
import { watchApplications } from '../../platform/trial/records.ts';
import { watchTrials } from '../../platform/trial/trials.ts';
import { LEAD } from './cast.ts';
import { convertBuyer, handOver, linkFile } from './following.ts';
import { isInPool, leads } from './records.ts';
import { leadRoutes } from './routes.ts';
import { seed } from './seed.ts';
import { tagRoutes } from './tagRoutes.ts';
import { enterApplicant, followTrial } from './trials.ts';

// Not before the money is certain: an offline payment may yet be rejected.
watchLedger({ onConfirmed: convertBuyer });
onFileOpened(linkFile);
watchApplications(enterApplicant);
watchTrials(followTrial);

export const workLeads: Subject = {
  seed,
  routes: { ...leadRoutes, ...tagRoutes },
  levers: {
    'colleague-claims-lead': {
      about: 'The store manager takes the lead `leadId` out of the public pool.',
      example: { leadId: LEAD.inPool.id },
      // Stands in for a colleague who is quicker at claiming. The pool test is the same as in the
      // claim route, so a lead that has already left the pool is refused.
      pull(input) {
        const lead = leads.need(input.int('leadId'));
        if (!isInPool(lead)) refuse('客资已被认领，不在公海了');
        handOver(lead, staffOf(PEOPLE.manager).id);
      },
    },
  },
};
