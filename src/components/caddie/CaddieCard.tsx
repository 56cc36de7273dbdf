import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { PlaceLine } from '@/components/location/PlaceLine';
import { Card, spacing, textStyles } from '@/components/ui';
import type { Portrait } from '@/lib/caddie/types';

import { CaddiePortrait } from './CaddiePortrait';

interface CaddieCardProps {
  portrait: Portrait;
  size: number;
  name: string;
  place: string;
  /** Stands at the right. */
  children: ReactNode;
}

export function CaddieCard({ portrait, size, name, place, children }: CaddieCardProps) {
  return (
    <Card padded style={styles.row}>
      <CaddiePortrait portrait={portrait} size={size} />
      <View style={styles.texts}>
        <Text style={textStyles.heading}>{name}</Text>
        <PlaceLine>{place}</PlaceLine>
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: spacing.xs },
});
