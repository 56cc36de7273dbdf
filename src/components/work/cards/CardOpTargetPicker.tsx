/*
 * Lets the user choose the card item that a card is turned into, by category tab, package chip and
 * tile. The catalogue is loaded once, then targetChoices derives what to show from it, the store,
 * the card, the taps and the current value. The chosen item belongs to the caller, while the taps
 * live here. When the value is not among the tiles, an effect reports a replacement through
 * onChange.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, Loading, SideScroller, spacing, TabRow, useChosenInSight } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { useLatest } from '@/lib/load/useLatest';
import { targetChoices, targetTileTexts, type TargetTaps } from '@/lib/work/cards/targetChoice';
import type { CardItem, WorkMemberCard } from '@/lib/work/cards/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { CardTile } from './CardTile';
import { FailedRead } from './FailedRead';

interface CardOpTargetPickerProps {
  /** The card that is turned into another. */
  card: WorkMemberCard;
  /** Only what this store offers is shown. Without a store, every item is. */
  stadium: { id: number; regionId?: number | null } | null;
  value: CardItem | null;
  /** Also called for an item that stands in for `value`, whenever that is not among those shown. */
  onChange: (item: CardItem) => void;
}

/**
 * Lets targetChoices run on each render before the data arrives, so the hooks after it are called
 * in the same order every time.
 */
const NO_CATALOGUE = { items: [], packages: [] };

/**
 * The two loads run together but fail differently. Without items there is nothing to pick, so that
 * error rejects the load; a failure of the packages is replaced by an empty list.
 */
async function loadCatalogue() {
  const [items, packages] = await Promise.all([
    membersApi.cardTypes(),
    membersApi.cardPackages().catch(() => []),
  ]);
  return { items, packages };
}

export function CardOpTargetPicker({ card, stadium, value, onChange }: CardOpTargetPickerProps) {
  const { data, error, reload } = useWorkQuery(loadCatalogue, [], { fallbackError: '卡项加载失败' });
  // Holds what was tapped, with null for no tap yet. A new tab clears the package, because a
  // package picked under one category may not exist under the next.
  const [tapped, setTapped] = useState<TargetTaps>({ category: null, packageId: null });
  const { tabs, category, chips, packageId, tiles, chosen } = targetChoices(
    data ?? NO_CATALOGUE,
    stadium,
    card,
    tapped,
    value,
  );

  const { row, place } = useChosenInSight(value?.id);
  const choose = useLatest(onChange);
  // Undefined when the caller already holds the chosen item, or when there is neither. With value
  // 5 and chosen 8 it is item 8; once the caller stores 8 the ids match, and the effect has
  // nothing more to report.
  const standIn = chosen?.id === value?.id ? undefined : chosen;
  // Reported from an effect because calling the parent's setter during render is not allowed in
  // React.
  useEffect(() => {
    if (standIn) choose(standIn);
  }, [standIn, choose]);

  // The order matters: without data, the empty catalogue could be mistaken for a store that offers
  // nothing, so error and loading are dealt with before the category is tested.
  if (error) return <FailedRead error={error} title="重新加载卡项" onRetry={reload} />;
  if (!data) return <Loading />;
  if (category === undefined) return <Hint>这家门店没有可以转入的卡项</Hint>;
  return (
    <View style={styles.picker}>
      <TabRow
        options={tabs}
        value={category}
        onChange={(next) => setTapped({ category: next, packageId: null })}
      />
      <ChipRow>
        {chips.map(({ id, name }) => (
          <Chip
            key={id}
            size="sm"
            label={name}
            selected={id === packageId}
            onPress={() => setTapped({ ...tapped, packageId: id })}
          />
        ))}
      </ChipRow>
      <SideScroller key={packageId} ref={row} gap={spacing.sm}>
        {tiles.map((item) => (
          <CardTile
            key={item.id}
            {...targetTileTexts(item)}
            selected={item.id === value?.id}
            onPress={() => onChange(item)}
            onLayout={place(item.id)}
          />
        ))}
      </SideScroller>
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { gap: spacing.sm },
});
