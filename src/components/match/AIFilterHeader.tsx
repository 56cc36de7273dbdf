import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, spacing } from '@/components/ui';
import { SPORTS } from '@/lib/sports/catalogue';

import { AILocationHeader } from './AILocationHeader';

interface Props {
  /** None means every sport. */
  sport?: number | null;
  onSport?: (sport: number | undefined) => void;
  showSport?: boolean;
  note?: string;
  /** Between the location and the sports. */
  middle?: ReactNode;
  /** Under the sports: usually a `DayStrip`. */
  below?: ReactNode;
}

export function AIFilterHeader({ sport, onSport, showSport = true, note, middle, below }: Props) {
  return (
    <View style={styles.header}>
      <AILocationHeader note={note} />
      <View style={styles.filters}>
        {middle}
        {showSport && onSport && (
          <ChipRow inset={spacing.lg} role="group" aria-label="运动">
            <Chip size="sm" label="全部" selected={sport == null} onPress={() => onSport(undefined)} />
            {SPORTS.map(({ id, name }) => (
              <Chip key={id} size="sm" label={name} selected={sport === id} onPress={() => onSport(id)} />
            ))}
          </ChipRow>
        )}
        {below}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingBottom: spacing.md },
  filters: { gap: 10 },
});
