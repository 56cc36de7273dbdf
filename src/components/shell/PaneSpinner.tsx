import { ActivityIndicator, StyleSheet } from 'react-native';

import { colors } from '@/lib/theme/tokens';

export function PaneSpinner() {
  return <ActivityIndicator color={colors.primary} aria-label="加载中" style={styles.spinner} />;
}

const styles = StyleSheet.create({
  spinner: { flex: 1 },
});
