/*
 * Derives group-buy permissions from stored access; useShallow avoids rerenders for equal results.
 */
import { useShallow } from 'zustand/react/shallow';

import { useWorkStore } from '@/lib/workSession/workStore';

import { groupBuyPerms } from './rules';

export const useGroupBuyPerms = () => useWorkStore(useShallow((s) => groupBuyPerms(s.access)));
