import type { ReactNode } from 'react';

import { Empty } from '@/components/ui';
import { AccessPending } from '@/components/work/core/AccessPending';
import { WorkflowScope, WorkScreen } from '@/components/work/kit';
import { canMemberOp, MEMBER_OPS, type MemberOpKey } from '@/lib/work/members/operations';
import { useWorkStore } from '@/lib/workSession/workStore';

interface MemberOpGateProps {
  op: MemberOpKey;
  /** Says that they may not, if not by the operation's name. */
  denial?: string;
  /** What to do for those who may not. */
  advice: string;
  children: ReactNode;
}

/** The screen of an operation, for those who may start it, and afresh in each work scope. */
export function MemberOpGate({ op, denial, advice, children }: MemberOpGateProps) {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  if (canMemberOp(access, portal, op)) return <WorkflowScope>{children}</WorkflowScope>;

  const { title } = MEMBER_OPS[op];
  return (
    <WorkScreen title={title}>
      {access ? (
        <Empty icon="lock-closed-outline" title={denial ?? `没有${title}的权限`} text={advice} />
      ) : (
        <AccessPending />
      )}
    </WorkScreen>
  );
}
