import { useEffect, useState, type ComponentRef } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

import { onKeyboard } from '@/lib/device/keyboard';

type Scroller = ComponentRef<typeof ScrollView>;

interface FieldBox {
  y: number;
  h: number;
}

/** The offset at which a field and its margins are in view; null when they already are. */
export function revealOffset(field: FieldBox, offset: number, visibleHeight: number, margin: number) {
  const top = Math.max(0, field.y - margin);
  const bottom = field.y + field.h + margin;
  const showTop = bottom - top >= visibleHeight || top < offset;
  const target = showTop ? top : Math.max(offset, bottom - visibleHeight);
  return Math.abs(target - offset) > 1 ? target : null;
}

function createRevealer(margin: number) {
  const fields = new Map<string, FieldBox>();
  let scroller: Scroller | null = null;
  let focused: string | null = null;
  let keyboardShown = false;
  let height = 0;
  let offset = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function scrollToFocused(visibleHeight: number) {
    const field = focused === null ? undefined : fields.get(focused);
    const y = field && visibleHeight > 0 ? revealOffset(field, offset, visibleHeight, margin) : null;
    if (y !== null) scroller?.scrollTo({ y, animated: true });
  }

  function reveal() {
    const view = scroller?.getNativeScrollRef();
    if (view) view.measureInWindow((_x, _y, _width, measured) => scrollToFocused(measured || height));
    else scrollToFocused(height);
  }

  function schedule(delayMs = 60) {
    clearTimeout(timer);
    timer = setTimeout(reveal, delayMs);
  }

  function listen() {
    const stop = onKeyboard((keyboardHeight) => {
      keyboardShown = keyboardHeight !== null;
      if (keyboardShown) schedule();
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }

  const form = {
    scrollRef(view: Scroller | null) {
      scroller = view;
    },
    scrollProps: {
      scrollEventThrottle: 16,
      onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
        offset = event.nativeEvent.contentOffset.y;
      },
      onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
        const shrunk = layout.height < height - 1;
        height = layout.height;
        if (focused !== null && (keyboardShown || shrunk)) schedule(120);
      },
    },
    /** For the box around a field, which must be a direct child of the scroll content. */
    fieldProps: (key: string) => ({
      onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
        fields.set(key, { y: layout.y, h: layout.height });
        if (key === focused && keyboardShown) schedule();
      },
    }),
    inputProps: (key: string) => ({
      onFocus() {
        focused = key;
        if (keyboardShown) schedule();
      },
      onBlur() {
        if (focused === key) focused = null;
      },
    }),
  };
  return { form, listen };
}

/** Scrolls a form's focused field into view when the keyboard comes up. */
export function useKeyboardReveal(margin = 12) {
  const [{ form, listen }] = useState(() => createRevealer(margin));
  useEffect(() => listen(), [listen]);
  return form;
}
