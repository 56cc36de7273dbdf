import { createContext, useContext, type ReactNode } from 'react';

import { WorkflowDenied, WorkflowScope, WorkScreen } from '@/components/work/kit';
import type { PaneRoute } from '@/lib/navigation/matchPaneRoute';
import { screenRight } from '@/lib/work/core/screenRights';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AccessPending } from './AccessPending';

const TitleContext = createContext('');

/** Turns away who may not open the screen. Opened by its address it may be there before the rights are. */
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
  /** Unless it is the route's. */
  title?: string;
  children: ReactNode;
}

/** For content that goes by the rights from its first moment, and takes them as known. */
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

/** Such content, built anew in each work scope. */
export const RightsScope = ({ title, children }: AfterRightsProps) => (
  <AfterRights title={title}>
    <WorkflowScope>{children}</WorkflowScope>
  </AfterRights>
);
