import { Pressable, StyleSheet, View, type ViewProps } from 'react-native';

import { colors, radius, shadow, spacing } from '@/lib/theme/tokens';

import { useCompact } from './density';

export interface CardProps extends ViewProps {
  onPress?: () => void;
  padded?: boolean;
  flat?: boolean;
}

export function Card({ onPress, padded, flat, style, ...view }: CardProps) {
  const compact = useCompact();
  const look = [styles.card, !flat && shadow.card, padded && { padding: compact ? 14 : spacing.lg }];

  if (!onPress) return <View {...view} style={[look, style]} />;
  // A link unless another role is given: cards often hold buttons, and a browser allows no button inside another.
  return (
    <Pressable
      role={view.role ?? 'link'}
      aria-label={view['aria-label']}
      onPress={() => onPress()}
      style={({ pressed }) => [look, pressed && styles.pressed, style]}
    >
      {view.children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: colors.surface, borderRadius: radius.lg },
  pressed: { opacity: 0.9 },
});
