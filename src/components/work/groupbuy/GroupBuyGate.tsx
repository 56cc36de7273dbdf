/*
 * Derives the group-buy rights from the signed-in access, as a hook for components and as a gate
 * that requires the right to view.
 */
import type { ReactNode } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { RightGate } from '@/components/work/core/RightGate';
import { groupBuyPerms } from '@/lib/work/groupbuy/rules';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * The shallow comparison keeps the earlier result while its fields are equal, which spares
 * needless renders.
 */
export const useGroupBuyPerms = () => useWorkStore(useShallow((s) => groupBuyPerms(s.access)));

export function GroupBuyGate(props: { title: string; children: ReactNode }) {
  return <RightGate {...props} allowed={(access) => groupBuyPerms(access).view} />;
}
