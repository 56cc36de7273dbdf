/*
 * Shows how far a store has come with its monthly targets for revenue and lessons, or nothing if
 * it has none. Each successful read also notes on the device whether the store had targets. The
 * next time, that note decides whether an empty block holds the place of the card until the board
 * arrives.
 */
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { SectionCard } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import { memberStorage } from '@/lib/session/signOut';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import type { StoreDay } from '@/lib/work/home/store/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { TargetBar } from './TargetBar';

/**
 * One key for each store, so that switching stores does not carry over the note of another.
 */
const hadKey = (stadiumId: StoreDay['stadiumId']) => `home_had_targets:${stadiumId}`;

/**
 * Returns the board of all stores as it came; `stadiumId` serves only the note. The writes are not
 * awaited, so storage does not hold up the figures.
 */
async function readTargets(month: string, stadiumId: StoreDay['stadiumId']) {
  const read = await workbenchApi.storeTargets(month);
  if (read.stores.some((one) => one.stadiumId === stadiumId && one.hasTarget)) {
    void memberStorage.setText(hadKey(stadiumId), '1');
  } else {
    // A store that has lost its targets loses its note too, or an empty block would appear and
    // collapse at each load.
    void memberStorage.remove(hadKey(stadiumId));
  }
  return read;
}

export function MonthTargets({ stadiumId, today, reloadKey }: StoreDay) {
  // The first seven characters of the day, so YYYY-MM-DD becomes YYYY-MM.
  const month = today.slice(0, 7);
  // Reading storage takes a moment as well; until it answers, no room is kept.
  const had = useLoad(
    async () => (await memberStorage.getText(hadKey(stadiumId))) !== null,
    [stadiumId],
  ).data;

  const { data: board, error } = useWorkQuery(readTargets, [month, stadiumId], { reloadKey, cached: true });
  const store = board?.stores.find((one) => one.stadiumId === stadiumId);
  // A store that had targets mostly has them again. Their room is kept while they load, or everything below would jump.
  if (!board && had && !error) return <View style={[styles.card, styles.awaited]} />;
  if (!board || !store?.hasTarget) return null;

  const { timeProgress: time, elapsedDays, totalDays } = board;
  return (
    <SectionCard
      title="本月目标"
      hint={`${board.month} · 时间进度 ${time}%（${elapsedDays}/${totalDays} 天）`}
      style={styles.card}
    >
      <TargetBar
        label="本月营收"
        actual={store.revenue}
        target={store.revenueTarget}
        rate={store.revenueRate}
        time={time}
      />
      <TargetBar
        label="本月消课（确消）"
        actual={store.consume}
        target={store.consumeTarget}
        rate={store.consumeRate}
        time={time}
      />
    </SectionCard>
  );
}

/**
 * `awaited` should match the height of the card with its two bars, so change it along with the
 * content.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  awaited: { height: 208 },
});
