import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const NEW_MS = 400;

/** Covers what has just come up, or is on its way out: the second half of a double press was not meant for it. */
export function PressShield({ leaving = false }: { leaving?: boolean }) {
  const [isNew, setIsNew] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsNew(false), NEW_MS);
    return () => clearTimeout(timer);
  }, []);
  return (isNew || leaving) && <View collapsable={false} style={styles.shield} />;
}

const styles = StyleSheet.create({
  shield: { position: 'absolute', inset: 0, pointerEvents: 'auto' },
});
