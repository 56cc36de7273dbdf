/*
 * Draws a collapsible report of referral results: the totals first, then a block for each staff
 * member and each job. Everything comes ready in `stats`, and nothing is loaded or kept here.
 */
import { Text, View } from 'react-native';

import { blockStyles, HrDisclosure, HrMetrics } from '@/components/work/kit';
import { funnelLine, funnelRewardLine, jobStatsTitle, referralMetrics } from '@/lib/work/hr/referrals/texts';
import type { ReferralFunnel, TeamStats } from '@/lib/work/hr/referrals/types';

/**
 * An empty staff list swaps its heading for a message, while an empty job list just drops the
 * heading. A job row without a request id gets the key 0, which stays unique only while there is
 * one such row.
 */
export function TeamStatsCard({ stats: { totals, staff, jobs } }: { stats: TeamStats }) {
  return (
    <HrDisclosure title="内推效果统计">
      <HrMetrics items={referralMetrics([], totals)} />
      <Text style={blockStyles.body}>{funnelRewardLine(totals)}</Text>
      {staff.length === 0 ? (
        <Text style={blockStyles.muted}>还没有员工分享或推荐记录。</Text>
      ) : (
        <Text style={blockStyles.title}>按员工</Text>
      )}
      {staff.map((row) => (
        <Funnel key={row.staffId} title={row.left ? `${row.name}（已离职）` : row.name} funnel={row} />
      ))}
      {jobs.length > 0 && <Text style={blockStyles.title}>按岗位</Text>}
      {jobs.map((row) => (
        <Funnel key={row.hiringRequestId ?? 0} title={jobStatsTitle(row)} funnel={row} />
      ))}
      <Text style={blockStyles.muted}>
        浏览数来自公开的申请页面，同一个人半小时内重复打开只算一次，仅供参考；奖励以入职后核定为准。
      </Text>
    </HrDisclosure>
  );
}

/**
 * Staff and job rows are passed in whole, as both carry the funnel's fields.
 */
function Funnel({ title, funnel }: { title: string; funnel: ReferralFunnel }) {
  return (
    <View style={blockStyles.inset}>
      <Text style={blockStyles.title}>{title}</Text>
      <Text style={blockStyles.body}>{funnelLine(funnel)}</Text>
      <Text style={blockStyles.muted}>{funnelRewardLine(funnel)}</Text>
    </View>
  );
}
