/*
 * Builds the home page of motion analysis: an entry card to start an upload, then the chosen
 * person's figures, latest report, growth and history. The route or a tap decides the profile id,
 * which drives one combined load of stats and list. The cards below are drawn from that result,
 * each under its own condition, and most lead on to another page with the id. Visitors without a
 * login see a login card in place of the data, but still get the entry card.
 */
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { FeatureCard } from '@/components/motion/FeatureCard';
import { HistoryRow } from '@/components/motion/HistoryRow';
import { MotionLoginCard } from '@/components/motion/MotionLogin';
import { ProfilePicker } from '@/components/motion/ProfilePicker';
import { prose } from '@/components/motion/Remark';
import { RetryCard } from '@/components/motion/RetryCard';
import { ScoreBar, ScoreHero, TrendColumns } from '@/components/motion/scores';
import {
  AppHeader,
  Block,
  Card,
  colors,
  Icon,
  IconButton,
  Loading,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { joined } from '@/lib/format/text';
import { useLoad } from '@/lib/load/useLoad';
import { getMotionList, getMotionOptions, getMotionStats } from '@/lib/motion/api';
import { motionProfileAdded } from '@/lib/motion/changes';
import { changeLook } from '@/lib/motion/labels';
import { isDone, isPending, sportsLine } from '@/lib/motion/rules';
import type { MotionAnalysis, MotionStats } from '@/lib/motion/types';
import { useMotionLogin } from '@/lib/motion/useMotionLogin';
import { useMotionRefresh } from '@/lib/motion/useMotionRefresh';
import { useScreenParams } from '@/lib/navigation/pane';
import { requireAuth } from '@/lib/session/authStore';

/**
 * stats is null until a real load has answered; the list is then empty too.
 */
interface Overview {
  stats: MotionStats | null;
  list: MotionAnalysis[];
}

/**
 * One constant stands for both "not loaded yet" and "logged out", so the render code can read
 * stats and list without checking data first.
 */
const NOTHING: Overview = { stats: null, list: [] };

/**
 * The two requests run side by side and succeed or fail together. If one rejects, the whole load
 * rejects, so stats never arrive here without their list.
 */
async function loadOverview(profileId?: string): Promise<Overview> {
  const [stats, list] = await Promise.all([getMotionStats(profileId), getMotionList(1, profileId)]);
  return { stats, list };
}

const hasPending = ({ list }: Overview) => list.some(isPending);
const openProfiles = () => router.push('/motion/profiles');

export default function MotionHomeScreen() {
  const { profile_id: routeId = '' } = useScreenParams();
  // A choice is stored with the route id it was made under. With route "a" and a tap on "b", the
  // page shows "b". If the route then changes to "c", the stored "a" no longer matches and "c"
  // applies in that same render, with no effect needed to reset the state.
  const [choice, setChoice] = useState({ routeId, id: routeId });
  const chosenId = choice.routeId === routeId ? choice.id : routeId;
  // A newly added profile becomes the choice. The listener closes over routeId, so it has to be
  // set up again when that changes; otherwise the choice would be filed under the old route and
  // ignored.
  useEffect(() => motionProfileAdded.listen((id) => setChoice({ routeId, id })), [routeId]);

  const { hydrated, loggedIn, needLogin } = useMotionLogin();
  const options = useLoad(() => getMotionOptions(), [], { enabled: loggedIn });
  // Logged out, the loader resolves to NOTHING without a request. loggedIn is among the
  // dependencies, so logging in leads to the real load.
  const { data, loading, error, reload } = useMotionRefresh(
    async () => (loggedIn ? loadOverview(chosenId || undefined) : NOTHING),
    [loggedIn, chosenId],
    hasPending,
  );
  const { stats, list } = data ?? NOTHING;
  // The figures name their person. That is not the chosen one if the chosen one has been deleted.
  const selectedId = stats?.profile?.id ?? chosenId;
  // The first finished entry in list order. Entries still in progress are passed over here but do
  // appear in the history rows.
  const latest = list.find(isDone);
  // Before the session is hydrated an empty list proves nothing. Without that half of the test,
  // the "no records" card could show for a user who has some.
  const waiting = loading || !hydrated;

  // The entry card is visible without a login, so the check happens on the tap. The page opens
  // only if requireAuth agrees.
  function start() {
    if (requireAuth()) router.push({ pathname: '/motion/new', params: { profile_id: selectedId } });
  }

  const people = <IconButton icon="people-outline" label="分析档案" onPress={openProfiles} />;
  // Counts are turned into booleans with !! because a bare 0 in JSX would be rendered as text,
  // which React Native rejects outside a Text. An error is shown next to the data rather than
  // instead of it, so figures that are still held stay readable above the retry card.
  return (
    <Screen scroll header={<AppHeader title="动作分析" back right={people} />}>
      <FeatureCard sports={sportsLine(options.data)} onStart={start} />
      {needLogin ? (
        <MotionLoginCard />
      ) : (
        <>
          <Heading title="我的数据" />
          <ProfilePicker
            profiles={stats?.profiles ?? []}
            value={selectedId}
            onChange={(id) => setChoice({ routeId, id })}
            onAdd={openProfiles}
            onEdit={({ id }) => router.push({ pathname: '/motion/profiles', params: { edit: id } })}
          />
          {!!stats?.count && (
            <ScoreHero
              label={joined([stats.profile?.name, '综合技术评分'])}
              score={stats.last || '--'}
              line={`已分析 ${stats.count} 次 · 均分 ${stats.average} · 较上次 ${changeLook(stats.delta).text}`}
            />
          )}
          {latest && <LatestCard report={latest} weakest={stats?.weakest ?? null} />}
          {!!stats?.count && <GrowthCard stats={stats} profileId={selectedId} />}
          {!!error && <RetryCard error={error} onRetry={reload} />}
          {waiting && <Loading />}
          {!waiting && !error && list.length === 0 && <NoHistory name={stats?.profile?.name} />}
          {list.length > 0 && <Heading title="分析记录" />}
          {list.map((analysis) => (
            <HistoryRow key={analysis.id} analysis={analysis} />
          ))}
        </>
      )}
    </Screen>
  );
}

function Heading({ title }: { title: string }) {
  return (
    <Text role="heading" style={styles.heading}>
      {title}
    </Text>
  );
}

/**
 * weakest comes from the overall stats, not from this report, which is why the line speaks of the
 * current weakest item. It is left out when null.
 */
function LatestCard({ report, weakest }: { report: MotionAnalysis; weakest: MotionStats['weakest'] }) {
  return (
    <Block
      title={`最近一次 · ${report.sportLabel} ${report.shotLabel}`}
      aside={<Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
      onPress={() => router.push(`/motion/${report.id}`)}
    >
      {report.dimensions.map(({ key, label, score }) => (
        <ScoreBar key={key} label={label} score={score} />
      ))}
      {weakest && (
        <Text style={prose.hint}>
          当前最薄弱：{weakest.label}（{weakest.score} 分），去详情看训练建议
        </Text>
      )}
    </Block>
  );
}

function GrowthCard({ stats, profileId }: { stats: MotionStats; profileId: string }) {
  // Joins label and latest score for each shot: two shots with 80 and 72 give "正手 80 / 反手 72".
  // With no shots the result is an empty string.
  const shots = stats.shots.map(({ shotLabel, last }) => `${shotLabel} ${last}`).join(' / ');
  return (
    <Block
      title="成长档案"
      aside={
        <>
          <Text style={textStyles.detailFaint}>看全部</Text>
          <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
        </>
      }
      onPress={() => router.push({ pathname: '/motion/growth', params: { profile_id: profileId } })}
    >
      <TrendColumns trend={stats.trend} height={72} />
      <Text style={prose.hint}>{joined([`本月已分析 ${stats.monthCount} 次`, shots])}</Text>
    </Block>
  );
}

/**
 * Stays hidden during loading and after an error, because an empty list means "no records" only
 * once a load has succeeded.
 */
function NoHistory({ name }: { name?: string }) {
  return (
    <Card style={styles.empty}>
      <Icon name="videocam-outline" size={36} color={colors.inkTertiary} />
      <Text style={[prose.detail, styles.centred]}>
        {joined([name, '还没有分析记录， 点上面的「开始分析」传第一段视频。'], ' ')}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  heading: { ...textStyles.heading, marginTop: spacing.sm },
  empty: { alignItems: 'center', gap: spacing.sm, padding: spacing.xxxl },
  centred: { textAlign: 'center' },
});
