import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ValueRow } from '../frame/ValueRow';

/** A label beside any content; for a plain text there is `KV`. */
export function DetailRow({ label, children }: { label: string; children?: ReactNode }) {
  return <ValueRow label={label} control={<View style={styles.content}>{children}</View>} />;
}

const styles = StyleSheet.create({
  content: { flex: 1, minHeight: 20, alignItems: 'flex-end', justifyContent: 'center' },
});
