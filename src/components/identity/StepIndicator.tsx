import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';

export function StepIndicator({ labels, current }: { labels: readonly string[]; current: number }) {
  const segment = (drawn: boolean, lit: boolean) => (
    <View style={[styles.segment, drawn && (lit ? styles.lit : styles.unlit)]} />
  );
  return (
    <View style={styles.row}>
      {labels.map((label, step) => (
        <View key={label} style={styles.step}>
          <View style={styles.row}>
            {segment(step > 0, step <= current)}
            <View style={[styles.dot, step <= current ? styles.lit : styles.unlit]}>
              {step < current ? (
                <Icon name="checkmark" size={16} color={colors.white} />
              ) : (
                <Text style={step === current ? styles.number : textStyles.detailMuted}>{step + 1}</Text>
              )}
            </View>
            {segment(step < labels.length - 1, step < current)}
          </View>
          <Text style={[step === current ? textStyles.link : textStyles.detailFaint, styles.label]}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  step: { flex: 1, gap: spacing.xs },
  segment: { flex: 1, height: 2 },
  dot: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: radius.pill },
  lit: { backgroundColor: colors.primary },
  unlit: { backgroundColor: colors.borderStrong },
  number: { ...textStyles.labelBold, color: colors.white },
  label: { textAlign: 'center' },
});
