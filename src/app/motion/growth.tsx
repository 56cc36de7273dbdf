/*
 * Shows how one person's scores have developed: totals, trend, dimensions, a card for each shot
 * and a share block. The chosen profile id drives the load, and the stats that come back decide
 * between Progress and NoProgress. The same answer also supplies the list for the picker, which
 * appears once there are at least two profiles to choose between. Picking a person changes the id
 * and so starts the next load.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { withMotionLogin } from '@/components/motion/MotionLogin';
import { ProfilePicker } from '@/components/motion/ProfilePicker';
import { prose } from '@/components/motion/Remark';
import { ScoreBar, TrendColumns } from '@/components/motion/scores';
import { ShareActions } from '@/components/motion/ShareActions';
import {
  AppHeader,
  Block,
  Button,
  Card,
  colors,
  Icon,
  LoadFace,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { buildMotionProgressPoster, getMotionStats } from '@/lib/motion/api';
import { changeLook } from '@/lib/motion/labels';
import type { MotionProfile, MotionStats, ShotProgress } from '@/lib/motion/types';
import { useScreenParams } from '@/lib/navigation/pane';
import { shareMotionProgress } from '@/lib/share/shares';

const TITLE = '成长档案';

function MotionGrowthScreenContent() {
  const { profile_id: routeId = '' } = useScreenParams();

  // The route gives just the starting choice. useState ignores its argument after the first
  // render, so a later change of the parameter does not move the selection.
  const [chosenId, setChosenId] = useState(routeId);
  // Kept apart from the figures, so that the chips stay while another person's are fetched.
  const [profiles, setProfiles] = useState<MotionProfile[]>([]);
  // An empty id is turned into undefined, so the request names no profile and the answer says
  // whose figures they are.
  const load = useLoad(() => getMotionStats(chosenId || undefined), [chosenId], {
    onLoaded: (stats) => setProfiles(stats.profiles),
  });
  // The profile named in the answer comes before the requested one. If the page opens without an
  // id and the stats belong to "p1", the picker marks "p1"; until then the value is the empty
  // string.
  const profileId = load.data?.profile?.id ?? chosenId;

  return (
    <Screen scroll header={<AppHeader title={TITLE} back />}>
      {profiles.length > 1 && <ProfilePicker profiles={profiles} value={profileId} onChange={setChosenId} />}
      <LoadFace load={load}>
        {(stats) =>
          stats.count > 0 ? (
            <Progress stats={stats} />
          ) : (
            <NoProgress name={stats.profile?.name} profileId={profileId} />
          )
        }
      </LoadFace>
    </Screen>
  );
}

const MotionGrowthScreen = withMotionLogin(TITLE, MotionGrowthScreenContent);
export default MotionGrowthScreen;

/**
 * Shown when the count is 0. The button passes the profile id on, so the upload page can start
 * with the same person. Without a name the sentence speaks of the profile in general terms.
 */
function NoProgress({ name, profileId }: { name?: string; profileId: string }) {
  return (
    <Card style={styles.empty}>
      <Icon name="trending-up" size={36} color={colors.inkTertiary} />
      <Text style={[prose.detail, styles.centred]}>
        {name ? `「${name}」` : '这个档案'}还没有完成过分析。 上传一段挥拍视频，之后每一次的变化都会记在这里。
      </Text>
      <Button
        title="去分析一段视频"
        onPress={() => router.push({ pathname: '/motion/new', params: { profile_id: profileId } })}
      />
    </Card>
  );
}

/**
 * Expects stats with a count above 0. The trend chart and the share block need at least two trend
 * entries, since one score shows no change; sharing needs a profile as well, because its id and
 * name go into the request. The first score to share is taken from the start of the trend, the
 * last one from stats.last.
 */
function Progress({ stats }: { stats: MotionStats }) {
  const { profile, count, last, trend, weakest } = stats;
  // One call turns the difference into both wording and colour, so the two cannot disagree.
  const change = changeLook(stats.delta);

  return (
    <>
      <Card padded style={styles.stats}>
        <Stat label="分析次数" value={count} />
        <Stat label="平均分" value={stats.average} />
        <Stat label="最近一次" value={last} />
        <Stat label="较上次" value={change.text} color={change.color} />
      </Card>
      {trend.length > 1 && (
        <Block title="综合分趋势">
          <TrendColumns trend={trend} height={90} />
          <Text style={prose.hint}>本月已分析 {stats.monthCount} 次</Text>
        </Block>
      )}
      <Block title="六项相对上一次">
        {stats.dimensions.map(({ key, ...dimension }) => (
          <ScoreBar key={key} {...dimension} />
        ))}
        {weakest && (
          <Text style={prose.hint}>
            最薄弱：{weakest.label}（{weakest.score} 分）
          </Text>
        )}
      </Block>
      <Text role="heading" style={styles.heading}>
        各动作进步
      </Text>
      {stats.shots.map((shot) => (
        <ShotCard key={shot.shotType} shot={shot} />
      ))}
      {trend.length > 1 && profile && (
        <Block title="分享这段变化">
          <Text style={prose.detail}>
            分享的是最近 {count} 次的对比（每项涨了多少），不是某一次的成绩。 想分享单独一次，去那次的报告页。
          </Text>
          <ShareActions
            shareTitle="分享变化"
            onShare={() =>
              shareMotionProgress({
                profileId: profile.id,
                profileName: profile.name,
                first: trend[0]?.overall ?? 0,
                last,
                count,
              })
            }
            buildPoster={() => buildMotionProgressPoster(profile.id)}
          />
        </Block>
      )}
    </>
  );
}

/**
 * The outer View is a single accessible element with label and value joined. A count of 12 is read
 * as "分析次数 12", not as two separate texts in the visual order, where the number comes first.
 */
function Stat({
  label,
  value,
  color = colors.ink,
}: {
  label: string;
  value: number | string;
  color?: string;
}) {
  return (
    <View accessible aria-label={`${label} ${value}`} style={styles.stat}>
      <Text style={[styles.value, { color }]}>{value}</Text>
      <Text style={textStyles.captionFaint}>{label}</Text>
    </View>
  );
}

/**
 * The header shows the change for this one shot through the same changeLook as the totals above,
 * so a rise or fall looks alike in both places. The body sets first, best and latest score side by
 * side over the shot's own trend.
 */
function ShotCard({ shot }: { shot: ShotProgress }) {
  const { icon, text, color } = changeLook(shot.delta);
  return (
    <Block
      title={shot.shotLabel}
      aside={
        <>
          <Icon name={icon} size={16} color={color} />
          <Text style={[textStyles.labelBold, { color }]}>{text}</Text>
        </>
      }
    >
      <Text style={prose.detail}>
        共 {shot.count} 次 · 首次 {shot.first} · 最好 {shot.best} · 最近 {shot.last}
      </Text>
      <TrendColumns banded trend={shot.trend} height={70} />
    </Block>
  );
}

/**
 * The four figures share the row equally, because stat has flex 1 inside the row direction of
 * stats.
 */
const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: spacing.lg, padding: spacing.xxxl },
  centred: { textAlign: 'center' },
  stats: { flexDirection: 'row' },
  stat: { flex: 1, alignItems: 'center', gap: spacing.xs },
  // The line height is fixed, or a value in words would be higher than the digits beside it.
  value: { ...textStyles.figure, lineHeight: 28 },
  heading: { ...textStyles.heading, marginTop: spacing.sm },
});
