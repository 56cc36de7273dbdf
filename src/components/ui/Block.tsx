import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { Card, type CardProps } from './Card';
import { Icon } from './Icon';

interface BlockProps extends Pick<CardProps, 'onPress' | 'style' | 'children'> {
  title: string;
  icon?: IconName;
  /** Of the icon. */
  tint?: string;
  /** Stands at the end of the title's line. */
  aside?: ReactNode;
}

/** A card under a title, of which detail pages and forms are made. */
export function Block({ title, icon, tint = colors.primary, aside, onPress, style, children }: BlockProps) {
  return (
    <Card
      padded
      role={onPress ? 'button' : 'group'}
      aria-label={onPress ? undefined : title}
      onPress={onPress}
      style={[styles.card, style]}
    >
      <View style={styles.head}>
        {icon && <Icon name={icon} size={20} color={tint} />}
        <Text role={onPress ? undefined : 'heading'} style={styles.title}>
          {title}
        </Text>
        {aside}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { ...textStyles.title, flex: 1 },
});
