import type { ReactNode } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { Loading } from '@/components/ui';
import { WorkflowDenied, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { groupBuyPerms } from '@/lib/work/groupbuy/rules';
import { useWorkStore } from '@/lib/workSession/workStore';

export const useGroupBuyPerms = () => useWorkStore(useShallow((s) => groupBuyPerms(s.access)));

/** A group-buy screen: built anew in each work scope, once the rights are known to allow it. */
export function GroupBuyGate({ title, children }: { title: string; children: ReactNode }) {
  const allowed = useWorkStore((s) => s.access && groupBuyPerms(s.access).view);
  if (allowed) return <WorkflowScope>{children}</WorkflowScope>;
  if (allowed === false) return <WorkflowDenied title={title} />;
  return (
    <WorkScreen title={title}>
      <Loading />
    </WorkScreen>
  );
}
