import { useState } from 'react';

import { useLoad } from '@/lib/load/useLoad';

import { getMyTrainingStores } from './api';
import type { TrainingStore } from './types';

export interface StoreChoice {
  stores: TrainingStore[];
  /** The chosen store while the member holds cards there, else the first; none without cards. */
  store: TrainingStore | undefined;
  loading: boolean;
  /** Why the stores could not be read; empty when they could. */
  error: string;
  reload(): Promise<void>;
  choose(stadiumId: number): void;
}

/** The member's training stores, and the one that a screen is about. */
export function useStoreChoice({ initialId = 0, reloadOnFocus = false } = {}): StoreChoice {
  const { data, loading, error, reload } = useLoad(getMyTrainingStores, [], { reloadOnFocus });
  const [chosenId, choose] = useState(initialId);
  const stores = data ?? [];
  return {
    stores,
    store: stores.find(({ stadiumId }) => stadiumId === chosenId) ?? stores[0],
    loading,
    error,
    reload,
    choose,
  };
}
