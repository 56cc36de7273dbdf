import type { ReactNode } from 'react';

import { WorkflowDenied, WorkflowScope, WorkScreen } from '@/components/work/kit';
import type { WorkAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AccessPending } from './AccessPending';

interface RightGateProps {
  title: string;
  /** Left out where everyone may enter, but the screen goes by their rights from its first moment. */
  allowed?: (access: WorkAccess, portal: Portal | null) => boolean;
  children: ReactNode;
}

/**
 * A screen that is built anew in each work scope. Opened by its address it may be there before the rights are:
 * it waits for them, so that its content can take them as known.
 */
export function RightGate({ title, allowed = () => true, children }: RightGateProps) {
  const known = useWorkStore(({ access }) => access !== null);
  const enters = useWorkStore(({ access, portal }) => !!access && allowed(access, portal));

  if (enters) return <WorkflowScope>{children}</WorkflowScope>;
  if (known) return <WorkflowDenied title={title} />;
  return (
    <WorkScreen title={title}>
      <AccessPending />
    </WorkScreen>
  );
}
