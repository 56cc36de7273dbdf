import { useCallback, useRef, useState } from 'react';

import { isForeground, onForeground } from '@/lib/device/appState';
import { isLoginError } from '@/lib/http/client';
import { errorText } from '@/lib/load/errorText';
import { newestOnly } from '@/lib/load/newestOnly';
import { useShownEffect } from '@/lib/load/useShownEffect';

const POLL_MS = 5000;

interface Outcome<T> {
  data: T | null;
  error: string;
  loading: boolean;
  unauthorized: boolean;
}

export interface MotionRefreshResult<T> extends Outcome<T> {
  /** Starts over from an empty view. */
  refresh(): void;
}

const BLANK = { data: null, error: '', loading: true, unauthorized: false };

/** Loads now, and again while the result is pending or the load fails; never in the background. Answers how to stop. */
export function followLoad<T>(
  load: () => Promise<T>,
  shouldPoll: (data: T) => boolean,
  show: (outcome: Outcome<T>) => void,
): () => void {
  const requests = newestOnly();
  let shown: Outcome<T> = BLANK;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function settle(outcome: Partial<Outcome<T>>, again: boolean) {
    if (!isForeground()) return;
    shown = { ...shown, ...outcome, loading: false };
    show(shown);
    if (again) timer = setTimeout(fetchLatest, POLL_MS);
  }

  function fetchLatest() {
    clearTimeout(timer);
    if (!isForeground()) return;
    void requests.run(
      load,
      (data) => settle({ ...BLANK, data }, shouldPoll(data)),
      (error) =>
        settle(
          { error: errorText(error, '记录加载失败，请稍后重试'), unauthorized: isLoginError(error) },
          true,
        ),
    );
  }

  show(shown);
  fetchLatest();
  const stopListening = onForeground(fetchLatest);
  return () => {
    requests.stop();
    clearTimeout(timer);
    stopListening();
  };
}

/** Follows analyses while the screen is shown. Every return to it starts over, as does a new `load` or `shouldPoll`. */
export function useMotionRefresh<T>(
  load: () => Promise<T>,
  shouldPoll: (data: T) => boolean,
): MotionRefreshResult<T> {
  const [outcome, setOutcome] = useState<Outcome<T>>(BLANK);
  const restart = useRef<(() => void) | null>(null);

  useShownEffect(
    useCallback(() => {
      let stop = followLoad(load, shouldPoll, setOutcome);
      restart.current = () => {
        stop();
        stop = followLoad(load, shouldPoll, setOutcome);
      };
      return () => {
        stop();
        restart.current = null;
      };
    }, [load, shouldPoll]),
  );

  return { ...outcome, refresh: () => restart.current?.() };
}
