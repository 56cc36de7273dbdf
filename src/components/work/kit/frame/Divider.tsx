import { StyleSheet, View } from 'react-native';

import { colors, spacing } from '@/components/ui';

export function Divider() {
  return <View style={styles.line} />;
}

const styles = StyleSheet.create({
  line: { height: StyleSheet.hairlineWidth, marginVertical: spacing.xs, backgroundColor: colors.border },
});
