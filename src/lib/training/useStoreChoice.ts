import { useState } from 'react';

import { useLoad, type Load } from '@/lib/load/useLoad';

import { getMyTrainingStores } from './api';
import type { TrainingStore } from './types';

export interface StoreChoice extends Load<TrainingStore[]> {
  stores: TrainingStore[];
  /** The chosen store while the member holds cards there, else the first; none without cards. */
  store: TrainingStore | undefined;
  choose(stadiumId: number): void;
}

/** The member's training stores, and the one that the screen shows. */
export function useStoreChoice(initialId = 0): StoreChoice {
  const load = useLoad(getMyTrainingStores, []);
  const [chosenId, choose] = useState(initialId);
  const stores = load.data ?? [];
  const store = stores.find(({ stadiumId }) => stadiumId === chosenId) ?? stores[0];
  return { ...load, stores, store, choose };
}
