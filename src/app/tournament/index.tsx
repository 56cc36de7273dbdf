/*
 * Shows the paged list of tournaments for the current area, filters and keyword, with links to the
 * related pages and a button to organise one. Filters, place and keyword feed the request and are
 * also condensed into a scope, which restarts the list when it changes. Follow marks are kept
 * outside the list in an override store, so a row can show a toggle at once without reloading its
 * page. The screen is exported through the split-view wrapper.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AIListView } from '@/components/match/AIListView';
import { SplitSelectable } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { ListFilterBar } from '@/components/tournament/ListFilterBar';
import { TopBar } from '@/components/tournament/TopBar';
import { TournamentCard } from '@/components/tournament/TournamentCard';
import { FLOATING_BUTTON_ROOM, FloatingButton, IconButton, Screen, spacing } from '@/components/ui';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { useReload } from '@/lib/load/useReload';
import { useArea } from '@/lib/location/store';
import { usePaneNav } from '@/lib/navigation/pane';
import { share } from '@/lib/tournament/actions';
import { getTournaments, toggleFollow } from '@/lib/tournament/api';
import { listQuery, listScope, NO_FILTERS } from '@/lib/tournament/filters';
import { overrideFollow, useFollowOverrides } from '@/lib/tournament/follows';
import type { TournamentListItem } from '@/lib/tournament/types';
import { useKeyword } from '@/lib/tournament/useKeyword';

/**
 * Declared as const so that the icons and paths keep their literal types instead of widening to
 * string.
 */
const LINKS = [
  { icon: 'podium-outline', label: '排行榜', href: '/tournament/board' },
  { icon: 'calendar-outline', label: '赛事日历', href: '/tournament/calendar' },
  { icon: 'person-outline', label: '我的赛事', href: '/tournament/my' },
] as const;

/**
 * Used both for the list's split view and for a tap on a row, so the two open the same page.
 */
const pageOf = ({ tournamentId }: TournamentListItem) => `/tournament/${tournamentId}`;

function TournamentListScreen() {
  // The hydrated flag is split off because the rest of the area is spread into the request as
  // query fields. The list waits for the flag, so it doesn't first load with a place that is about
  // to be replaced.
  const { hydrated, ...place } = useArea();
  const [filters, setFilters] = useState(NO_FILTERS);
  const [keyword, search] = useKeyword();
  const scope = listScope(filters, place.cityCode, keyword);

  // Every return to the screen starts a fresh list from the top, since a pin may have changed the order.
  const [returns, setReturns] = useState(0);
  // Coming back to the screen or to the app raises the counter, which is part of the list's key.
  // The list's own reload on focus is switched off below, as this one does that job.
  useReload(() => setReturns((count) => count + 1), { reloadOnFocus: true, reloadOnForeground: true });

  // Created once here and handed to the rows, so their toggles go through the same helper, which
  // needs the id to tell them apart.
  const flip = useOptimistic();
  const links = LINKS.map(({ icon, label, href }) => (
    <IconButton
      key={href}
      icon={icon}
      label={label}
      size={20}
      onPress={() => router.push(href)}
      style={styles.link}
    />
  ));

  // A key change makes React discard the list and mount a new one, which drops the loaded pages
  // and the scroll position. Either part can cause it: another scope, or a return that takes the
  // counter from 0 to 1. The empty texts differ by keyword, since a failed search calls for other
  // words and an empty area for another city or filter.
  return (
    <Screen
      header={
        <TopBar title="赛事" right={links}>
          <ListFilterBar search={search} filters={filters} onChange={setFilters} />
        </TopBar>
      }
    >
      <AIListView
        role="list"
        key={`${scope}-${returns}`}
        reloadOnFocus={false}
        cacheKey="tournament_list_v3"
        reloadKey={scope}
        waiting={!hydrated}
        fetcher={(page) => getTournaments({ ...listQuery(filters), ...place, keyword, page })}
        keyExtractor={(item) => String(item.tournamentId)}
        renderItem={(item) => <TournamentRow item={item} flip={flip} />}
        splitOpen={pageOf}
        emptyTitle={keyword ? '没有找到相关赛事' : '这里还没有赛事'}
        emptyText={keyword ? '换个关键词试试' : '换个城市或筛选条件；也可以自己发起一场'}
        gap={10}
        contentContainerStyle={styles.list}
      />
      <FloatingButton label="发起赛事" onPress={() => router.push('/tournament/organize')} />
    </Screen>
  );
}

export default withSplitView(TournamentListScreen);

/**
 * Draws one tournament and handles its follow toggle. The item comes from the loaded page and
 * isn't changed; the shown state is the override if there is one, and otherwise the item's own.
 */
function TournamentRow({ item, flip }: { item: TournamentListItem; flip: ReturnType<typeof useOptimistic> }) {
  const id = item.tournamentId;
  const nav = usePaneNav();
  // Selects this tournament's entry alone, so a toggle on another row doesn't redraw this one.
  const override = useFollowOverrides((overrides) => overrides[id]);
  const { followed } = override ?? item;

  // Flips what is on display, not what was loaded: an item loaded as followed but overridden to
  // unfollowed becomes followed again. The previous override is passed as the starting state and
  // is undefined for a row that had none. Each toggle also sets pinned to false.
  const follow = () =>
    flip({
      id,
      from: override,
      to: { followed: !followed, pinned: false },
      show: (state) => overrideFollow(id, state),
      request: () => toggleFollow(id, false),
    });

  // The card receives a copy of the item with the resolved follow state, so it needs no knowledge
  // of the overrides.
  return (
    <SplitSelectable pathname="/tournament/[id]" id={id}>
      <TournamentCard
        item={{ ...item, followed }}
        onPress={() => nav.push(pageOf(item))}
        onLongPress={() => share(item)}
        onToggleFollow={follow}
      />
    </SplitSelectable>
  );
}

/**
 * The bottom padding keeps the last card clear of the floating button.
 */
const styles = StyleSheet.create({
  link: { width: 34 },
  list: { padding: spacing.lg, paddingBottom: FLOATING_BUTTON_ROOM },
});
