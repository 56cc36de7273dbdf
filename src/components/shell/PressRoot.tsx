import { usePathname } from 'expo-router';
import { useRef, type PropsWithChildren } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { useLayersShown } from '@/components/ui/Layer';
import { useAlertQueue } from '@/lib/dialog/alerts';

/** From touch to touch. Nobody reads what came up, and aims at it, as quickly. */
const DOUBLE_TAP_MS = 400;

/** Holds back the second half of a double tap where the first has brought something else to that place. */
export function PressRoot({ children }: PropsWithChildren) {
  const path = usePathname();
  const first = useRef({ at: 0, top: '', isThere: (): boolean => true });

  function isStray({ target, nativeEvent: { timestamp: at } }: GestureResponderEvent) {
    const top = [path, useLayersShown.getState(), useAlertQueue.getState()[0]?.id].join();
    const isSecond = at - first.current.at < DOUBLE_TAP_MS;
    if (isSecond) return top !== first.current.top || !first.current.isThere();
    first.current = { at, top, isThere: () => typeof target !== 'object' || target.isConnected };
    return false;
  }

  return (
    <View collapsable={false} onStartShouldSetResponderCapture={isStray} style={styles.root}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
