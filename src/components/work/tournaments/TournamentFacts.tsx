/*
 * Shows the facts of one tournament on a card, the main ones at once and the rest behind a toggle.
 * The texts come from the shared text helpers, and facts that a tournament may lack, such as the
 * grouping time or the co-organizer, get no row when empty. Pair puts two short facts side by
 * side.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { KV, Pill } from '@/components/work/kit';
import { useOpenedAt } from '@/lib/load/useNow';
import { tournamentPill } from '@/lib/work/tournaments/labels';
import {
  categoryText,
  drawText,
  feeText,
  levelsText,
  timeText,
  whenText,
} from '@/lib/work/tournaments/texts';
import type { WorkTournament } from '@/lib/work/tournaments/types';

import { tournamentStyles } from './tournamentStyles';

/**
 * The folded toggle names the facts that it hides, so its text has to change together with the
 * expanded block. The co-organizer is not named there, as it may be absent.
 */
export function TournamentFacts({ t }: { t: WorkTournament }) {
  // Held only here, so a newly mounted card starts folded.
  const [expanded, setExpanded] = useState(false);
  const now = useOpenedAt();
  // Placed in one of two spots: beside the draw size when there is one, or on a full line of its
  // own when drawSize is null or 0.
  const court = <KV k="场地" v={t.courtNo} />;
  return (
    <Card padded>
      <View style={styles.head}>
        <Text style={styles.name}>{t.name}</Text>
        <Pill {...tournamentPill(t, now)} />
      </View>
      <KV k="比赛时间" v={whenText(t, t.endTime)} />
      <Pair
        left={<KV k="项目" v={t.isTeam ? '团队赛' : categoryText(t.category)} />}
        right={<KV k="级别" v={levelsText(t.levelMin, t.levelMax)} />}
      />
      {t.drawSize ? <Pair left={<KV k="签位" v={drawText(t.drawSize)} />} right={court} /> : court}
      <KV strong k="报名费" v={feeText(t.entryFee)} />
      <KV k="报名截止" v={timeText(t.signupTo)} />
      {!!t.groupedAt && <KV k="分组时间" v={timeText(t.groupedAt)} />}
      {expanded && (
        <>
          <KV k="报名开始" v={timeText(t.signupFrom)} />
          <KV k="主办" v={t.organizerName} />
          {!!t.coOrganizerName && <KV k="协办" v={t.coOrganizerName} />}
          <KV k="联系电话" v={t.contactPhone} />
          <KV k="地址" v={t.address} />
        </>
      )}
      <Pressable
        role="button"
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={styles.toggle}
      >
        <Text style={styles.toggleText}>{expanded ? '收起' : '更多（报名开始、主办、联系电话、地址）'}</Text>
        <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={14} color={colors.primary} />
      </Pressable>
    </Card>
  );
}

/**
 * Both halves grow from the same base with minWidth 0, so a long text cannot push its neighbour
 * aside and the columns of successive pairs line up.
 */
function Pair({ left, right }: { left: ReactNode; right: ReactNode }) {
  return (
    <View style={styles.pair}>
      <View style={tournamentStyles.grow}>{left}</View>
      <View style={tournamentStyles.grow}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { ...tournamentStyles.line, marginBottom: spacing.sm },
  name: { ...textStyles.heading, flex: 1 },
  pair: { flexDirection: 'row', gap: spacing.xxl },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingTop: spacing.sm,
  },
  toggleText: { ...textStyles.caption, color: colors.primary },
});
