import { useAction } from '@/lib/load/useAction';
import { useDebounced } from '@/lib/load/useDebounced';
import { useLoad } from '@/lib/load/useLoad';
import { usePerKey } from '@/lib/load/usePerKey';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';

import type { RecommendBody } from './api';
import type { CoachCandidate } from './types';

const QUIET_MS = 400;

export type CoachAdvice = ReturnType<typeof useCoachRecommendation>;

/** Sends a question once it has not changed for a moment. An answer is shown only for the current question. */
export function useCoachRecommendation(question: RecommendBody | null) {
  const key = JSON.stringify(question);
  const settledKey = useDebounced(key, QUIET_MS);
  const { data, error, reload, setData } = useLoad(
    async () => question && scheduleCreateApi.recommendCoaches(question),
    [key],
    { enabled: !!question && key === settledKey, reloadOnFocus: false, fallbackError: '推荐暂不可用' },
  );
  const action = useAction();
  // The chosen coaches keep their names and warnings while the next answer is loading.
  const known = usePerKey<CoachCandidate[]>([data], (before = []) => data?.candidates ?? before);

  const explain = () =>
    question &&
    action.run({
      request: () => scheduleCreateApi.recommendCoaches({ ...question, explain: true }),
      onDone: ({ explanation }) => setData((shown) => shown && { ...shown, explanation }),
      onError: 'AI 分析暂不可用',
    });

  return {
    recommendation: data,
    recommending: !!question && !data && !error,
    error,
    retry: reload,
    known,
    explaining: action.busy,
    explain,
  };
}
