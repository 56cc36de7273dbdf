import { Children, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { Card } from './Card';
import { useCompact } from './density';
import { Icon } from './Icon';

interface SettingRowProps {
  icon?: IconName;
  label: string;
  /** A quieter line under the label. */
  hint?: string;
  value?: string;
  /** A switch, a badge, a picture. */
  right?: ReactNode;
  onPress?: () => void;
  /** By default, a row that can be pressed has one. */
  chevron?: boolean;
  destructive?: boolean;
  disabled?: boolean;
}

export function SettingRow({
  icon,
  label,
  hint,
  value,
  right,
  onPress,
  chevron,
  destructive,
  disabled,
}: SettingRowProps) {
  const row = [styles.row, useCompact() && styles.rowCompact];
  const content = (
    <>
      {icon && <Icon name={icon} color={destructive ? colors.accent : colors.inkSecondary} />}
      <View style={styles.texts}>
        <Text style={[textStyles.body, destructive && styles.destructive]}>{label}</Text>
        {!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}
      </View>
      {!!value && <Text style={styles.value}>{value}</Text>}
      {right}
      {(chevron ?? !!onPress) && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
    </>
  );

  if (!onPress) return <View style={row}>{content}</View>;
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={() => onPress()}
      style={({ pressed }) => [row, pressed && styles.pressed, disabled && styles.disabled]}
    >
      {content}
    </Pressable>
  );
}

/** A card of rows, parted by hairlines. */
export function SettingGroup({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View>
      {!!title && <Text style={styles.title}>{title}</Text>}
      <Card style={styles.card}>
        {Children.map(Children.toArray(children), (row, index) => (
          <>
            {index > 0 && <View style={styles.divider} />}
            {row}
          </>
        ))}
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: 10,
  },
  rowCompact: { minHeight: 46, paddingHorizontal: 14 },
  pressed: { backgroundColor: colors.surfaceAlt },
  disabled: { opacity: 0.4 },
  texts: { flex: 1, gap: 2 },
  destructive: { color: colors.accent },
  value: { ...textStyles.detailFaint, maxWidth: '60%', textAlign: 'right' },
  title: { ...textStyles.detailMuted, marginBottom: spacing.sm, marginLeft: spacing.xs },
  card: { overflow: 'hidden' },
  divider: { height: StyleSheet.hairlineWidth, marginLeft: spacing.lg, backgroundColor: colors.border },
});
