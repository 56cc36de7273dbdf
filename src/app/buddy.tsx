/*
 * Suggests players to team up with and lets the user invite them. The list is determined by a
 * seed, a sport and a gender; changing one of them loads a new list, and the two refresh buttons
 * work simply by moving to the next seed. Invitations are handled by useInvitations, which
 * supplies the state shown on each card.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BuddyCard } from '@/components/buddy/BuddyCard';
import { BuddyMapCard } from '@/components/buddy/BuddyMapCard';
import { SportChips } from '@/components/match/SportChips';
import { AppHeader, Button, Chip, ChipRow, IconButton, LoadFace, Screen, spacing } from '@/components/ui';
import { getBallBuddies } from '@/lib/buddy/api';
import { firstSeed, nextSeed } from '@/lib/buddy/rules';
import { useInvitations } from '@/lib/buddy/useInvitations';
import { useLoad } from '@/lib/load/useLoad';
import { useArea } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';

const SHOWN = 12;
/**
 * The position in this list is the value sent to the search: 0 for no preference, 1 for "男生", 2
 * for "女生". Reordering the labels would change what is searched for.
 */
const GENDERS = ['不限性别', '男生', '女生'];

export default function BuddyScreen() {
  const { lat, lon } = useArea();
  // The initial seed is computed once, on the first render. Passing the value directly would read
  // the clock on each render for nothing.
  const [seed, setSeed] = useState(() => firstSeed(Date.now()));
  const [sportTypeId, setSport] = useState<number>();
  const [gender, setGender] = useState(0);
  const [shuffling, setShuffling] = useState(false);
  // The first page is always requested, since a fresh batch comes from a new seed and not from a
  // higher page number. Reloading on focus is off, so coming back from another screen does not ask
  // for the list again. shuffling is cleared on success and on failure; if either were left out,
  // the refresh buttons would stay disabled after that outcome.
  const load = useLoad(
    async () => (await getBallBuddies(seed, 1, SHOWN, { sportTypeId, gender })).members,
    [seed, sportTypeId, gender],
    { reloadOnFocus: false, onLoaded: () => setShuffling(false), onFailed: () => setShuffling(false) },
  );

  // The route's playId goes to the hook once for the whole screen, so the cards only pass the
  // player they stand for.
  const { invite, stateOf } = useInvitations(num(useScreenParams().playId));

  // Sets the flag before the seed changes, which disables both buttons while the new batch is
  // loading. The changed seed is what starts the load.
  function shuffle() {
    setShuffling(true);
    setSeed(nextSeed(seed));
  }

  return (
    <Screen
      scroll
      header={
        <AppHeader
          back
          title="找搭子"
          subtitle="找附近的球友一起打"
          right={<IconButton icon="refresh" label="换一批球友" disabled={shuffling} onPress={shuffle} />}
        />
      }
    >
      <BuddyMapCard sportTypeId={sportTypeId} lat={lat} lon={lon} />
      <View style={styles.filters}>
        <SportChips allLabel="全部项目" sport={sportTypeId} onSport={setSport} />
        <ChipRow inset={spacing.lg} role="group" aria-label="性别">
          {GENDERS.map((label, value) => (
            <Chip
              key={label}
              size="sm"
              label={label}
              selected={gender === value}
              onPress={() => setGender(value)}
            />
          ))}
        </ChipRow>
      </View>
      <LoadFace
        load={load}
        loadingText="正在找球友"
        empty={{
          icon: 'people-outline',
          title: '没有符合条件的球友',
          text: gender ? '很多球友还没填性别，换成「不限性别」能看到更多人' : '换个项目，或稍后再来看看',
        }}
      >
        {(buddies) => (
          <>
            {buddies.map((buddy) => (
              <BuddyCard
                key={buddy.memberId}
                buddy={buddy}
                inviteState={stateOf(buddy)}
                onInvite={() => invite(buddy)}
              />
            ))}
            <Button
              variant="outline"
              icon="refresh"
              title={shuffling ? '换一批中…' : '换一批'}
              disabled={shuffling}
              onPress={shuffle}
            />
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * The negative margin lets the filter rows reach past the page's content on both sides, and the
 * chip row's inset of the same size moves its first chip back in line.
 */
const styles = StyleSheet.create({
  filters: { gap: spacing.sm, marginHorizontal: -spacing.lg },
});
