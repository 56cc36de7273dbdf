/*
 * Lists the tournaments with a date range and status tabs, and leads to the detail, leaderboard
 * and publish screens. One query without arguments loads them all, and tab and range filter that
 * answer on the device. On a split view the first tournament shown is offered for opening beside
 * the list. The list reloads when a tournament change is announced, as the detail screen does
 * after cancelling.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  Card,
  Chip,
  ChipRow,
  colors,
  font,
  Icon,
  List,
  Placeholder,
  RetryLine,
  spacing,
  textStyles,
} from '@/components/ui';
import {
  DayRangeFilter,
  HeaderAction,
  LinkChip,
  Pill,
  useToday,
  WorkScreen,
  type DateRange,
} from '@/components/work/kit';
import { tournamentStyles } from '@/components/work/tournaments/tournamentStyles';
import { qs } from '@/lib/http/qs';
import { useOpenedAt } from '@/lib/load/useNow';
import { usePaneNav, useSplitAutoOpen } from '@/lib/navigation/pane';
import { storeParam } from '@/lib/work/core/portalPaths';
import * as businessApi from '@/lib/work/facades/businessApi';
import { dayAhead } from '@/lib/work/kit/ranges';
import { tournamentsChanged } from '@/lib/work/tournaments/api';
import { tournamentPill } from '@/lib/work/tournaments/labels';
import {
  isCancelled,
  mayPublish,
  shownTournaments,
  TOURNAMENT_TAB_OPTIONS,
  type TournamentTab,
} from '@/lib/work/tournaments/rules';
import { feeText, kindLine, noTournamentsTexts, placesText } from '@/lib/work/tournaments/texts';
import type { WorkTournament } from '@/lib/work/tournaments/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Used by the cards and by the automatic opening alike, so both lead to the same address.
 */
const detailHref = ({ id }: WorkTournament) => `/work/sales/tournament/${id}`;

/**
 * The function is declared further down, which works because function declarations are hoisted.
 */
export default withSplitView(SalesTournamentsScreen);

function SalesTournamentsScreen() {
  const portal = useWorkStore((s) => s.portal);
  const [storeId] = useListStore();
  // Worked out inside the selector, so the screen redraws when the answer changes and not on every
  // change to the access data.
  const publishes = useWorkStore((s) => mayPublish(s.access, storeId));
  // Holds the option object, and the chips compare it by identity, so it must be one of
  // TOURNAMENT_TAB_OPTIONS rather than a copy.
  const [tab, setTab] = useState<TournamentTab>(TOURNAMENT_TAB_OPTIONS[0]);
  const [range, setRange] = useState<DateRange | null>(null);
  const today = useToday();

  const { data, loading, error, refreshing, reload, refresh } = useWorkQuery(businessApi.tournaments, [], {
    reloadOn: tournamentsChanged,
    cached: true,
  });
  // Travels to the publish screen in the address, where the two values become the starting store
  // and match day. The names must match the parameters read there.
  const inView = { stadiumId: storeParam(portal, storeId), date: dayAhead(range, today) };
  const shown = shownTournaments(data ?? [], tab, range);
  // Counted over the whole answer, before tab and range apply, so the number on the chip stays the
  // same while the filters change. The text for an empty list uses it too.
  const cancelled = data?.filter(isCancelled).length ?? 0;
  // An empty list passes undefined, as there is nothing to open. The second argument holds the
  // opening back until the first load is over, when the top row is known.
  useSplitAutoOpen(shown[0] && detailHref(shown[0]), !loading);

  // The error line appears here only if there is data to keep showing. Without data the
  // placeholder reports the error instead, and it gets an empty one otherwise, so the same failure
  // isn't shown twice.
  const header = (
    <View style={tournamentStyles.listHeader}>
      <DayRangeFilter value={range} onChange={setRange} onClear={() => setRange(null)} />
      <View style={tournamentStyles.line}>
        <ChipRow style={tournamentStyles.grow}>
          {TOURNAMENT_TAB_OPTIONS.map((option) => (
            <Chip
              key={option.key}
              size="sm"
              label={
                option.key === 'canceled' && cancelled > 0 ? `${option.label} ${cancelled}` : option.label
              }
              selected={option === tab}
              onPress={() => setTab(option)}
            />
          ))}
        </ChipRow>
        <LinkChip
          icon="podium-outline"
          label="积分榜"
          onPress={() => router.push('/work/sales/tournament-board')}
        />
      </View>
      {!!error && data && <RetryLine error={error} onRetry={reload} />}
    </View>
  );

  // The publish button needs the right for the store currently chosen, so it can come and go when
  // the store changes.
  return (
    <WorkScreen
      raw
      title="赛事组织"
      right={
        publishes && (
          <HeaderAction
            icon="add"
            label="发布比赛"
            onPress={() => router.push(`/work/sales/tournament-publish${qs(inView)}`)}
          />
        )
      }
    >
      <List
        data={shown}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <TournamentCard t={item} />}
        gap={10}
        contentContainerStyle={tournamentStyles.list}
        refreshing={refreshing}
        onRefresh={refresh}
        ListHeaderComponent={header}
        ListEmptyComponent={
          <Placeholder
            load={{ loading, error: data ? '' : error, reload }}
            empty={{ icon: 'trophy-outline', ...noTournamentsTexts(tab, !!range, cancelled, publishes) }}
          />
        }
      />
    </WorkScreen>
  );
}

function TournamentCard({ t }: { t: WorkTournament }) {
  const nav = usePaneNav();
  // Takes the route pattern together with the id, and the two must name the same screen as
  // detailHref, or the card of the open tournament would not be marked.
  const selection = useSplitSelectStyle('/work/sales/tournament/[id]', t.id);
  // When this text is empty, the separating dot is left out along with it.
  const places = placesText(t);
  const now = useOpenedAt();
  return (
    <Card padded role="button" onPress={() => nav.push(detailHref(t))} style={[styles.card, selection]}>
      <View style={tournamentStyles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {t.name}
        </Text>
        <Pill {...tournamentPill(t, now)} />
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </View>
      <Text style={textStyles.captionMuted}>{kindLine(t)}</Text>
      <Text style={textStyles.captionMuted}>
        报名费 <Text style={styles.fee}>{feeText(t.entryFee)}</Text>
        {places && ` · ${places}`}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  name: { ...textStyles.title, flex: 1 },
  fee: { color: colors.ink, fontWeight: font.weight.semibold },
});
