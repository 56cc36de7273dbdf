import { createContext, useContext, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';

import type { InputProps } from './TextField';

export const CameUpContext = createContext(true);

/**
 * In a layer, `autoFocus` waits until the layer has noted what had the focus before: it gives it back as it closes. A
 * phone's browser opens its keyboard only while it still handles the press, so it waits no longer.
 */
export function useOpeningFocus({ ref, autoFocus = false }: InputProps) {
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => field.current as TextInputInstance, []);

  const cameUp = useContext(CameUpContext);
  const [isEarly] = useState(autoFocus && !cameUp);
  useEffect(() => {
    if (isEarly) queueMicrotask(() => field.current?.focus());
  }, [isEarly]);

  return { ref: field, autoFocus: autoFocus && !isEarly };
}
