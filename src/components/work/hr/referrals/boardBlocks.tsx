/*
 * Presentational blocks for the referral board: a job that can be shared, the results of other
 * links, and the progress of one's own referrals. They draw only from their props and keep no
 * state. Presses on a job's buttons go back to the caller, which owns the link and the poster.
 */
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrBadge, HrEmpty, HrPanel, humanDateTime } from '@/components/work/kit';
import { CANDIDATE_STAGES, codeText } from '@/lib/work/hr/labels';
import {
  jobStatsLine,
  jobStatsTitle,
  referralRoleName,
  rewardText,
  stageTone,
} from '@/lib/work/hr/referrals/texts';
import type { MyReferral, ReferralJob, ReferralJobStats } from '@/lib/work/hr/referrals/types';

import { sheetStyles } from '../sheetStyles';

interface JobBlockProps {
  /**
   * A missing or zero `rewardAmount` gives the neutral badge instead of the green one. An empty
   * `deadline` or `duties` is replaced by fixed wording, so neither line is left blank.
   */
  job: ReferralJob;
  /**
   * An empty string leaves the line out.
   */
  statsLine: string;
  /** Null while it is not known. */
  hasCode: boolean | null;
  onLink: () => void;
  onPoster: () => void;
}

/**
 * `hasCode` has three outcomes: true shows the share buttons, false shows the hint to create a
 * code first, and null shows neither. The hint must test `=== false`, because `!hasCode` would
 * also show it while the answer is unknown.
 */
export function JobBlock({ job, statsLine, hasCode, onLink, onPoster }: JobBlockProps) {
  return (
    <View role="group" aria-label={`${job.stadiumName} · ${job.roleName}`} style={blockStyles.divider}>
      <View style={blockStyles.row}>
        <Text style={blockStyles.title}>{job.roleName}</Text>
        <HrBadge tone={job.rewardAmount ? 'green' : 'neutral'}>{rewardText(job.rewardAmount)}</HrBadge>
      </View>
      <Text style={blockStyles.muted}>{`${job.stadiumName} · 期望到岗 ${job.deadline || '面议'}`}</Text>
      <Text numberOfLines={3} style={blockStyles.body}>
        {job.duties || '具体职责由招聘人事说明'}
      </Text>
      {!!statsLine && <Text style={blockStyles.muted}>{statsLine}</Text>}
      {hasCode && (
        <View style={sheetStyles.pair}>
          <Button title="分享链接" variant="soft" size="sm" onPress={onLink} />
          <Button title="生成海报" variant="outline" size="sm" onPress={onPoster} />
        </View>
      )}
      {hasCode === false && (
        <Text style={blockStyles.muted}>先在上面生成我的推荐码，就可以分享这个岗位。</Text>
      )}
    </View>
  );
}

/**
 * Returns nothing for an empty list, so the panel's heading never stands alone. The key 0 serves a
 * row without a request id and is unique only while there is one.
 */
export function OtherLinks({ rows }: { rows: readonly ReferralJobStats[] }) {
  if (rows.length === 0) return null;
  return (
    <HrPanel title="其他推荐效果" subtitle="通用链接，以及已经停止内推的岗位">
      {rows.map((row) => (
        <View key={row.hiringRequestId ?? 0} style={blockStyles.divider}>
          <Text style={blockStyles.body}>{jobStatsTitle(row)}</Text>
          <Text style={blockStyles.muted}>{jobStatsLine(row, true)}</Text>
        </View>
      ))}
    </HrPanel>
  );
}

/**
 * Unlike `OtherLinks`, this keeps its panel when empty and explains how a first record comes
 * about. The request line is left out when the id is missing or 0.
 */
export function ReferralProgress({ rows }: { rows: readonly MyReferral[] }) {
  return (
    <HrPanel title="推荐进度" subtitle="仅展示本人推荐，候选人姓名已脱敏">
      {rows.map((row) => (
        <View key={row.id} role="group" aria-label={row.name} style={blockStyles.divider}>
          <View style={blockStyles.row}>
            <Text style={blockStyles.title}>{row.name}</Text>
            <Text style={[blockStyles.muted, sheetStyles.fill]}>{referralRoleName(row.position)}</Text>
            <HrBadge tone={stageTone(row.stage)}>{codeText(CANDIDATE_STAGES, row.stage)}</HrBadge>
          </View>
          <Text style={blockStyles.muted}>{`登记于 ${humanDateTime(row.appliedAt)}`}</Text>
          <Text style={blockStyles.body}>{`奖励核定 · ${row.rewardStatus}`}</Text>
          {!!row.hiringRequestId && (
            <Text style={blockStyles.muted}>{`招聘需求 #${row.hiringRequestId}`}</Text>
          )}
        </View>
      ))}
      {rows.length === 0 && (
        <HrEmpty title="还没有推荐记录" detail="把岗位分享出去，对方提交申请后就能在这里看到进度。" />
      )}
    </HrPanel>
  );
}
