import type { ReactNode } from 'react';

import { WorkflowDenied, WorkflowScope } from '@/components/work/kit';
import { useWorkStore } from '@/lib/workSession/workStore';

interface CallGateProps {
  allowed: boolean;
  title: string;
  children: ReactNode;
}

/** A call centre screen: built anew in each work scope, and refused only once the rights are known. */
export function CallGate({ allowed, title, children }: CallGateProps) {
  const known = useWorkStore((s) => !!s.access);
  return known && !allowed ? <WorkflowDenied title={title} /> : <WorkflowScope>{children}</WorkflowScope>;
}
