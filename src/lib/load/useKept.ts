import { createContext, useContext, useEffect, useState } from 'react';

import { useAskShown } from './shown';
import { useLatest } from './useLatest';

/** What the forms in an open sheet held when its body went. Null outside a sheet. */
export const KeptContext = createContext<Map<string, unknown> | null>(null);

/**
 * `useState` for a form in a sheet's body. A sheet has no body while another screen lies above it, such as one that a
 * tapped notification has opened. The value comes back with the body, by a name that nothing else in the sheet uses. Where
 * the sheet can go on to another record or kind of form, the name says which one it is.
 */
export function useKept<T>(name: string, initial: T | (() => T)) {
  const inSheet = useContext(KeptContext);
  const kept = name ? inSheet : null;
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
