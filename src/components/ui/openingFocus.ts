import { createContext, useContext, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type TextInputInstance } from 'react-native';

import type { InputProps } from './InputProps';

/** Whether the surrounding layer, if there is one, has come up. */
export const CameUpContext = createContext(true);

const IN_BROWSER = Platform.OS === 'web';

/** Android opens the keyboard only for the window that has the focus. A layer gets it a moment after it came up. */
const WINDOW_FOCUS_MS = 300;

/**
 * Makes `autoFocus` open the keyboard in a layer too. In a browser the layer first notes what had the focus, to give it
 * back as it closes; a phone's browser opens its keyboard only while it still handles the press, so no longer is waited.
 */
export function useOpeningFocus({ ref, autoFocus = false }: InputProps) {
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => field.current as TextInputInstance, []);

  const cameUp = useContext(CameUpContext);
  const [isEarly] = useState(autoFocus && !cameUp);
  const isReady = isEarly && (IN_BROWSER || cameUp);
  useEffect(() => {
    if (!isReady) return;
    const focus = () => field.current?.focus();
    if (IN_BROWSER) return queueMicrotask(focus);
    const timer = setTimeout(focus, WINDOW_FOCUS_MS);
    return () => clearTimeout(timer);
  }, [isReady]);

  return { ref: field, autoFocus: autoFocus && !isEarly };
}
