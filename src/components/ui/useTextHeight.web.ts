import { useLayoutEffect, type RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

import type { InputProps } from './InputProps';

const STYLES_DO = CSS.supports('field-sizing', 'content');

/** Makes a field of several lines as high as its text where styles cannot: in Firefox, and in Safari before 26.2. */
export function useTextHeight(ref: RefObject<TextInputInstance | null>, { multiline, value }: InputProps) {
  useLayoutEffect(() => {
    const field = ref.current as unknown as HTMLElement | null;
    if (STYLES_DO || !multiline || !field) return;
    fit(field);
    // Its width changes with the panes, and it has none while its screen is hidden.
    const resized = new ResizeObserver(() => requestAnimationFrame(() => fit(field)));
    resized.observe(field);
    return () => resized.disconnect();
  }, [ref, multiline, value]);
}

function fit(field: HTMLElement) {
  const { style, offsetHeight, clientHeight } = field;
  if (!offsetHeight) return;
  // A margin keeps its room while it is measured, or the page would scroll.
  style.marginBottom = `${offsetHeight}px`;
  style.height = '0';
  style.height = `${field.scrollHeight + offsetHeight - clientHeight}px`;
  style.marginBottom = '';
}
