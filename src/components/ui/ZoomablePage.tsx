import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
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
const AT_REST = { scale: 1, x: 0, y: 0 };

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
  /** Where the last gesture left the picture. */
  const saved = useSharedValue(AT_REST);

  useEffect(() => {
    if (active) return;
    scale.set(1);
    tx.set(0);
    ty.set(0);
    saved.set(AT_REST);
  }, [active, scale, tx, ty, saved]);

  const settle = (to: typeof AT_REST) => {
    'worklet';
    saved.set(to);
    scale.set(withTiming(to.scale));
    tx.set(withTiming(to.x));
    ty.set(withTiming(to.y));
    scheduleOnRN(onZoomChange, to.scale > 1);
  };

  const pinch = usePinchGesture({
    onUpdate: (event) => {
      'worklet';
      scale.set(Math.min(saved.get().scale * event.scale, MAX_SCALE));
    },
    onDeactivate: () => {
      'worklet';
      if (scale.get() <= 1) return settle(AT_REST);
      saved.set({ ...saved.get(), scale: scale.get() });
      scheduleOnRN(onZoomChange, true);
    },
  });

  const pan = usePanGesture({
    enabled: zoomed,
    onUpdate: (event) => {
      'worklet';
      tx.set(saved.get().x + event.translationX);
      ty.set(saved.get().y + event.translationY);
    },
    onDeactivate: () => {
      'worklet';
      const overhang = Math.max(0, scale.get() - 1) / 2;
      const x = clamp(tx.get(), -width * overhang, width * overhang);
      const y = clamp(ty.get(), -height * overhang, height * overhang);
      saved.set({ ...saved.get(), x, y });
      tx.set(withTiming(x));
      ty.set(withTiming(y));
    },
  });

  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDistance: 24,
    onActivate: () => {
      'worklet';
      settle(scale.get() > 1 ? AT_REST : { ...saved.get(), scale: DOUBLE_TAP_SCALE });
    },
  });

  const singleTap = useTapGesture({
    maxDistance: 10,
    onActivate: () => {
      'worklet';
      scheduleOnRN(onClose);
    },
  });

  const gesture = useSimultaneousGestures(pinch, pan, useExclusiveGestures(doubleTap, singleTap));
  const transform = useAnimatedStyle(() => ({
    transform: [{ translateX: tx.get() }, { translateY: ty.get() }, { scale: scale.get() }],
  }));

  return (
    <GestureDetector gesture={gesture} touchAction={zoomed ? 'none' : 'pan-x'}>
      <View collapsable={false} style={[styles.page, { width, height }]}>
        <Animated.View style={[styles.fill, transform]}>
          <Picture uri={url} contentFit="contain" style={styles.fill} />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  page: { overflow: 'hidden' },
  // The picture takes no pointer, or a browser would start to drag it out of the page.
  fill: { flex: 1, backgroundColor: 'transparent', pointerEvents: 'none' },
});
