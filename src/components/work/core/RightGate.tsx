import type { ReactNode } from 'react';

import { WorkflowDenied, WorkflowScope } from '@/components/work/kit';
import type { WorkAccess } from '@/lib/workSession/types';
import { useWorkStore } from '@/lib/workSession/workStore';
import type { Portal } from '@/lib/workSession/workspaces';

interface RightGateProps {
  title: string;
  allowed: (access: WorkAccess, portal: Portal | null) => boolean;
  children: ReactNode;
}

/** A screen that is built anew in each work scope, and refused once the rights are known not to allow it. */
export function RightGate({ title, allowed, children }: RightGateProps) {
  const denied = useWorkStore(({ access, portal }) => !!access && !allowed(access, portal));
  return denied ? <WorkflowDenied title={title} /> : <WorkflowScope>{children}</WorkflowScope>;
}
