import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Loading } from '@/components/ui';

interface HeldRoomProps {
  loading: boolean;
  /** The height to hold before anything has been shown. */
  atFirst: number;
  /** What is being loaded. */
  text?: string;
  children: ReactNode;
}

/** Keeps the room of what is being loaded, so that nothing below it jumps. */
export function HeldRoom({ loading, atFirst, text, children }: HeldRoomProps) {
  const [height, setHeight] = useState(atFirst);
  return (
    <View
      style={loading ? [styles.waiting, { minHeight: height }] : styles.content}
      onLayout={({ nativeEvent }) => {
        if (!loading) setHeight(nativeEvent.layout.height);
      }}
    >
      {loading ? <Loading text={text} /> : children}
    </View>
  );
}

const styles = StyleSheet.create({
  // The spinner stands near the top, where it is in sight.
  waiting: { flexDirection: 'row', alignItems: 'flex-start' },
  content: { gap: 10 },
});
