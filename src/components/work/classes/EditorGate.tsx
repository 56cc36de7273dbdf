import type { ReactNode } from 'react';

import { AccessPending } from '@/components/work/core/AccessPending';
import { WorkflowDenied, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { catalogCan, type CatalogKey } from '@/lib/work/classes/rules';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { useWorkStore } from '@/lib/workSession/workStore';

interface EditorGateProps {
  title: string;
  right: CatalogKey | ((access: MaybeAccess) => boolean);
  children: ReactNode;
}

/** An editor can be opened by its address, so it asks for the right of the button that leads to it. */
export function EditorGate({ title, right, children }: EditorGateProps) {
  const access = useWorkStore((s) => s.access);
  const isAllowed = typeof right === 'string' ? catalogCan(access, right) : right(access);
  if (isAllowed) return <WorkflowScope>{children}</WorkflowScope>;
  if (access) return <WorkflowDenied title={title} />;
  return (
    <WorkScreen title={title}>
      <AccessPending />
    </WorkScreen>
  );
}
