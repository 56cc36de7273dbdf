import { StyleSheet, Text } from 'react-native';

import { colors, dimmedWhenPressed, font, Icon, type IconName, Pressable, textStyles } from '@/components/ui';

export function LinkChip({ label, icon, onPress }: { label: string; icon?: IconName; onPress?: () => void }) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={6}
      onPress={onPress}
      style={dimmedWhenPressed(styles.link)}
    >
      {icon && <Icon name={icon} size={14} color={colors.primary} />}
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Icon name="chevron-forward" size={13} color={colors.primary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', gap: 3, minHeight: 28 },
  label: { ...textStyles.caption, flexShrink: 1, fontWeight: font.weight.semibold, color: colors.primary },
});
