import { useLayoutEffect, useState, type PropsWithChildren } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { create } from 'zustand';

const NEW_MS = 400;

/** Counts what lay over a screen, or stood in its place, and has gone. */
const useGone = create(() => 0);
const noteGone = () => useGone.setState((count) => count + 1, true);

/** For whatever shows, when it goes, something that has then just come up. */
export const useLeavesBare = (shown = true) => useLayoutEffect(() => (shown ? noteGone : undefined), [shown]);

// A browser looks for the mark, see public/index.html. A phone gives this the touch, and scrolls all the same, since
// there is no view of its own for it.
const NO_PRESS =
  Platform.OS === 'web' ? { dataSet: { new: '' } } : { onStartShouldSetResponderCapture: () => true };

interface PressShieldProps {
  /** Whether the user sees it. */
  shown?: boolean;
  /** Lies over the whole window. */
  isWindow?: boolean;
}

/**
 * Around what comes up, and is no button yet for a moment: the second half of a double press was not meant for it.
 * It scrolls at once, and obeys keys and screen readers.
 */
export function PressShield({ shown = true, isWindow, children }: PropsWithChildren<PressShieldProps>) {
  const gone = useGone();
  const [isReady, setReady] = useState(false);
  useLeavesBare(!!isWindow && shown);
  useLayoutEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setReady(true), NEW_MS);
    return () => {
      clearTimeout(timer);
      setReady(false);
    };
  }, [shown, gone]);

  return (
    <View {...(isReady ? undefined : NO_PRESS)} style={styles.shield}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ shield: { display: 'contents' } });
