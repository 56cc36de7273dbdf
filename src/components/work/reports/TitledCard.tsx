/*
 * Puts any content in a padded card under a line with its title, which also names the card for
 * screen readers.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';

interface TitledCardProps {
  title: string;
  /** Stands at the end of the title's line. */
  right?: ReactNode;
  /**
   * Makes the whole card pressable and turns its role from group to button, so leave it out for a
   * card that only shows things.
   */
  onPress?: () => void;
  children: ReactNode;
}

export function TitledCard({ title, right, onPress, children }: TitledCardProps) {
  return (
    <Card padded role={onPress ? 'button' : 'group'} aria-label={title} onPress={onPress}>
      <View style={styles.head}>
        <Text style={textStyles.labelBold}>{title}</Text>
        {right}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
    marginBottom: 6,
  },
});
