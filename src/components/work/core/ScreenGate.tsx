import { createContext, useContext, type ReactNode } from 'react';

import { WorkflowDenied, WorkflowScope, WorkScreen } from '@/components/work/kit';
import type { PaneRoute } from '@/lib/navigation/matchPaneRoute';
import { screenRight } from '@/lib/work/core/screenRights';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AccessPending } from './AccessPending';

const TitleContext = createContext('');

/**
 * Shows the screen only to staff who may open it. A screen that is opened by its address may be there before the rights
 * are.
 */
export function ScreenGate({ pathname, params, children }: PaneRoute & { children: ReactNode }) {
  const { title, opens, denial } = screenRight(pathname);
  const refused = useWorkStore((s) => s.access !== null && !opens(s.access, s, params));
  return refused ? (
    <WorkflowDenied title={title} denial={denial} />
  ) : (
    <TitleContext value={title}>{children}</TitleContext>
  );
}

interface AfterRightsProps {
  /** Without it, the one that `screenRights.ts` has, which names only screens with a right of their own. */
  title?: string;
  children: ReactNode;
}

/** For content that needs the rights from the start. Shows it only once they are known. */
export function AfterRights({ title, children }: AfterRightsProps) {
  const routeTitle = useContext(TitleContext);
  const known = useWorkStore(({ access }) => access !== null);
  return known ? (
    children
  ) : (
    <WorkScreen title={title ?? routeTitle}>
      <AccessPending />
    </WorkScreen>
  );
}

/** The same, and builds the content anew in each work scope. */
export const RightsScope = ({ title, children }: AfterRightsProps) => (
  <AfterRights title={title}>
    <WorkflowScope>{children}</WorkflowScope>
  </AfterRights>
);
