/*
 * Shows the draw of a tournament: rounds of matches, group tables, a ranking, or one match being
 * traced along its line. The useDraw hook owns the state, namely the chosen event, round and what
 * is showing, and the loaded view holds the data. Choices turns presses into calls on the hook,
 * and Content picks what to draw from the same state. Both get the view and the hook result
 * together so that they agree within a render.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { GroupTable } from '@/components/tournament/GroupTable';
import { MatchCard, RoundLink } from '@/components/tournament/MatchCard';
import { TopBar } from '@/components/tournament/TopBar';
import {
  Card,
  CardList,
  Chip,
  ChipRow,
  colors,
  Empty,
  LoadFace,
  radius,
  Screen,
  spacing,
  TabRow,
  TextAction,
  textStyles,
} from '@/components/ui';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import type { DrawRank, TournamentMatch } from '@/lib/tournament/drawTypes';
import { roundText } from '@/lib/tournament/labels';
import { stagesOf } from '@/lib/tournament/matches';
import { useDraw, type DrawView } from '@/lib/tournament/useDraw';

export default function TournamentDrawScreen() {
  const params = useScreenParams();
  const draw = useDraw(num(params.id), num(params.event_id));
  // The event id serves as the tab value, so it can be compared with draw.eventId for the subtitle
  // too. If no tab matches, for example before the events are known, the subtitle is undefined.
  const tabs = draw.events.map(({ eventId, name }) => ({ value: eventId, label: name }));

  return (
    <Screen
      scroll
      header={
        <TopBar
          title="签表"
          subtitle={tabs.find(({ value }) => value === draw.eventId)?.label}
          right={
            draw.tracing && (
              <ActivityIndicator aria-label="加载中" color={colors.primary} style={styles.tracing} />
            )
          }
        >
          <TabRow scrolls options={tabs} value={draw.eventId} onChange={draw.showEvent} />
        </TopBar>
      }
    >
      <LoadFace
        load={draw.load}
        loadingText="加载签表"
        isEmpty={({ rounds }) => rounds.length === 0}
        empty={{ icon: 'git-network-outline', title: '暂未公布签表', text: '抽签完成后这里会显示对阵' }}
      >
        {(view) => (
          <>
            <Choices view={view} draw={draw} />
            <Content view={view} draw={draw} />
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * The view is passed separately because LoadFace hands it over as loaded data, which saves both
 * parts from checking for a missing load.
 */
interface PartProps {
  view: DrawView;
  draw: ReturnType<typeof useDraw>;
}

/**
 * Picking a stage sends round 0 along with it, so a round number from the previous stage is not
 * carried over. Picking a round sends the round alone.
 */
function Choices({ view, draw }: PartProps) {
  const stages = stagesOf(view.rounds);
  // Showing the ranking clears the round selection. Tracing a match does not, so the chip of
  // draw.round stays selected meanwhile.
  const inRanks = draw.showing === 'ranks';
  // With groups there are no round chips, so with fewer than two stages and no format text the
  // card would be empty. Without groups the card is drawn even if there is one stage and no text.
  if (view.groups && stages.length < 2 && !view.formatDesc) return null;
  return (
    <Card style={styles.choices}>
      {!!view.formatDesc && <Text style={styles.format}>{view.formatDesc}</Text>}
      {stages.length > 1 && (
        <ChipRow>
          {stages.map(({ stage, stageLabel }) => (
            <Chip
              key={stage}
              size="sm"
              label={stageLabel || stage}
              selected={stage === view.stage}
              onPress={() => draw.showRound({ stage, round: 0 })}
            />
          ))}
        </ChipRow>
      )}
      {!view.groups && (
        <View style={styles.rounds}>
          {view.rounds
            .filter(({ stage }) => stage === view.stage)
            .map((offered) => (
              <View key={offered.round} style={styles.round}>
                <Chip
                  size="sm"
                  label={roundText(offered)}
                  selected={!inRanks && offered.round === draw.round}
                  onPress={() => draw.showRound({ round: offered.round })}
                />
              </View>
            ))}
          {view.ranks.length > 0 && (
            <View style={styles.round}>
              <Chip size="sm" label="排名" selected={inRanks} onPress={draw.showRanks} />
            </View>
          )}
        </View>
      )}
    </Card>
  );
}

/**
 * The order of the checks is the priority: ranking, then groups, then a traced match, then the
 * round's matches. Once 'ranks' and 'round' are ruled out, showing can be used as the traced match
 * itself.
 */
function Content({ view: { ranks, groups, matches }, draw: { showing, showRound, trace } }: PartProps) {
  // An id of 0 means there is no linked match. The handler is then undefined instead of a function
  // that would trace match 0.
  const traceTo = (matchId: number) => (matchId ? () => trace(matchId) : undefined);
  // The back arrow follows side A alone; side B gets its own link in the traced view. With
  // prevMatchAId 5, prevMatchBId 6 and nextMatchId 0, back traces 5, the extra link traces 6, and
  // there is no next handler.
  const arrowsOf = (match: TournamentMatch) => ({
    onPrev: traceTo(match.prevMatchAId),
    onNext: traceTo(match.nextMatchId),
  });

  if (showing === 'ranks') return <Ranks ranks={ranks} />;
  // An empty array is truthy, so a draw with groups that are not filled yet ends here with its own
  // message and does not fall through to the round list.
  if (groups) {
    if (groups.length === 0) {
      return <Empty icon="grid-outline" title="暂无小组数据" text="分组完成后这里会显示交叉战绩表" />;
    }
    return groups.map((group) => <GroupTable key={group.groupNo} group={group} />);
  }
  // The action above the card calls showRound with an empty object, naming neither stage nor
  // round, to leave the trace.
  if (showing !== 'round') {
    return (
      <>
        <View style={styles.traceHead}>
          <Text style={textStyles.title}>{`${roundText(showing)} · 线路追踪`}</Text>
          <TextAction label="返回本轮全部" onPress={() => showRound({})} />
        </View>
        <CardList>
          <MatchCard match={showing} {...arrowsOf(showing)} />
        </CardList>
        {showing.prevMatchBId !== 0 && (
          <RoundLink back label="另一侧上一轮" onPress={traceTo(showing.prevMatchBId)} />
        )}
      </>
    );
  }
  // This is an empty round within a draw that has rounds; a draw without any rounds is caught
  // earlier by isEmpty on LoadFace.
  if (matches.length === 0) {
    return <Empty icon="git-network-outline" title="本轮暂无对阵" text="换个轮次看看" />;
  }
  return (
    <CardList>
      {matches.map((match) => (
        <MatchCard key={match.matchId} match={match} showMeta={false} {...arrowsOf(match)} />
      ))}
    </CardList>
  );
}

/**
 * Rows are keyed by position, so shared ranks or several blank names do not collide. A blank name
 * is shown as still to be decided.
 */
function Ranks({ ranks }: { ranks: DrawRank[] }) {
  return (
    <Card padded role="list" style={styles.ranks}>
      {ranks.map(({ rank, name, affiliation }, index) => (
        <View key={index} role="listitem" style={styles.rank}>
          <Text style={styles.place}>{rank}</Text>
          <Text numberOfLines={1} style={styles.name}>
            {name || '待定'}
          </Text>
          <Text numberOfLines={1} style={styles.affiliation}>
            {affiliation}
          </Text>
        </View>
      ))}
    </Card>
  );
}

/**
 * The round chips form three columns: 3 × 31.5% plus 2 gaps of 2.7% make 99.9%, so a fourth chip
 * wraps. Raising either number slightly would push the total over 100% and leave two to a row.
 * Since 31.5% is a minimum, a long label can still widen its cell.
 */
const styles = StyleSheet.create({
  tracing: { marginRight: spacing.md },
  choices: { gap: spacing.md, padding: spacing.md },
  format: {
    ...textStyles.caption,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: radius.sm,
    backgroundColor: colors.primarySoft,
    color: colors.primary,
  },
  rounds: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.sm, columnGap: '2.7%' },
  round: { minWidth: '31.5%' },
  traceHead: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: spacing.xs,
  },
  ranks: { gap: spacing.lg },
  rank: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  place: { ...textStyles.heading, width: 24, color: colors.amber, textAlign: 'center' },
  name: { ...textStyles.subtitle, flex: 1 },
  affiliation: { ...textStyles.captionFaint, maxWidth: '45%' },
});
