/*
 * Shows the member's own level above a leaderboard that can be switched between several kinds. The
 * two parts load separately, so one can fail or wait without holding up the other. The selected
 * tab decides the request, the hint under the tabs and the wording of the rows. The button on the
 * level card leads to the level page, and an announced assessment reloads the board.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { LevelCard } from '@/components/rank/LevelCard';
import {
  AppHeader,
  Card,
  Chip,
  ChipRow,
  colors,
  LoadFace,
  RetryLine,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { getLevelBoard } from '@/lib/rank/levelApi';
import {
  assessLabel,
  boardLine,
  LEVEL_BOARD_TABS,
  LEVEL_STAGE_TEXT,
  levelAssessed,
  NO_LEVEL,
  recordLine,
} from '@/lib/rank/levels';
import type { LevelBoardKind, LevelBoardRow } from '@/lib/rank/types';
import { useMyLevel } from '@/lib/rank/useMyLevel';
import { useAuthStore } from '@/lib/session/authStore';

export default function TournamentBoardScreen() {
  // Undefined while nobody is signed in; the board loads in that case too.
  const memberId = useAuthStore((state) => state.user?.userId);
  // Holds the tab object itself, not its key. The chips compare by identity, which works because
  // the state is set from the same array they are drawn from; a copied tab would leave no chip
  // selected.
  const [board, setBoard] = useState<(typeof LEVEL_BOARD_TABS)[number]>(LEVEL_BOARD_TABS[0]);
  // The member is a dependency although the request doesn't name them: rows carry isMe, so the
  // answer differs between accounts and has to be fetched again after a sign-in or sign-out.
  const rows = useLoad(() => getLevelBoard(board.key), [board, memberId], { reloadOn: levelAssessed });

  return (
    <Screen scroll header={<AppHeader title="排行榜" back />}>
      <MyLevel />
      <ChipRow>
        {LEVEL_BOARD_TABS.map((tab) => (
          <Chip
            key={tab.key}
            label={tab.label}
            tone="dark"
            selected={tab === board}
            onPress={() => setBoard(tab)}
          />
        ))}
      </ChipRow>
      <Text style={textStyles.captionFaint}>{board.hint}</Text>
      <LoadFace
        load={rows}
        empty={{ icon: 'podium-outline', title: '暂无排名数据，完成定级并打过比赛后自动上榜' }}
      >
        {(ranked) => (
          <View role="list" style={styles.rows}>
            {ranked.map((row) => (
              <BoardRow key={row.memberId} kind={board.key} row={row} />
            ))}
          </View>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * Shows the member's level, or a card with a spinner or a retry line in its place. The waiting
 * card has a fixed height, so swapping the spinner for the retry line doesn't shift the board
 * below.
 */
function MyLevel() {
  const { data, loading, error, reload } = useMyLevel();
  if (loading || error) {
    return (
      <Card style={styles.waiting}>
        {loading ? (
          <ActivityIndicator aria-label="加载中" color={colors.primary} />
        ) : (
          <RetryLine error={error} onRetry={reload} />
        )}
      </Card>
    );
  }
  const stats = data ?? NO_LEVEL;
  return (
    <LevelCard
      level={stats.level}
      line={recordLine(LEVEL_STAGE_TEXT[stats.levelStage], stats)}
      action={{ label: assessLabel(stats), onPress: () => router.push('/tournament/level') }}
    />
  );
}

/**
 * Draws one ranked member. The board's kind is passed along with the row because the same row is
 * worded differently on different boards. The member's own row gets a suffix and a coloured
 * border, and ranks 1 to 3 a coloured number.
 */
function BoardRow({ kind, row }: { kind: LevelBoardKind; row: LevelBoardRow }) {
  return (
    <Card flat role="listitem" style={[styles.row, row.isMe && styles.mine]}>
      <Text style={[styles.rank, row.rank <= 3 && styles.leading]}>{row.rank}</Text>
      <View style={styles.lines}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {row.isMe ? `${row.name} · 我` : row.name}
        </Text>
        <Text style={textStyles.captionMuted}>{boardLine(kind, row)}</Text>
      </View>
    </Card>
  );
}

/**
 * Rows carry a transparent border from the start, so marking one's own row changes a colour and
 * not the size. The rank column has a minimum width and equal-width digits, which keeps the names
 * aligned as ranks go from 9 to 10.
 */
const styles = StyleSheet.create({
  waiting: { height: 96, justifyContent: 'center' },
  rows: { gap: spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  mine: { borderColor: colors.primary },
  rank: {
    ...textStyles.heading,
    minWidth: 32,
    color: colors.inkTertiary,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  leading: { color: colors.primary },
  lines: { flex: 1, gap: 2 },
});
