import { createContext, useLayoutEffect, useState, type PropsWithChildren } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { create } from 'zustand';

const NEW_MS = 400;

/** Counts how often something that covered a screen, or took its place, has gone. */
const useGone = create(() => 0);
const noteGone = () => useGone.setState((count) => count + 1, true);

/** For parts that uncover something else when they go. What is uncovered takes no presses for a moment. */
export const useLeavesBare = (shown = true) => useLayoutEffect(() => (shown ? noteGone : undefined), [shown]);

// In a browser, public/index.html looks for this mark. On a phone this view takes the touch, but scrolling still works,
// because it has no view of its own.
const NO_PRESS =
  Platform.OS === 'web' ? { dataSet: { new: '' } } : { onStartShouldSetResponderCapture: () => true };

/** For a phone's own controls, which take the touch before this view does: whether they still have to ignore it. */
export const TooNewContext = createContext(false);

interface PressShieldProps {
  /** Whether the user can see it. */
  shown?: boolean;
  /** Set if it covers the whole window. */
  isWindow?: boolean;
}

/**
 * For what has just come up. It takes no presses for a moment, since the second half of a double press was not meant
 * for it. Scrolling, keys and screen readers work at once.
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
      <TooNewContext value={Platform.OS !== 'web' && !isReady}>{children}</TooNewContext>
    </View>
  );
}

const styles = StyleSheet.create({ shield: { display: 'contents' } });
