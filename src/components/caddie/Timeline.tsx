import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';

const MARK = 20;

export function Timeline({ steps }: { steps: readonly { text: string; active: boolean; done: boolean }[] }) {
  return (
    <View role="list">
      {steps.map(({ text, active, done }, index) => (
        <View key={text} role="listitem">
          <View style={styles.step}>
            <View style={[styles.mark, active && styles.active, done && styles.done]}>
              {done && <Icon name="checkmark" size={12} color={colors.white} />}
            </View>
            <Text style={active ? textStyles.title : textStyles.bodyFaint}>{text}</Text>
          </View>
          {index < steps.length - 1 && (
            <View style={[styles.joint, { backgroundColor: active ? colors.primarySoft : colors.border }]} />
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  step: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  mark: {
    width: MARK,
    height: MARK,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: colors.borderStrong,
    borderRadius: radius.pill,
  },
  active: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  done: { borderColor: colors.primary, backgroundColor: colors.primary },
  joint: { width: 2, height: 18, marginLeft: MARK / 2 - 1 },
});
