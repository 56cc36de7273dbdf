import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { clamp } from '@/lib/format/number';
import { useLatest } from '@/lib/load/useLatest';
import { colors, radius, shadow, spacing } from '@/lib/theme/tokens';

import { IconButton } from './IconButton';
import type { MouseScrollProps } from './MouseScroll.types';

/** A mouse that moves less than this between press and release has clicked. */
const CLICK_SLOP = 6;
/** A drag this long turns the page. */
const TURN_DISTANCE = 40;
/** An arrow moves a row by this share of its width, so that the item that was cut off stays in view. */
const ROW_STEP = 0.8;
const ARROW_SIZE = 32;
const REST_MS = 150;

/** Lets a mouse, whose wheel only goes up and down, move what scrolls sideways: by dragging, and by arrows. */
export function MouseScroll({ paged = false, arrows, onSettle, style, children }: MouseScrollProps) {
  const frameRef = useRef<ComponentRef<typeof View>>(null);
  const [hovered, setHovered] = useState(false);
  const [canGoBack, setCanGoBack] = useState(false);
  const [canGoOn, setCanGoOn] = useState(false);
  const settle = useLatest((offset: number) => onSettle?.(offset));

  useEffect(() => {
    const frame = elementOf(frameRef.current);
    const mounted = new AbortController();
    const { signal } = mounted;

    function measure() {
      const scroller = scrollerIn(frame);
      setCanGoBack(!!scroller && scroller.scrollLeft > 1);
      setCanGoOn(!!scroller && scroller.scrollLeft < scroller.scrollWidth - scroller.clientWidth - 1);
    }

    function hover(event: PointerEvent) {
      if (event.pointerType !== 'mouse') return;
      setHovered(event.type === 'pointermove');
      measure();
    }

    function press(event: PointerEvent) {
      const scroller = scrollerIn(frame);
      if (event.pointerType !== 'mouse' || event.button !== 0) return;
      if (scroller?.contains(event.target as Node)) followDrag(scroller, event.clientX, paged);
    }

    frame.addEventListener('pointerdown', press, { signal, capture: true });
    // Else the browser would carry a picture out of the page.
    frame.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
    // Not every browser tells the end of a scroll.
    let resting: ReturnType<typeof setTimeout>;
    frame.addEventListener(
      'scroll',
      ({ target }) => {
        clearTimeout(resting);
        resting = setTimeout(() => settle((target as HTMLElement).scrollLeft), REST_MS);
      },
      { signal, capture: true },
    );
    if (arrows) {
      frame.addEventListener('pointermove', hover, { signal });
      frame.addEventListener('pointerleave', hover, { signal });
      frame.addEventListener('scroll', measure, { signal, capture: true });
    }
    return () => mounted.abort();
  }, [paged, arrows, settle]);

  function step(direction: 1 | -1) {
    const scroller = scrollerIn(elementOf(frameRef.current));
    scroller?.scrollBy({
      left: direction * scroller.clientWidth * (paged ? 1 : ROW_STEP),
      behavior: 'smooth',
    });
  }

  return (
    <View ref={frameRef} style={[styles.frame, style]}>
      {children}
      {/* An arrow stays at the end of its way: one click too many must not fall on what lies under it. */}
      {hovered && (canGoBack || canGoOn) && (
        <>
          <IconButton
            icon="chevron-back"
            label="向左滚动"
            size={18}
            color={canGoBack ? colors.ink : colors.inkDisabled}
            onPress={() => step(-1)}
            style={[styles.arrow, styles.back]}
          />
          <IconButton
            icon="chevron-forward"
            label="向右滚动"
            size={18}
            color={canGoOn ? colors.ink : colors.inkDisabled}
            onPress={() => step(1)}
            style={[styles.arrow, styles.on]}
          />
        </>
      )}
    </View>
  );
}

const elementOf = (view: ComponentRef<typeof View> | null) => view as unknown as HTMLElement;

/** Null while all of it fits, or while its scrolling is switched off. */
function scrollerIn(frame: HTMLElement): HTMLElement | null {
  const box = frame.firstElementChild as HTMLElement;
  return box.scrollWidth > box.clientWidth && getComputedStyle(box).overflowX !== 'hidden' ? box : null;
}

function followDrag(scroller: HTMLElement, startX: number, paged: boolean) {
  const startLeft = scroller.scrollLeft;
  const held = new AbortController();
  const whileHeld = { signal: held.signal, capture: true };
  let dragging = false;

  function move(event: PointerEvent) {
    const distance = startX - event.clientX;
    dragging ||= Math.abs(distance) > CLICK_SLOP;
    if (!dragging) return;
    scroller.style.scrollSnapType = 'none';
    scroller.scrollLeft = startLeft + distance;
  }

  function release(event: PointerEvent) {
    held.abort();
    if (!dragging) return;
    swallowClick();
    const distance = startX - event.clientX;
    const turn = Math.abs(distance) < TURN_DISTANCE ? 0 : Math.sign(distance);
    if (paged) glideToPage(scroller, Math.round(startLeft / scroller.clientWidth) + turn);
  }

  window.addEventListener('pointermove', move, whileHeld);
  window.addEventListener('pointerup', release, whileHeld);
  window.addEventListener('pointercancel', () => held.abort(), whileHeld);
}

/** The release that ends a drag would press whatever is under the mouse. */
function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener('click', swallow, true);
  setTimeout(() => window.removeEventListener('click', swallow, true));
}

/** Snapping comes back only on arrival: sooner, it would jump to the nearest page. */
function glideToPage(scroller: HTMLElement, page: number) {
  const { clientWidth, scrollWidth } = scroller;
  const left = clamp(page * clientWidth, 0, scrollWidth - clientWidth);
  function snapOnArrival() {
    if (Math.abs(scroller.scrollLeft - left) > 1) return;
    scroller.style.scrollSnapType = '';
    scroller.removeEventListener('scroll', snapOnArrival);
  }
  scroller.addEventListener('scroll', snapOnArrival);
  scroller.scrollBy({ left: left - scroller.scrollLeft, behavior: 'smooth' });
  snapOnArrival();
}

const styles = StyleSheet.create({
  frame: { userSelect: 'none' },
  arrow: {
    ...shadow.float,
    position: 'absolute',
    top: '50%',
    width: ARROW_SIZE,
    height: ARROW_SIZE,
    marginTop: -ARROW_SIZE / 2,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
  back: { left: spacing.sm },
  on: { right: spacing.sm },
});
