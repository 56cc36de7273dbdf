/*
 * Ranks members by sport activity for the month or the week and lets a signed-in member like a
 * row. One load supplies the list, while a second copy of the last board feeds the header text and
 * the reader's own row pinned at the bottom. Likes are shown at once by patching the loaded list,
 * and the request follows.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { SportRankRow } from '@/components/rank/SportRankRow';
import {
  AppHeader,
  BottomBar,
  Card,
  colors,
  LoadFace,
  Screen,
  shadow,
  spacing,
  TabRow,
  textStyles,
} from '@/components/ui';
import { flippedLike } from '@/lib/community/likes';
import { useLoad } from '@/lib/load/useLoad';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { withLike } from '@/lib/rank/sportRank';
import { getSportRank, toggleSportRankLike } from '@/lib/rank/sportRankApi';
import type { SportRankBoard, SportRankItem, SportRankPeriod } from '@/lib/rank/types';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

const PERIODS = [
  { value: 'month', label: '本月' },
  { value: 'week', label: '本周' },
] as const;

/**
 * Shown below the list, never computed with: the order and the scores come from the server. By
 * this text, two booked lessons and one match make 2 + 2 + 6 = 10 points.
 */
const SCORING =
  '计分方式：约课 / 订场各 2 分，参加球局 3 分，参加比赛 6 分。只统计已完成支付、 或已确认参加的记录。';

export default function SportRankScreen() {
  const [periodType, setPeriodType] = useState<SportRankPeriod>('month');
  const userId = useAuthStore((state) => state.user?.userId);
  // The header and the pinned row show the last board while the next one loads.
  const [held, setHeld] = useState<SportRankBoard>();
  // The user id is a dependency though it isn't passed on, because the board holds answers that
  // differ by reader, such as their own row and what they have liked.
  const load = useLoad(() => getSportRank(periodType), [periodType, userId], {
    onLoaded: setHeld,
    // After a failure the held board must go, or the period and rank of the previous tab would
    // stand around an error for this one.
    onFailed: () => setHeld(undefined),
  });
  const flip = useOptimistic();

  // Builds the states before and after the like and leaves showing and sending them to the
  // optimistic helper. It does nothing when no board is loaded or the reader isn't signed in.
  function like({ memberId, likedByMe, likeCount }: SportRankItem) {
    const board = load.data;
    if (!board || !requireAuth()) return;
    const from = { liked: likedByMe, likeCount };
    // The id names the member within the period, so likes of the same member on the month and week
    // boards are kept apart.
    void flip({
      id: `${board.period}:${memberId}`,
      from,
      to: flippedLike(from),
      // Patches whatever list is current when it is called, not the board captured above, which a
      // reload may have replaced by then.
      show: (shown) => load.setData((current) => current && withLike(current, memberId, shown)),
      // Period and type come from the board the row belongs to and not from the selected tab,
      // which may have changed since.
      request: () => toggleSportRankLike(memberId, board.period, board.periodType),
    });
  }

  const header = (
    <View style={styles.header}>
      <AppHeader back borderless title="运动排行榜" subtitle={held?.periodText || '按运动场次计分'} />
      <TabRow options={PERIODS} value={periodType} onChange={setPeriodType} />
    </View>
  );
  // A reader without a row of their own on the board gets no footer at all. The pinned row is
  // given no like handler, unlike the rows in the list.
  const pinned = held?.me && (
    <View role="region" aria-label="我的排名" style={shadow.float}>
      <BottomBar style={styles.pinned}>
        <SportRankRow row={held.me} compact />
      </BottomBar>
    </View>
  );

  // The divider is a top border left out at index 0, so three rows have two lines between them and
  // none at the card's edge.
  return (
    <Screen scroll scrollProps={{ showsVerticalScrollIndicator: false }} header={header} footer={pinned}>
      <LoadFace
        load={load}
        loadingText="正在统计运动量"
        isEmpty={({ items }) => items.length === 0}
        empty={{
          icon: 'trophy-outline',
          title: '这个周期还没有人上榜',
          text: '约节课、订个场或者参加球局，都会计入运动量',
        }}
      >
        {({ items }) => (
          <>
            <Card role="list" style={styles.card}>
              {items.map((row, index) => (
                <View key={row.memberId} role="listitem" style={index > 0 && styles.divided}>
                  <SportRankRow row={row} onLike={like} />
                </View>
              ))}
            </Card>
            <Text style={styles.note}>{SCORING}</Text>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

const styles = StyleSheet.create({
  header: { backgroundColor: colors.surface },
  card: { paddingHorizontal: spacing.md },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  // In line with the rows above: the page's padding and the card's.
  pinned: { paddingVertical: 0, paddingHorizontal: spacing.lg + spacing.md },
  note: { ...textStyles.captionFaint, lineHeight: 18, textAlign: 'center' },
});
