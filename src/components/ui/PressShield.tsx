import { useLayoutEffect, useState, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';

const NEW_MS = 400;

/** Counts the sheets and alerts that have gone. */
const useWindowsGone = create(() => 0);
const noteGone = () => useWindowsGone.setState((count) => count + 1, true);

interface PressShieldProps {
  /** Whether the user sees it. */
  shown?: boolean;
  /** Lies over the whole window, so that what it leaves bare has just come up too. */
  isWindow?: boolean;
}

/**
 * Around what comes up, and is no button yet for a moment: the second half of a double press was not meant for it.
 * It scrolls at once, and obeys keys and screen readers.
 */
export function PressShield({ shown = true, isWindow, children }: PropsWithChildren<PressShieldProps>) {
  const gone = useWindowsGone();
  const [isReady, setReady] = useState(false);
  useLayoutEffect(() => (isWindow && shown ? noteGone : undefined), [isWindow, shown]);
  useLayoutEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setReady(true), NEW_MS);
    return () => {
      clearTimeout(timer);
      setReady(false);
    };
  }, [shown, gone]);

  // A browser looks for the mark, see public/index.html. A phone gives this the touch: it would scroll nothing then,
  // if this were a view of its own.
  return (
    <View
      {...{ dataSet: { new: isReady ? undefined : '' } }}
      onStartShouldSetResponderCapture={() => !isReady}
      style={styles.shield}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ shield: { display: 'contents' } });
