import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, dimmedWhenPressed, Icon, type IconName, spacing, starred } from '@/components/ui';

import { hrFieldStyles } from './hrFieldStyles';

interface HrPickBoxProps {
  label: string;
  value: string | undefined;
  placeholder: string;
  icon: IconName;
  onPress: () => void;
  disabled?: boolean;
}

/** Looks like an input under its label, and opens a sheet. */
export function HrPickBox({ label, value, placeholder, icon, onPress, disabled }: HrPickBoxProps) {
  return (
    <View style={hrFieldStyles.field}>
      <Text style={hrFieldStyles.label}>{starred(label)}</Text>
      <Pressable
        role="button"
        aria-label={`${label}：${value || placeholder}`}
        disabled={disabled}
        onPress={() => onPress()}
        style={dimmedWhenPressed([hrFieldStyles.box, styles.box, disabled && styles.disabled])}
      >
        <Text numberOfLines={1} style={[hrFieldStyles.text, styles.value, !value && styles.muted]}>
          {value || placeholder}
        </Text>
        <Icon name={icon} size={16} color={colors.inkTertiary} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  disabled: { opacity: 0.6 },
  value: { flex: 1 },
  muted: { color: colors.inkTertiary },
});
