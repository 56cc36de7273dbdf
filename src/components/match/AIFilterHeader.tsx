import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';

import { AILocationHeader } from './AILocationHeader';
import { SportChips } from './SportChips';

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
        {showSport && onSport && <SportChips sport={sport} onSport={onSport} />}
        {below}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingBottom: spacing.md },
  filters: { gap: 10 },
});
