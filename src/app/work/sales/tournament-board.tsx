/*
 * Shows a leaderboard of tournament players, with a row of chips to choose the board. The chosen
 * option carries what differs between boards: the key for the request, whether it is monthly, the
 * label and the hint. Another chip changes the query's arguments and with them the rows.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, Chip, ChipRow, colors, LoadFace, spacing, textStyles } from '@/components/ui';
import { Hint, useToday, WorkScreen, ymd } from '@/components/work/kit';
import * as businessApi from '@/lib/work/facades/businessApi';
import { BOARD_KIND_OPTIONS } from '@/lib/work/tournaments/labels';
import { boardLine } from '@/lib/work/tournaments/texts';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/**
 * Compared with an index that starts at 0, so indexes 0 to 2, shown as ranks 1 to 3, get the
 * highlight.
 */
const PODIUM = 3;

export default function TournamentBoardScreen() {
  // Holds the option object itself rather than its key, which is why a chip can test for selection
  // with plain identity.
  const [board, setBoard] = useState<(typeof BOARD_KIND_OPTIONS)[number]>(BOARD_KIND_OPTIONS[0]);
  // Keeps the first 7 characters of the day text: four for the year, the dash and two for the
  // month.
  const month = ymd(useToday()).slice(0, 7);
  // The month is sent for monthly boards only. Others pass undefined, so their arguments stay the
  // same when a new month begins. Ranks are positions in the answer, which must therefore arrive
  // sorted.
  const rows = useWorkQuery(
    businessApi.tournamentLeaderboard,
    [board.key, board.monthly ? month : undefined],
    { cached: true },
  );

  return (
    <WorkScreen
      title="排行榜"
      subtitle={board.monthly ? `${month} 月度` : '全部选手'}
      onRefresh={rows.refresh}
      refreshing={rows.refreshing}
    >
      <ChipRow>
        {BOARD_KIND_OPTIONS.map((option) => (
          <Chip
            key={option.key}
            size="sm"
            label={option.label}
            selected={option === board}
            onPress={() => setBoard(option)}
          />
        ))}
      </ChipRow>
      <Hint>{board.hint}</Hint>
      <LoadFace
        load={rows}
        empty={{ icon: 'podium-outline', title: '暂无排名数据', text: '选手完成定级并打过比赛后自动上榜' }}
      >
        {(entries) =>
          entries.map((entry, index) => (
            <Card key={entry.memberId} padded style={styles.row}>
              <Text style={[styles.rank, index < PODIUM && styles.onPodium]}>{index + 1}</Text>
              <View style={styles.player}>
                <Text numberOfLines={1} style={textStyles.subtitle}>
                  {entry.name}
                </Text>
                <Text style={textStyles.captionMuted}>{boardLine(board.key, entry)}</Text>
              </View>
            </Card>
          ))
        }
      </LoadFace>
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  rank: {
    ...textStyles.figure,
    minWidth: 30,
    textAlign: 'center',
    color: colors.inkTertiary,
    fontVariant: ['tabular-nums'],
  },
  onPodium: { color: colors.primary },
  player: { flex: 1, gap: 2 },
});
