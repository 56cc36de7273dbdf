/*
 * Lists member-made games near the current area, games short of players, or the member's own,
 * filtered by sport. The chosen tab, the area, the sport and the user together decide what is
 * requested, and the list waits until both the session and the area have been read. In a split
 * view the first play of the settled list is opened beside it. The same sport filter is passed on
 * when the member starts a game.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { UGCPlayCard } from '@/components/groupplay/UGCPlayCard';
import { SportChips } from '@/components/match/SportChips';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  Button,
  colors,
  List,
  LoadFace,
  readableColumn,
  Screen,
  spacing,
  TabRow,
} from '@/components/ui';
import { getMatchProfile } from '@/lib/buddy/api';
import { playsChanged } from '@/lib/groupplay/changes';
import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { qs } from '@/lib/http/qs';
import { useLoad } from '@/lib/load/useLoad';
import { useArea } from '@/lib/location/store';
import { useScreenParams, useSplitAutoOpen } from '@/lib/navigation/pane';
import { useAuthStore } from '@/lib/session/authStore';

/**
 * The values go to the backend as `mode`, and the empty one is the starting tab unless the address
 * asks for the member's own plays.
 */
const TABS = [
  { value: '', label: '附近球局' },
  { value: 'fill', label: '缺人召集' },
  { value: 'mine', label: '我的球局' },
] as const;

function UserGroupPlaySquare() {
  const params = useScreenParams();
  const { cityCode, lat, lon, hydrated } = useArea();
  const userId = useAuthStore((state) => state.user?.userId);
  // Both stores must be read first, or the list would be requested for a wrong city or as if
  // nobody were signed in.
  const ready = useAuthStore((state) => state.hydrated) && hydrated;
  const isForMine = params.mine === '1';
  // The address sets only the starting tab; later changes come from the tab row.
  const [mode, setMode] = useState<(typeof TABS)[number]['value']>(isForMine ? 'mine' : '');

  // The member's main sport is the filter until they pick one. A visit to their own plays starts with all sports.
  const profile = useLoad(getMatchProfile, [userId], { enabled: !!userId });
  // Undefined means that nothing has been picked yet, while an object without a sportId means that
  // all sports were chosen. Merging the two would bring the main sport back after the member picks
  // 全部项目.
  const [picked, setPicked] = useState<{ sportId?: number } | undefined>(isForMine ? {} : undefined);
  // With a main sport of 3, no pick gives 3, `{}` gives undefined and `{ sportId: 5 }` gives 5. A
  // main sport of 0 also becomes undefined, so no filter is sent.
  const sportTypeId = picked ? picked.sportId : profile.data?.sports[0]?.sportTypeId || undefined;

  const isOwn = mode === 'mine';
  // A signed-out visitor to the own plays gets an empty list without a request.
  const load = useLoad(
    // Own plays are listed for every city, not only the current one.
    async () =>
      isOwn && !userId
        ? []
        : (await listUserGroupPlays({ mode, cityCode: isOwn ? '' : cityCode, sportTypeId })).items,
    [mode, cityCode, sportTypeId, userId],
    { enabled: ready, reloadOn: playsChanged },
  );
  // A load that is not yet enabled has no data, so it is shown as loading instead of as an empty
  // list.
  const loading = load.loading || !ready;
  const first = load.data?.[0];
  // Waits for the profile too, because the main sport can still change the filter and with it the
  // first play.
  useSplitAutoOpen(first && `/usergroup/${first.id}`, !loading && !profile.loading);

  const startPlay = () => router.push(`/ai/group${qs({ sport: sportTypeId })}`);
  const header = (
    <View style={styles.header}>
      <AppHeader
        back
        borderless
        title="约球·组局"
        right={
          <Button
            size="sm"
            variant="ghost"
            icon="add"
            title="发起"
            onPress={startPlay}
            style={styles.start}
          />
        }
      />
      <View style={[readableColumn, styles.sports]}>
        <SportChips allLabel="全部项目" sport={sportTypeId} onSport={(sportId) => setPicked({ sportId })} />
      </View>
      <TabRow options={TABS} value={mode} onChange={setMode} />
    </View>
  );

  return (
    <Screen header={header}>
      <LoadFace
        load={{ ...load, loading }}
        empty={{
          icon: 'tennisball-outline',
          title: isOwn ? '你还没有球局，点右上角发起一个' : '附近暂无球局',
          children: <Button title="发起一个球局" onPress={startPlay} />,
        }}
      >
        {(plays) => (
          <List
            data={plays}
            keyExtractor={(play) => String(play.id)}
            renderItem={({ item }) => <UGCPlayCard item={item} userLat={lat} userLon={lon} />}
            gap={spacing.md}
            contentContainerStyle={styles.list}
          />
        )}
      </LoadFace>
    </Screen>
  );
}

export default withSplitView(UserGroupPlaySquare);

const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  sports: { paddingBottom: spacing.xs },
  start: { gap: 0, paddingLeft: 0, paddingRight: spacing.sm },
  list: { padding: spacing.lg },
});
