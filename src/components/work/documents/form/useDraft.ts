import { createContext, use } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';

import type { FinanceScope } from '@/lib/work/documents/choices';
import type { FinanceDraft } from '@/lib/work/documents/draft';
import type { DraftStore } from '@/lib/work/documents/draftStore';

export const DraftContext = createContext<DraftStore | null>(null);

export function useDraftStore(): DraftStore {
  const store = use(DraftContext);
  if (!store) throw new Error('A field of a finance document stands outside its form');
  return store;
}

/** A slice of the draft. A list or an object that is built here counts as unchanged while its parts are. */
export function useDraft<T>(read: (draft: FinanceDraft) => T): T {
  return useStore(useDraftStore().state, useShallow(read));
}

export const useScope = (): FinanceScope =>
  useDraft(({ details: { group, channel, project, region } }) => ({ group, channel, project, region }));
