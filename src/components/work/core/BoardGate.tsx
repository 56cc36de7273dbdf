import type { ReactNode } from 'react';

import { WorkScreen } from '@/components/work/kit';
import { QuietLine } from '@/components/work/operations/QuietLine';
import type { WorkMenuKey } from '@/lib/work/core/menu';
import { useMenu } from '@/lib/work/core/useMenu';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AccessPending } from './AccessPending';

interface BoardGateProps {
  board: WorkMenuKey;
  title: string;
  denial: string;
  children: ReactNode;
}

/** A board is open to those whose menu offers it; in the store portal, once a store is chosen. */
export function BoardGate({ board, title, denial, children }: BoardGateProps) {
  const isKnown = useWorkStore((s) => s.access !== null);
  const isPlaced = useWorkStore((s) => s.portal !== 'store' || s.stadiumId !== null);
  const isOffered = useMenu().some(({ key }) => key === board);

  if (isKnown && isPlaced && isOffered) return children;
  return <WorkScreen title={title}>{isKnown ? <QuietLine text={denial} /> : <AccessPending />}</WorkScreen>;
}
