import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, radius, shadow } from '@/lib/theme/tokens';

import { useCompact } from './density';
import { Pressable } from './Pressable';

interface SegmentedProps<T> {
  options: readonly { value: T; label: string }[];
  value: T;
  onChange: (value: NoInfer<T>) => void;
}

export function Segmented<T extends string | number | boolean | null>({
  options,
  value,
  onChange,
}: SegmentedProps<T>) {
  const compact = useCompact();
  return (
    <View role="tablist" style={styles.track}>
      {options.map((option) => {
        const raised = option.value === value;
        return (
          <Pressable
            key={String(option.value)}
            role="tab"
            aria-selected={raised}
            hitSlop={compact ? { top: 4, bottom: 4 } : undefined}
            onPress={() => onChange(option.value)}
            style={[styles.segment, compact && styles.segmentCompact, raised && styles.raised]}
          >
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.label, compact && styles.labelCompact, raised && styles.labelRaised]}
            >
              {option.label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', padding: 3, borderRadius: radius.md, backgroundColor: colors.surfaceAlt },
  segment: {
    flex: 1,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderRadius: radius.sm,
  },
  segmentCompact: { height: 30 },
  raised: { backgroundColor: colors.surface, ...shadow.raised },
  label: { ...textStyles.bodyMuted, fontWeight: font.weight.medium },
  labelCompact: { fontSize: font.size.md },
  labelRaised: { fontWeight: font.weight.bold, color: colors.ink },
});
