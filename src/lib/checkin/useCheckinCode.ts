import { useEffect, useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useLatest } from '@/lib/load/useLatest';

import { checkCheckinQrcode, getCheckinQrcode, type CheckinKind } from './api';

export type CheckinState =
  | { phase: 'loading' | 'done' }
  | { phase: 'showing' | 'expired'; code: string }
  | { phase: 'error'; error: string };

export interface CheckinTarget {
  stadiumId: number;
  kind: CheckinKind;
  orderId?: number;
}

const LOADING: CheckinState = { phase: 'loading' };

const CHECK_EVERY_MS = 3000;
const MOST_CHECKS = 20;
/** A fresh code may not have reached the door's side yet, which calls it expired. */
const GRACE_CHECKS = 3;

/**
 * Follows one code until it ends. Checks may overlap, and an acceptance counts even after the code has expired. Answers
 * a function that stops it.
 */
function runCode({ stadiumId, kind, orderId }: CheckinTarget, report: (state: CheckinState) => void) {
  let over = false;
  let timer: ReturnType<typeof setInterval> | undefined;

  function enter(state: CheckinState) {
    if (over) return;
    clearInterval(timer);
    over = state.phase === 'done';
    report(state);
  }

  function watch(code: string) {
    if (over) return;
    enter({ phase: 'showing', code });
    let ticks = 0;
    timer = setInterval(async () => {
      ticks += 1;
      if (ticks > MOST_CHECKS) return enter({ phase: 'expired', code });
      const answer = await checkCheckinQrcode(stadiumId, code).catch(() => null);
      if (answer?.done) enter({ phase: 'done' });
      else if (answer?.expired && ticks > GRACE_CHECKS) enter({ phase: 'expired', code });
    }, CHECK_EVERY_MS);
  }

  getCheckinQrcode(stadiumId, kind, orderId).then(watch, (error) =>
    enter({ phase: 'error', error: errorText(error, '签到码获取失败') }),
  );
  return () => {
    over = true;
    clearInterval(timer);
  };
}

/** Fetches a check-in code while `active`, and follows it until the door accepts it or it runs out. */
export function useCheckinCode(
  { stadiumId, kind, orderId }: CheckinTarget,
  active: boolean,
  onSigned?: () => void,
) {
  const [state, setState] = useState(LOADING);
  const [renewals, setRenewals] = useState(0);
  const report = useLatest((next: CheckinState) => {
    setState(next);
    if (next.phase === 'done') onSigned?.();
  });

  useEffect(() => {
    if (!active) return undefined;
    const end = runCode({ stadiumId, kind, orderId }, report);
    return () => {
      end();
      setState(LOADING);
    };
  }, [active, stadiumId, kind, orderId, renewals, report]);

  return { state, renew: () => setRenewals(renewals + 1) };
}
