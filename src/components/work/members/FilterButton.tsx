/*
 * Wraps the shared filter entry with fixed icon and label, and marks it active once the count is
 * above 0.
 */
import { FilterEntry } from '@/components/work/kit';
import { filterCountText } from '@/lib/work/kit/options';

export function FilterButton({ count, onPress }: { count: number; onPress: () => void }) {
  return (
    <FilterEntry
      icon="options-outline"
      accessibilityLabel="筛选"
      text={filterCountText(count)}
      active={count > 0}
      onPress={onPress}
    />
  );
}
