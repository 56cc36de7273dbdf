import { usePathname } from 'expo-router';
import { useEffect, useRef, type PropsWithChildren } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { useLayersShown } from '@/components/ui/Layer';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { changeEnded } from '@/lib/load/useAction';

const FINGER_SIZE = 24;
const DOUBLE_TAP_MS = 400;
/** Nobody reads what a change brought up, and means to press it, as quickly. */
const READING_MS = 700;

/**
 * Holds back taps that nobody meant: where the tap before, or the change that it made, has just brought something else
 * to that place.
 */
export function PressRoot({ children }: PropsWithChildren) {
  const path = usePathname();
  const last = useRef({ at: 0, x: 0, y: 0, top: '', isThere: (): boolean => true });
  const changedAt = useRef(0);
  useEffect(() => changeEnded.listen(() => (changedAt.current = Date.now())), []);

  function isStray({ target, nativeEvent: { timestamp: at, pageX: x, pageY: y } }: GestureResponderEvent) {
    const top = [path, useLayersShown.getState(), useAlertQueue.getState()[0]?.id].join();
    const isSoon = at - last.current.at < DOUBLE_TAP_MS || Date.now() - changedAt.current < READING_MS;
    const isNear = Math.hypot(x - last.current.x, y - last.current.y) < FINGER_SIZE;
    if (isSoon && isNear && (top !== last.current.top || !last.current.isThere())) return true;
    last.current = { at, x, y, top, isThere: () => typeof target !== 'object' || target.isConnected };
    return false;
  }

  return (
    <View collapsable={false} onStartShouldSetResponderCapture={isStray} style={styles.root}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
