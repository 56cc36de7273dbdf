import { useNavigation } from 'expo-router';
import { useCallback, useContext, useEffect, useRef } from 'react';

import { onForeground } from '@/lib/device/appState';
import { MINUTE_MS } from '@/lib/format/time';
import { answersAgain } from '@/lib/http/send';
import { dayCorrected } from '@/lib/http/serverClock';

import { OnTopContext } from './shown';
import { eachSignal, type Signals } from './signal';
import { useLatest } from './useLatest';
import { usePerKey } from './usePerKey';
import { useShownEffect } from './useShownEffect';

export interface ReloadOptions {
  /**
   * Reloads whenever the user returns to the screen, or to the app after some minutes. It is on by default in `useLoad`
   * and `usePagedList`.
   */
  reloadOnFocus?: boolean;
  /** Reloads whenever the user returns to the app while this screen is shown. */
  reloadOnForeground?: boolean;
  /** Reloads when one of these signals is announced. A screen that is not shown then waits until it is. */
  reloadOn?: Signals;
}

interface Reload extends ReloadOptions {
  /** Whether the last load failed. It is repeated as soon as the backend answers again. */
  hasFailed?: () => boolean;
}

/** A shorter absence from the app needs no reload. After a longer one, courts that are shown as free may be taken. */
const GLANCE_MS = 3 * MINUTE_MS;

/** Calls `reload` at the moments that the options name. A return to the screen calls it once at the most. */
export function useReload(reload: () => unknown, options: Reload): void {
  const { reloadOnFocus = false, reloadOnForeground = false, reloadOn, hasFailed } = options;
  const signals = usePerKey(eachSignal(reloadOn), () => [dayCorrected, ...eachSignal(reloadOn)]);
  const screen = useRef({ shown: false, wasLeft: false, missed: false });

  const onSignal = useLatest(() => {
    if (screen.current.shown) reload();
    else screen.current.missed = true;
  });
  useEffect(() => {
    const stops = signals.map((signal) => signal.listen(onSignal));
    return () => stops.forEach((stop) => stop());
  }, [signals, onSignal]);

  const onAnswers = useLatest(() => (reloadOnFocus || hasFailed?.()) && onSignal());
  useEffect(() => answersAgain.listen(onAnswers), [onAnswers]);

  const onReturn = useLatest(() => screen.current.shown && reload());
  const awayMs = reloadOnForeground ? 0 : reloadOnFocus ? GLANCE_MS : Infinity;
  useEffect(() => onForeground(onReturn, awayMs), [awayMs, onReturn]);

  const onShown = useLatest(() => {
    const { wasLeft, missed } = screen.current;
    screen.current = { shown: true, wasLeft, missed: false };
    if (missed || (wasLeft && reloadOnFocus)) reload();
  });
  useShownEffect(
    useCallback(() => {
      onShown();
      return () => {
        screen.current = { shown: false, wasLeft: true, missed: false };
      };
    }, [onShown]),
  );
  // A screen can be opened without being shown, as the tabs are after a sign-in. Its data is old when it is shown
  // first.
  const navigation = useNavigation();
  const onTop = useContext(OnTopContext);
  useEffect(() => {
    screen.current.wasLeft ||= !navigation.isFocused() || !onTop.getState();
  }, [navigation, onTop]);
}
