/*
 * Shows one picture that can be pinched, dragged while zoomed, double-tapped to zoom and tapped to
 * close. Gestures move the shared values `scale`, `tx` and `ty` directly, and at their end settle
 * them through `zoomTo` and `moveTo`, which also store the resting place for the next gesture. The
 * parent owns `zoomed`: it hears of changes through `onZoomChange` and must pass them back, since
 * dragging depends on it.
 */
import { useEffect } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  useExclusiveGestures,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, { clamp, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { Picture } from './Picture';

const MAX_SCALE = 4;
const DOUBLE_TAP_SCALE = 2.5;

/**
 * A phone decodes a picture only as finely as its box needs. A zoomed picture gets a larger box, scaled down to the
 * same place.
 */
const inDetail = (width: number, height: number) => ({
  width: width * DOUBLE_TAP_SCALE,
  height: height * DOUBLE_TAP_SCALE,
  transform: [{ scale: 1 / DOUBLE_TAP_SCALE }],
});

interface ZoomablePageProps {
  url: string;
  width: number;
  height: number;
  active: boolean;
  zoomed: boolean;
  onZoomChange: (zoomed: boolean) => void;
  onClose: () => void;
}

export function ZoomablePage({
  url,
  width,
  height,
  active,
  zoomed,
  onZoomChange,
  onClose,
}: ZoomablePageProps) {
  const scale = useSharedValue(1);
  const tx = useSharedValue(0);
  const ty = useSharedValue(0);
  // Where the last gesture left the picture.
  const savedScale = useSharedValue(1);
  const savedTx = useSharedValue(0);
  const savedTy = useSharedValue(0);

  useEffect(() => {
    // A page that is left goes back to its plain state without animation. `onZoomChange` is not
    // called here, so `zoomed` stays as the parent has it.
    if (active) return;
    for (const factor of [scale, savedScale]) factor.set(1);
    for (const offset of [tx, ty, savedTx, savedTy]) offset.set(0);
  }, [active, scale, tx, ty, savedScale, savedTx, savedTy]);

  const moveTo = (x: number, y: number) => {
    'worklet';
    // The target is stored before the animation ends, so a drag that starts meanwhile builds on
    // where the picture is going.
    savedTx.set(x);
    savedTy.set(y);
    tx.set(withTiming(x));
    ty.set(withTiming(y));
  };

  const zoomTo = (factor: number) => {
    'worklet';
    savedScale.set(factor);
    scale.set(withTiming(factor));
    if (factor === 1) moveTo(0, 0);
    // Gestures run on the UI thread, while the parent's callback belongs to the JavaScript thread.
    scheduleOnRN(onZoomChange, factor > 1);
  };

  const pinch = usePinchGesture({
    onUpdate: (event) => {
      'worklet';
      // `event.scale` starts at 1 for each pinch: from a saved 2.5, a spread of 2 gives 5, cut to
      // 4. Less than 1 is allowed until release, which brings it back to 1.
      scale.set(Math.min(savedScale.get() * event.scale, MAX_SCALE));
    },
    onDeactivate: () => {
      'worklet';
      zoomTo(Math.max(1, scale.get()));
    },
  });

  const pan = usePanGesture({
    enabled: zoomed,
    onUpdate: (event) => {
      'worklet';
      tx.set(savedTx.get() + event.translationX);
      ty.set(savedTy.get() + event.translationY);
    },
    onDeactivate: () => {
      'worklet';
      // How far the scaled page reaches beyond each side, as a share of its size: at 2.5 it is
      // 0.75, so a width of 400 allows 300 either way.
      const overhang = Math.max(0, scale.get() - 1) / 2;
      const x = clamp(tx.get(), -width * overhang, width * overhang);
      const y = clamp(ty.get(), -height * overhang, height * overhang);
      moveTo(x, y);
    },
  });

  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDistance: 24,
    onActivate: () => {
      'worklet';
      zoomTo(scale.get() > 1 ? 1 : DOUBLE_TAP_SCALE);
    },
  });

  const singleTap = useTapGesture({
    maxDistance: 10,
    onActivate: () => {
      'worklet';
      scheduleOnRN(onClose);
    },
  });

  // A single tap waits until a second one can no longer follow, or a double tap would also close
  // the page.
  const gesture = useSimultaneousGestures(pinch, pan, useExclusiveGestures(doubleTap, singleTap));
  const transform = useAnimatedStyle(() => ({
    transform: [{ translateX: tx.get() }, { translateY: ty.get() }, { scale: scale.get() }],
  }));

  return (
    <GestureDetector gesture={gesture} touchAction={zoomed ? 'none' : 'pan-x'}>
      <View collapsable={false} style={[styles.page, { width, height }]}>
        <Animated.View style={[styles.centre, transform]}>
          <Picture
            uri={url}
            contentFit="contain"
            style={[
              styles.picture,
              zoomed && Platform.OS !== 'web' ? inDetail(width, height) : { width, height },
            ]}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  page: { overflow: 'hidden' },
  // The picture takes no pointer, or a browser would start to drag it out of the page.
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  picture: { backgroundColor: 'transparent', pointerEvents: 'none' },
});
