import type { ReactNode } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { WorkflowDenied, WorkflowScope } from '@/components/work/kit';
import { groupBuyPerms } from '@/lib/work/groupbuy/rules';
import { useWorkStore } from '@/lib/workSession/workStore';

export const useGroupBuyPerms = () => useWorkStore(useShallow((s) => groupBuyPerms(s.access)));

/** A group-buy screen: built anew in each work scope, and refused once the rights are known to lack it. */
export function GroupBuyGate({ title, children }: { title: string; children: ReactNode }) {
  const denied = useWorkStore((s) => !!s.access && !groupBuyPerms(s.access).view);
  return denied ? <WorkflowDenied title={title} /> : <WorkflowScope>{children}</WorkflowScope>;
}
