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
  /** Reloads quietly whenever the screen is shown again, or the app after minutes. A load does, unless told not to. */
  reloadOnFocus?: boolean;
  /** Reloads quietly when the app returns to the foreground while the screen is shown. */
  reloadOnForeground?: boolean;
  /** Reloads quietly when a change is announced: at once, or on the return to a screen that is out of sight. */
  reloadOn?: Signals;
}

interface Reload extends ReloadOptions {
  /** What failed asks again by itself as soon as the backend answers. */
  hasFailed?: () => boolean;
}

/** Who was away for longer would choose among courts that are long gone. */
const GLANCE_MS = 3 * MINUTE_MS;

/** When a screen asks again. A return reloads once, however much was announced meanwhile. */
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
  // Opened out of sight, as the tabs are anew at a sign-in: its first load is old by the time it shows.
  const navigation = useNavigation();
  const onTop = useContext(OnTopContext);
  useEffect(() => {
    screen.current.wasLeft ||= !navigation.isFocused() || !onTop.getState();
  }, [navigation, onTop]);
}
