import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ROW_HEIGHT } from '@/lib/booking/grid';

export function CellLine({ children }: { children: ReactNode }) {
  return <View style={styles.line}>{children}</View>;
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', height: ROW_HEIGHT },
});
