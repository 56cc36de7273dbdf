/*
 * Puts a heading and an optional action at opposite ends of one line, with the children below in
 * the same padded card. Without an action the title stands alone at the start of that line.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';

interface SectionProps {
  title: string;
  action?: ReactNode;
  children: ReactNode;
}

/** A titled card of the venue page. */
export function Section({ title, action, children }: SectionProps) {
  return (
    <Card padded>
      <View style={styles.head}>
        <Text role="heading" style={textStyles.heading}>
          {title}
        </Text>
        {action}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.md },
});
