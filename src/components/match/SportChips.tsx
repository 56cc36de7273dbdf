/*
 * Draws a row of chips, one for no filter and one for each catalogue sport, with the selection
 * held by the caller.
 */
import { Chip, ChipRow, spacing } from '@/components/ui';
import { SPORTS } from '@/lib/sports/catalogue';

interface SportChipsProps {
  /** None means every sport. */
  sport?: number | null;
  onSport: (sport: number | undefined) => void;
  inset?: number;
  allLabel?: string;
}

/**
 * Null and undefined both select the first chip, since `== null` matches either, but a press on it
 * reports undefined.
 */
export function SportChips({ sport, onSport, inset = spacing.lg, allLabel = '全部' }: SportChipsProps) {
  return (
    <ChipRow inset={inset} role="group" aria-label="运动">
      <Chip size="sm" label={allLabel} selected={sport == null} onPress={() => onSport(undefined)} />
      {SPORTS.map(({ id, name }) => (
        <Chip key={id} size="sm" label={name} selected={sport === id} onPress={() => onSport(id)} />
      ))}
    </ChipRow>
  );
}
