import { useState } from 'react';

import { useStateOf } from '@/lib/load/useStateOf';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import * as membersApi from '@/lib/work/facades/membersApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { defaultSellStaff } from './facts';
import type { Buyer } from './useBuyer';
import type { CardChoice } from './useCardChoice';

/** Undefined until staff pick; null is the default row. */
interface Picks {
  advisorId?: number | null;
  coachId?: number | null;
  salesOrigin?: number | null;
}

export type SaleFacts = ReturnType<typeof useSaleFacts>;

/** The second step of a sale. Its lists are read once it is `shown`. */
export function useSaleFacts(buyer: Buyer, { item, stores }: CardChoice, shown: boolean) {
  const namesAdvisor = useWorkStore((s) => s.portal !== 'sales');
  const staffId = useWorkStore((s) => s.access?.staffId);
  const memberId = buyer.member?.id ?? 0;
  const storeId = stores.store?.id;
  const [picks, setPicks] = useStateOf<Picks>(buyer.replacements, {});
  const [templateId, setTemplateId] = useStateOf<number | null>(item?.id, null);
  const [remark, setRemark] = useState('');

  const trial = useWorkQuery(membersApi.trialCoach, [memberId], { enabled: memberId > 0 });
  const advisors = useWorkQuery(salesApi.sellAdvisors, [storeId], { enabled: shown && namesAdvisor });
  const coaches = useWorkQuery(cardPayApi.coaches, [storeId], { enabled: shown });
  const channels = useWorkQuery(salesApi.channels, [storeId], { enabled: shown });
  const templates = useWorkQuery(cardPayApi.esignTemplates, [storeId], { enabled: shown });

  const usualAdvisorId = defaultSellStaff(staffId, advisors.data ?? []);
  const { advisorId = usualAdvisorId, coachId = trial.data?.coachId ?? null, salesOrigin = null } = picks;

  return {
    namesAdvisor,
    trial,
    advisors,
    coaches,
    channels,
    templates,
    // The sale waits for the coach of the member's trial. Without one it would record that they had no trial.
    ready: !advisors.loading && !coaches.loading && !(trial.loading && picks.coachId === undefined),
    hasContract: Boolean(templateId || item?.esignTplId || item?.esignFallbackTplId),
    isCoachPicked: picks.coachId !== undefined,
    context: {
      advisorId: namesAdvisor ? advisorId : null,
      coachId,
      untriedCoach: !coachId,
      salesOrigin,
      esignTplId: templateId,
      remark,
    },
    pick: (fields: Picks) => setPicks({ ...picks, ...fields }),
    setTemplateId,
    setRemark,
  };
}
