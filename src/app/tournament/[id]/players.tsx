/*
 * Looks up players of one tournament by name and shows where and when they play. The keyword
 * drives everything: while it is blank a prompt is shown and no search is sent, and once it has
 * text the load runs and its result is drawn as one block per player. A block carries the player's
 * draw details followed by their matches.
 */
import { StyleSheet, Text, View } from 'react-native';

import { MatchCard } from '@/components/tournament/MatchCard';
import { SearchRow, TopBar } from '@/components/tournament/TopBar';
import { Tag } from '@/components/tournament/StatusBadge';
import {
  Card,
  CardList,
  colors,
  Empty,
  IconLine,
  LoadFace,
  PillWrap,
  Screen,
  SearchBox,
  spacing,
  textStyles,
} from '@/components/ui';
import { joined } from '@/lib/format/text';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { searchPlayers } from '@/lib/tournament/api';
import type { TournamentPlayer } from '@/lib/tournament/drawTypes';
import { useKeyword } from '@/lib/tournament/useKeyword';

export default function TournamentPlayersScreen() {
  const id = num(useScreenParams().id);
  const [keyword, search] = useKeyword();
  // A blank keyword would ask for a search without a name, so the load is switched off until there
  // is one. The render below tests the same condition, and the two must stay in step: otherwise
  // the load face would be shown for a search that is not running.
  const load = useLoad(() => searchPlayers(id, keyword), [id, keyword], { enabled: keyword !== '' });

  return (
    <Screen
      scroll
      header={
        <TopBar title="查场地和签表">
          <SearchRow>
            <SearchBox {...search} autoFocus placeholder="输入选手姓名" />
          </SearchRow>
        </TopBar>
      }
    >
      {keyword ? (
        <LoadFace
          load={load}
          loadingText="查询中"
          empty={{ icon: 'person-outline', title: '没有找到该选手', text: '确认姓名是否与报名时一致' }}
        >
          {(players) => players.map((player) => <PlayerBlock key={player.playerId} player={player} />)}
        </LoadFace>
      ) : (
        <Empty icon="person-outline" title="输入姓名开始查询" text="可查本场赛事任一选手的场地、场次与对阵" />
      )}
    </Screen>
  );
}

/**
 * Shows one player with their tags and matches. The player's id is passed to the match cards so
 * that this player can be picked out among the names of a match.
 */
function PlayerBlock({ player }: { player: TournamentPlayer }) {
  const { playerId, name, seed, drawNo, groupTag, rank, matches } = player;
  // A number of zero stands for "none" here and gives a blank, which the filter drops along with a
  // blank group. With drawNo 5, groupTag '' and rank 0 the result is the single tag 5号签位; with all
  // three missing the array is empty and the row of tags is left out.
  const tags = [drawNo > 0 ? `${drawNo}号签位` : '', groupTag, rank > 0 ? `最终第${rank}名` : ''].filter(
    Boolean,
  );
  // The seed is compared with zero instead of being tested by itself, since a bare 0 would be
  // rendered. The place line appears once a court is set; slice(5) drops the first five characters
  // of the date, so one written as 2030-04-09 reads 04-09. A player without matches still gets a
  // block, ending in a short note.
  return (
    <Card padded role="group" aria-label={name} style={styles.block}>
      <Text style={textStyles.heading}>
        {name}
        {seed > 0 && <Text style={styles.seed}>{` [${seed}]`}</Text>}
      </Text>
      <Text numberOfLines={1} style={textStyles.detailMuted}>
        {joined([player.eventName, player.affiliation])}
      </Text>
      {tags.length > 0 && (
        <PillWrap>
          {tags.map((tag) => (
            <Tag key={tag} text={tag} />
          ))}
        </PillWrap>
      )}
      <CardList gap={6}>
        {matches.map((match) => (
          <View key={match.matchId} style={styles.match}>
            {!!match.courtNo && (
              <IconLine
                icon="location-outline"
                text={joined([match.matchDate.slice(5), match.courtNo])}
                textStyle={textStyles.label}
              />
            )}
            <MatchCard match={match} metaMode="order" highlightPlayerId={playerId} />
          </View>
        ))}
      </CardList>
      {matches.length === 0 && <Text style={textStyles.detailFaint}>暂无已排场次</Text>}
    </Card>
  );
}

const styles = StyleSheet.create({
  block: { gap: 6 },
  seed: { ...textStyles.label, color: colors.amber },
  match: { gap: 6, marginTop: spacing.sm },
});
