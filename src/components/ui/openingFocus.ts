import { createContext, useContext, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';

import type { InputProps } from './TextField';

/** Whether the surrounding layer, if there is one, has come up. */
export const CameUpContext = createContext(true);

/** Android opens the keyboard only for the window that has the focus. A layer gets it a moment after it came up. */
const WINDOW_FOCUS_MS = 300;

/** Makes `autoFocus` open the keyboard in a layer too. */
export function useOpeningFocus({ ref, autoFocus = false }: InputProps) {
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => field.current as TextInputInstance, []);

  const cameUp = useContext(CameUpContext);
  const [isEarly] = useState(autoFocus && !cameUp);
  useEffect(() => {
    if (!isEarly || !cameUp) return;
    const timer = setTimeout(() => field.current?.focus(), WINDOW_FOCUS_MS);
    return () => clearTimeout(timer);
  }, [isEarly, cameUp]);

  return { ref: field, autoFocus: autoFocus && !isEarly };
}
