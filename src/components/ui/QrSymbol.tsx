import { StyleSheet, View } from 'react-native';

import { qrMatrix } from '@/lib/format/qrMatrix';
import { colors, radius } from '@/lib/theme/tokens';

const QUIET_ZONE = 12;

export function QrSymbol({ value, size }: { value: string; size: number }) {
  const matrix = qrMatrix(value);
  const square = { width: size, height: size, backgroundColor: colors.white };
  if (!matrix) return <View style={square} />;
  return (
    <View role="img" aria-label="二维码" style={[square, styles.symbol]}>
      {matrix.map((modules, row) => (
        <View key={row} style={styles.row}>
          {modules.map((dark, column) => (
            <View key={column} style={dark ? styles.dark : styles.light} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  symbol: { padding: QUIET_ZONE, borderRadius: radius.sm },
  row: { flex: 1, flexDirection: 'row' },
  dark: { flex: 1, backgroundColor: colors.black },
  light: { flex: 1 },
});
