/*
 * Shows the plays of a store and a range of days, and leads on to their details, their records, a
 * new play and a share sheet. Store and range go into the request, while the statuses filter the
 * loaded plays on the device, so toggling a status does not load anything. The status chips are
 * built from the unfiltered plays. Rights decide whether the links to the records and to a new
 * play are drawn.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { List, Placeholder, RetryLine, spacing } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import {
  CampusChips,
  DayRangeFilter,
  HeaderAction,
  LinkChip,
  todayRange,
  useRange,
  useStadiumNames,
  useToday,
  WorkScreen,
} from '@/components/work/kit';
import { PlayCard } from '@/components/work/plays/PlayCard';
import { playStyles } from '@/components/work/plays/playStyles';
import { StatusChips } from '@/components/work/plays/StatusChips';
import { usePaneNav } from '@/lib/navigation/pane';
import * as playsApi from '@/lib/work/facades/playsApi';
import type { InviteContent } from '@/lib/work/home/invite';
import { dayAhead } from '@/lib/work/kit/ranges';
import {
  DEFAULT_PLAY_PLAN_STATUSES,
  planStatusChips,
  togglePlayPlanStatus,
  visiblePlays,
} from '@/lib/work/plays/filters';
import { newPlayHref, playLinks, playRecordsHref } from '@/lib/work/plays/links';
import { playShareContent } from '@/lib/work/plays/sharing';
import { noPlaysText } from '@/lib/work/plays/texts';
import { usePlayRights, useStoreName } from '@/lib/work/plays/usePlay';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';

export default function SalesPlaysScreen() {
  const nav = usePaneNav();
  const rights = usePlayRights();
  const storeName = useStoreName();
  const knownNames = useStadiumNames();
  const [stadiumId, setStadiumId] = useListStore();
  // Starts at today, and has no empty state here: unlike a filter that can be cleared, the request
  // always carries a start and an end.
  const [range, setRange] = useRange(todayRange);
  // Needed only for the link to a new play, where dayAhead works out the day to begin with from
  // the chosen range and today.
  const today = useToday();
  const [statuses, setStatuses] = useState(DEFAULT_PLAY_PLAN_STATUSES);
  // Holds the content of the play being shared. Closing the sheet sets it back to null, so one
  // sheet serves all the cards.
  const [invite, setInvite] = useState<InviteContent | null>(null);

  // A failed load is reported in one of two places. With data at hand the header shows a retry
  // line and the cards stay; without data the placeholder takes the error.
  const { data, loading, error, refreshing, reload, refresh } = useWorkQuery(
    playsApi.plays,
    [{ stadiumId, dateStart: range.start, dateEnd: range.end }],
    { cached: true },
  );
  // Lets the chips and the list work before the first reply. The checks for errors look at data
  // itself, because an empty array here could mean either no reply yet or a reply without plays.
  const plays = data ?? [];

  // Built as an element, not as a component function: a function made in this render would be a
  // new component type each time, and React would mount the filters afresh.
  const header = (
    <View style={styles.header}>
      <DayRangeFilter
        fromYesterday
        value={range}
        onChange={setRange}
        leading={<CampusChips compact allowAll value={stadiumId} onChange={setStadiumId} />}
      />
      <View style={playStyles.line}>
        <StatusChips
          options={planStatusChips(plays)}
          chosen={statuses}
          onToggle={(status) => setStatuses(togglePlayPlanStatus(statuses, status))}
          style={playStyles.grow}
        />
        {rights.records && <LinkChip label="约球记录" onPress={() => nav.push(playRecordsHref(stadiumId))} />}
      </View>
      {!!error && data && <RetryLine error={error} onRetry={reload} />}
    </View>
  );

  // An empty list can come from the statuses as well as from the range. The title mentions chosen
  // statuses only if there are some, and noPlaysText is given the unfiltered plays, so its words
  // can depend on whether the range had plays at all.
  return (
    <WorkScreen
      raw
      title="约球组局"
      right={
        rights.create && (
          <HeaderAction
            icon="add"
            label="添加约球"
            onPress={() => nav.push(newPlayHref(stadiumId, dayAhead(range, today)))}
          />
        )
      }
    >
      <List
        data={visiblePlays(plays, statuses)}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item: plan }) => (
          <PlayCard
            plan={plan}
            storeName={storeName(plan.stadiumId)}
            onPress={() => nav.push(playLinks(plan).detail)}
            onShare={() => setInvite(playShareContent(plan, knownNames.get(plan.stadiumId) ?? ''))}
          />
        )}
        gap={10}
        contentContainerStyle={styles.list}
        refreshing={refreshing}
        onRefresh={refresh}
        ListHeaderComponent={header}
        ListEmptyComponent={
          <Placeholder
            load={{ loading, error: data ? '' : error, reload }}
            empty={{
              icon: 'people-outline',
              title: `${range.label}没有${statuses.length > 0 ? '所选状态的' : ''}组局`,
              text: noPlaysText(plays, rights.create),
            }}
          />
        }
      />
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  list: { padding: spacing.md },
  header: { gap: spacing.sm, marginBottom: 10 },
});
