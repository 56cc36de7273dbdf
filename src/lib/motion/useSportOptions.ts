import { useState } from 'react';

import { alertError } from '@/lib/dialog/alerts';
import { useLoad } from '@/lib/load/useLoad';

import { getMotionOptions } from './api';
import type { MotionOptions } from './types';

interface Choice {
  sport: string;
  options: MotionOptions | null;
  shotType: string;
}

const FIRST_CHOICE: Choice = { sport: 'tennis', options: null, shotType: 'all' };

/**
 * The sport and shot of a new analysis. The sport changes only once its options have loaded, so what is sent is always
 * what is shown.
 */
export function useSportOptions() {
  const [choice, setChoice] = useState(FIRST_CHOICE);
  const [wanted, chooseSport] = useState(FIRST_CHOICE.sport);
  const switching = wanted !== choice.sport;

  // Loaded again on every return, because the options include the persons, who are edited on another screen.
  const { error, loading, reload } = useLoad(() => getMotionOptions(wanted), [wanted], {
    onLoaded: (options) =>
      setChoice({ sport: wanted, options, shotType: switching ? 'all' : choice.shotType }),
    onFailed(failure) {
      if (!switching) return;
      chooseSport(choice.sport);
      alertError('切换项目失败', failure);
    },
  });

  const chooseShot = (shotType: string) => setChoice({ ...choice, shotType });
  return { ...choice, loading, error, reload, chooseSport, chooseShot };
}
