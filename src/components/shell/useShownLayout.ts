import { useLayoutEffect, type RefObject } from 'react';
import type { LayoutChangeEvent } from 'react-native';

type Handler = (event: LayoutChangeEvent) => void;

const handlers = new WeakMap<Element, Handler>();
let observer: ResizeObserver | undefined;

function report(entries: ResizeObserverEntry[]) {
  for (const { target } of entries) {
    // Everything beneath another screen has a size of zero, which is not its own.
    if (!(target instanceof HTMLElement) || target.getClientRects().length === 0) continue;
    const { offsetLeft, offsetTop, offsetWidth: width, offsetHeight: height, parentElement } = target;
    const x = offsetLeft + (parentElement?.clientLeft ?? 0);
    const y = offsetTop + (parentElement?.clientTop ?? 0);
    handlers.get(target)?.({ nativeEvent: { layout: { x, y, width, height } } } as LayoutChangeEvent);
  }
}

/**
 * Serves every `onLayout` of the browser build (see metro.config.js). The one of react-native-web goes through
 * all elements around each that it measures, which took a tenth of a feed's scrolling.
 */
export default function useShownLayout(ref: RefObject<Element | null>, onLayout?: Handler) {
  'use no memo';
  const watched = !!onLayout;

  useLayoutEffect(() => {
    if (ref.current && onLayout) handlers.set(ref.current, onLayout);
  }, [ref, onLayout]);

  useLayoutEffect(() => {
    const element = ref.current;
    if (!element || !watched) return undefined;
    observer ??= new ResizeObserver(report);
    observer.observe(element);
    return () => observer?.unobserve(element);
  }, [ref, watched]);
}
