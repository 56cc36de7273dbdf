import { create } from 'zustand';

import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { onSignOut } from '@/lib/session/signOut';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { onLeaveBusiness } from '@/lib/workSession/leaveBusiness';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { TrialRecord } from './types';

interface TrialCurrent {
  trial: TrialRecord | null;
  open(trial: TrialRecord): void;
  merge(patch: Partial<TrialRecord>): void;
}

/** The trial that the list last opened, so that its detail and its form can draw at once. */
export const useTrialCurrent = create<TrialCurrent>((set) => ({
  trial: null,
  open: (trial) => set({ trial }),
  merge: (patch) => set(({ trial }) => ({ trial: trial && { ...trial, ...patch } })),
}));

const forget = () => useTrialCurrent.setState({ trial: null });

onSignOut(forget);
onLeaveBusiness(forget);

/** The trial that the screen's address names. Until it has loaded, the one that the list has handed over. */
export function useRouteTrial() {
  const held = useTrialCurrent((state) => state.trial);
  const id = num(useScreenParams().id) || (held?.id ?? 0);
  const query = useWorkQuery(trialsApi.trial, [id], { enabled: id !== 0 });
  return { id, query, trial: query.data ?? (held?.id === id ? held : null) };
}
