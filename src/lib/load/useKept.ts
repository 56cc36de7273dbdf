import { createContext, useContext, useEffect, useState } from 'react';

import { useAskShown } from './shown';
import { useLatest } from './useLatest';

/** What the forms in a sheet held when its body went. Null outside a sheet. */
export const KeptContext = createContext<Map<string, unknown> | null>(null);

/** For a sheet, which forgets everything once it is closed. */
export function useKeeper(visible: boolean) {
  const [kept] = useState(() => new Map<string, unknown>());
  useEffect(() => {
    if (!visible) kept.clear();
  }, [visible, kept]);
  return kept;
}

/**
 * `useState` for a form in a sheet's body. A sheet has no body while another screen lies above it, such as one that a
 * tapped notification has opened. The value comes back with the body, by a name that nothing else in the sheet uses.
 */
export function useKept<T>(name: string, initial: T | (() => T)) {
  const kept = useContext(KeptContext);
  const isShown = useAskShown();
  const [value, setValue] = useState<T>(() => {
    if (kept?.has(name)) return kept.get(name) as T;
    return initial instanceof Function ? initial() : initial;
  });
  const leave = useLatest(() => {
    if (!isShown()) kept?.set(name, value);
  });
  useEffect(() => {
    kept?.delete(name);
    return leave;
  }, [kept, name, leave]);
  return [value, setValue] as const;
}
