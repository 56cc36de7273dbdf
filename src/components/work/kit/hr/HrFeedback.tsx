import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';

import { blockStyles, HR_TONES } from './blockStyles';

export function HrFeedback({ loading, error }: { loading?: boolean; error?: string }) {
  return (
    <>
      {loading && (
        <View style={[blockStyles.row, styles.loading]}>
          <ActivityIndicator color={colors.primary} />
          <Text style={blockStyles.muted}>正在加载…</Text>
        </View>
      )}
      {!!error && (
        <View role="alert" aria-live="assertive" style={styles.box}>
          <Text style={styles.error}>{error}</Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  loading: { justifyContent: 'center', gap: spacing.sm, paddingVertical: spacing.md },
  box: { padding: spacing.md, borderRadius: radius.md, backgroundColor: HR_TONES.red.fill },
  error: { ...textStyles.detail, lineHeight: 20, color: HR_TONES.red.ink },
});
