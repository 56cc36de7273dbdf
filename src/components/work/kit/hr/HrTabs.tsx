import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';
import type { LabeledOption, OptionKey } from '@/lib/work/kit/options';

interface HrTabsProps<V extends OptionKey> {
  value: V;
  options: readonly LabeledOption<V>[];
  onChange: (value: V) => void;
}

export function HrTabs<V extends OptionKey>({ value, options, onChange }: HrTabsProps<V>) {
  return (
    <View role="tablist" style={styles.bar}>
      {options.map((option) => {
        const selected = option.value === value;
        return (
          <Pressable
            key={option.value}
            role="tab"
            aria-selected={selected}
            onPress={() => onChange(option.value)}
            style={[styles.tab, selected && styles.selectedTab]}
          >
            <Text style={[styles.label, selected && styles.selectedLabel]}>{option.label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 3,
    padding: 3,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  tab: {
    flexGrow: 1,
    minHeight: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderRadius: 9,
  },
  selectedTab: { backgroundColor: colors.surface },
  label: { ...textStyles.detailMuted, fontWeight: font.weight.medium },
  selectedLabel: { fontWeight: font.weight.bold, color: colors.primary },
});
