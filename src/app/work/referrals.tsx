/*
 * Gives a staff member a referral code to share, as a general link, a link for one open job or a
 * poster, and shows what came of it. Three separate reads supply the code with its referral rows,
 * the open jobs and the statistics, so each section can appear or fail without the others.
 * Creating a code depends on the first read being repeated, which then swaps the create button for
 * the share button. A completed share and a closed poster sheet both lead to a fresh read of the
 * statistics.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, textStyles } from '@/components/ui';
import { JobBlock, OtherLinks, ReferralProgress } from '@/components/work/hr/referrals/boardBlocks';
import { ReferralPosterSheet } from '@/components/work/hr/referrals/ReferralPosterSheet';
import {
  blockStyles,
  HrEmpty,
  HrFeedback,
  HrMetrics,
  HrPanel,
  useWorkflowAction,
  WorkScreen,
} from '@/components/work/kit';
import { referralApi } from '@/lib/work/hr/referrals/referralApi';
import { shareReferralLink } from '@/lib/work/hr/referrals/sharing';
import { jobStatsLine, otherJobStats, referralMetrics, rewardSummary } from '@/lib/work/hr/referrals/texts';
import type { ReferralJob } from '@/lib/work/hr/referrals/types';
import { usePoster } from '@/lib/work/hr/referrals/usePoster';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function ReferralsScreen() {
  // While access is missing the staff part reads 'undefined', so its arrival changes the key and
  // remounts the board, as does a change of business or staff member.
  const whose = useWorkStore((s) => `${s.businessId}:${s.access?.staffId}`);
  return <Board key={whose} />;
}

function Board() {
  const mine = useWorkQuery(referralApi.mine, [], { cached: true });
  const openJobs = useWorkQuery(referralApi.jobs, [], { cached: true });
  const stats = useWorkQuery(referralApi.stats, [], { cached: true });
  // Null covers both "not read yet" and "no code made". JobBlock needs the difference, so hasCode
  // is null until mine.data exists and only then true or false.
  const code = mine.data?.code ?? null;
  // Undefined until the read succeeds, while an empty array means that no job is open. The failure
  // text and the empty notice rely on that distinction.
  const jobs = openJobs.data?.jobs;
  const poster = usePoster(code);
  // The code on screen comes solely from mine.data, so mine has to be read again before a newly
  // made one can show.
  const creating = useWorkflowAction([], mine.reload, { fallback: '生成失败' });
  // The reload is empty here because share refreshes the statistics itself, and only when
  // something was really shared.
  const sharing = useWorkflowAction([], () => {}, { fallback: '分享失败' });

  // Without a job this shares the general link, and the tracking call then carries no job id.
  const share = (job?: ReferralJob) =>
    sharing.run(async () => {
      if (code && (await shareReferralLink(code, job))) {
        // Not awaited, so the share button does not stay busy for the sake of counting. The reload
        // is chained after the tracking call so that the new figures can include this share.
        void referralApi.trackShare('link', job?.id).then(stats.reload);
      }
    });

  // The sheet has no callback that tells whether the poster was shared, so the statistics are read
  // again on every close.
  function closePoster() {
    poster.close();
    void stats.reload();
  }

  const refresh = () => [mine, openJobs, stats].forEach((read) => read.refresh());

  // The feedback line shows the error of the action whose button is on display, sharing with a
  // code and creating without one, and otherwise that of the first read. jobStatsLine also learns
  // whether statistics were loaded at all, since a job missing from them differs from figures not
  // yet known.
  return (
    <WorkScreen title="我的内推" onRefresh={refresh} refreshing={mine.refreshing}>
      <View style={[blockStyles.card, styles.tinted]}>
        {code ? (
          <>
            <View style={blockStyles.row}>
              <Text style={blockStyles.body}>我的专属推荐码</Text>
              <Text selectable style={styles.code}>
                {code}
              </Text>
            </View>
            <Button title="分享职位申请链接" onPress={() => share()} />
          </>
        ) : (
          <Button
            title="生成我的推荐码"
            loading={creating.busy}
            disabled={mine.loading || !!mine.error}
            onPress={() => creating.run(referralApi.createCode)}
          />
        )}
      </View>
      <HrFeedback loading={mine.loading} error={(code ? sharing : creating).error || mine.error} />
      {(mine.data || stats.data) && (
        <HrPanel>
          {mine.data && <HrMetrics items={referralMetrics(mine.data.rows, stats.data?.totals)} />}
          {stats.data && <Text style={blockStyles.muted}>{rewardSummary(stats.data.totals)}</Text>}
        </HrPanel>
      )}
      <HrPanel title="开放岗位">
        {jobs?.map((job) => (
          <JobBlock
            key={job.id}
            job={job}
            statsLine={jobStatsLine(
              stats.data?.jobs.find(({ hiringRequestId }) => hiringRequestId === job.id),
              !!stats.data,
            )}
            hasCode={mine.data ? code !== null : null}
            onLink={() => share(job)}
            onPoster={() => poster.open(job)}
          />
        ))}
        {openJobs.loading && <Text style={blockStyles.muted}>正在加载开放岗位…</Text>}
        {!jobs && !!openJobs.error && (
          <Text style={blockStyles.muted}>
            岗位列表暂时加载不出来，下拉刷新再试。可以先用上面的通用链接分享。
          </Text>
        )}
        {jobs?.length === 0 && (
          <HrEmpty title="目前没有开放内推的岗位" detail="人事开放岗位后会显示在这里。" />
        )}
      </HrPanel>
      <OtherLinks rows={otherJobStats(stats.data?.jobs ?? [], jobs)} />
      {mine.data && <ReferralProgress rows={mine.data.rows} />}
      <Text style={blockStyles.muted}>
        {stats.data && '浏览数来自公开的申请页面，同一个人半小时内重复打开只算一次，仅供参考。'}
        入职后的奖励金额及发放条件，由人事按公司政策核定。
      </Text>
      <ReferralPosterSheet state={poster.state} onClose={closePoster} onRetry={poster.open} />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  tinted: { backgroundColor: colors.primarySoft },
  code: { ...textStyles.figure, letterSpacing: 2, color: colors.primary },
});
