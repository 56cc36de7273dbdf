import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { queueOf } from './places.ts';
import { offers, waiters } from './records.ts';
import { withdrawOffer } from './resale.ts';

export const signup: Subject = {
  routes: {
    'POST /v1/platform/alternate/cancel'(call) {
      const [id, memberId] = [call.int('alternate_id'), requireMember(call).id];
      if (offers.get(id)) return withdrawOffer(offers.need(id, ({ order }) => order.memberId === memberId));

      const waiter = waiters.need(id, (waiting) => waiting.memberId === memberId);
      if (!queueOf(waiter.session).includes(waiter)) refuse('候补已结束');
      waiter.outcome = 'left';
    },
  },
};
