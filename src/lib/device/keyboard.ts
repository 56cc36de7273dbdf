import { useEffect, useState } from 'react';
import { Keyboard, Platform, type KeyboardTypeOptions } from 'react-native';

// A browser takes every scroll for a drag, also the one that brings a focused field into view.
export const DISMISS_ON_DRAG = Platform.OS === 'web' ? 'none' : 'on-drag';

/** For numbers that may be negative: on Android, only "numeric" has a minus key. */
export const SIGNED_NUMBER: KeyboardTypeOptions =
  Platform.OS === 'web' ? 'numbers-and-punctuation' : 'numeric';

export const dismissKeyboard = () => Keyboard.dismiss();

/** Reports the keyboard's height once it is up, and null once it is gone. Answers how to stop listening. */
export function onKeyboard(listener: (height: number | null) => void): () => void {
  const shown = Keyboard.addListener('keyboardDidShow', (event) => listener(event.endCoordinates.height));
  const hidden = Keyboard.addListener('keyboardDidHide', () => listener(null));
  return () => {
    shown.remove();
    hidden.remove();
  };
}

export function useKeyboardVisible(): boolean {
  const [visible, setVisible] = useState(false);
  useEffect(() => onKeyboard((height) => setVisible(height !== null)), []);
  return visible;
}

/** 0 while the keyboard is down, and while not `listening`. */
export function useKeyboardHeight(listening = true): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!listening) return;
    const stop = onKeyboard((heard) => setHeight(heard ?? 0));
    return () => {
      stop();
      setHeight(0);
    };
  }, [listening]);
  return listening ? height : 0;
}
