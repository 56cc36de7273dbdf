import type { ReactNode } from 'react';

import { WorkflowDenied } from '@/components/work/kit';
import { screenRight } from '@/lib/work/core/screenRights';
import { useMenu } from '@/lib/work/core/useMenu';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AfterRights } from './ScreenGate';

interface BoardGateProps {
  pathname: string;
  children: ReactNode;
}

/** Besides the right, a board needs its place on the menu and, in the store portal, a chosen store. */
export const BoardGate = (props: BoardGateProps) => (
  <AfterRights>
    <Board {...props} />
  </AfterRights>
);

function Board({ pathname, children }: BoardGateProps) {
  const isPlaced = useWorkStore((s) => s.portal !== 'store' || s.stadiumId !== null);
  const isOffered = useMenu().some(({ route }) => route === pathname);
  const { title, denial } = screenRight(pathname);
  return isPlaced && isOffered ? children : <WorkflowDenied title={title} denial={denial} />;
}
