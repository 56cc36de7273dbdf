import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, type GestureResponderEvent } from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, Icon, shadow } from '@/components/ui';
import { storage } from '@/lib/device/storage';
import { useLatest } from '@/lib/load/useLatest';
import {
  FAB_POSITION_KEY,
  FAB_SIZE,
  fabBounds,
  fabPosition,
  isTap,
  parsePoint,
  snapToSide,
  type Point,
} from '@/lib/work/home/assistantFab';

interface DraggableAssistantFabProps {
  onPress: () => void;
  /** The height of a bar at the bottom, which the button keeps off. */
  bottomOffset?: number;
}

export function DraggableAssistantFab({ onPress, bottomOffset = 0 }: DraggableAssistantFabProps) {
  const { width, height } = useSafeAreaFrame();
  const insets = useSafeAreaInsets();
  const bounds = fabBounds(width, height, insets.top, insets.bottom + bottomOffset);

  const [shown] = useState(() => new Animated.ValueXY(fabPosition(null, bounds)));
  const leftAt = useRef<Point | null>(null);
  const touchedAt = useRef<Point>({ x: 0, y: 0 });
  const rest = useLatest(() => shown.setValue(fabPosition(leftAt.current, bounds)));

  // A smaller window must not leave the button outside, where no finger reaches it.
  useEffect(() => rest(), [bounds.maxX, bounds.minY, bounds.maxY, rest]);

  useEffect(() => {
    void storage.getJson(FAB_POSITION_KEY).then((stored) => {
      if (!leftAt.current) leftAt.current = parsePoint(stored);
      rest();
    });
  }, [rest]);

  function follow({ nativeEvent }: GestureResponderEvent) {
    const dx = nativeEvent.pageX - touchedAt.current.x;
    const dy = nativeEvent.pageY - touchedAt.current.y;
    const { x, y } = fabPosition(leftAt.current, bounds);
    return { tap: isTap(dx, dy), point: fabPosition({ x: x + dx, y: y + dy }, bounds) };
  }

  function release(event: GestureResponderEvent) {
    const { tap, point } = follow(event);
    if (tap) {
      rest();
      return onPress();
    }
    const toValue = snapToSide(point, bounds);
    leftAt.current = toValue;
    Animated.spring(shown, { toValue, friction: 7, useNativeDriver: false }).start();
    void storage.setJson(FAB_POSITION_KEY, toValue);
  }

  // A browser ends every touch with a click too. Those of a keyboard or a screen reader carry no count.
  function pressWithoutTouch({ nativeEvent }: GestureResponderEvent) {
    if (!('detail' in nativeEvent && nativeEvent.detail)) onPress();
  }

  return (
    <Animated.View
      accessible
      focusable
      role="button"
      aria-label="AI 助手，按住可拖动"
      onStartShouldSetResponder={() => true}
      onResponderGrant={({ nativeEvent }) => {
        touchedAt.current = { x: nativeEvent.pageX, y: nativeEvent.pageY };
      }}
      onResponderMove={(event) => shown.setValue(follow(event).point)}
      onResponderRelease={release}
      onResponderTerminate={rest}
      onClick={pressWithoutTouch}
      style={[styles.button, { transform: shown.getTranslateTransform() }]}
    >
      <Icon name="sparkles" size={24} color={colors.white} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: FAB_SIZE,
    height: FAB_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: FAB_SIZE / 2,
    backgroundColor: colors.primary,
    cursor: 'pointer',
    userSelect: 'none',
    ...shadow.float,
  },
});
