/*
 * Routes for a member's places on the waiting list. Cancelling takes one id for two kinds of
 * record: an offer with that id is withdrawn, and otherwise the id must be an enrollment of the
 * member's own that has a wait.
 */
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { listAlternates } from './alternates.ts';
import { isSettled } from './places.ts';
import { enrollments, offers } from './records.ts';
import { withdrawOffer } from './resale.ts';
import { cancelEnrollment } from './signups.ts';

export const signup: Subject = {
  routes: {
    'POST /v1/platform/alternate/list': listAlternates,
    'POST /v1/platform/alternate/cancel'(call) {
      const id = call.int('alternate_id');
      const memberId = requireMember(call).id;
      // Offers are tried first and this branch returns, so another seller's offer never falls
      // through to the enrollments below.
      if (offers.get(id)) return withdrawOffer(offers.need(id, ({ seller }) => seller.memberId === memberId));

      // A place that the wait has won can still be turned down, until it is paid or its member came.
      const waiter = enrollments.need(id, (own) => own.memberId === memberId && own.wait !== null);
      const hasCome = waiter.rollCall?.answer === 'present';
      if (waiter.state === 'cancelled' || isSettled(waiter) || hasCome) refuse('候补已结束');
      cancelEnrollment(waiter, { remark: call.text('remark') });
    },
  },
};
