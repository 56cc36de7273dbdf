// The top of a record's detail.
import { Text, View } from 'react-native';

import { textStyles } from '@/components/ui';
import { blockStyles, HrBadge, HrMetrics, HrPanel, humanDateTime, KV, useNow } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { taskBadge } from '@/lib/work/hr/rules';
import { hiringFacts, nextStepLine, type NameOf } from '@/lib/work/hr/texts';
import type { HiringRequest, HrCandidate, HrCase } from '@/lib/work/hr/types';

import { sheetStyles } from '../sheetStyles';

/**
 * Shows the figures as the row gives them: the remaining count is read, not worked out from
 * headcount and hires.
 */
export function HiringOverview({ row, nameOf }: { row: HiringRequest; nameOf: NameOf }) {
  // The snapshot holds the staffing figures from the time of submission, so they may differ from
  // today's. It can be absent, and then its box is left out.
  const { capacitySnapshot: snapshot, overCapacityReason } = row;
  // Empty duties fall back to the reason, and if both are empty no description is drawn.
  const description = row.duties || row.reason;
  // A capacity of null means it was not configured and gets its own text, while 0 is a real figure
  // and is formatted as a number.
  return (
    <HrPanel title="招聘概况">
      <HrMetrics
        items={[
          { label: '需求人数', value: row.headcount },
          { label: '已到岗', value: row.hiredCount },
          { label: '待招聘', value: row.remaining },
        ]}
      />
      <View>
        {hiringFacts(row, nameOf).map(([label, value]) => (
          <KV key={label} k={label} v={value} />
        ))}
      </View>
      {!!description && (
        <Text selectable style={blockStyles.body}>
          {description}
        </Text>
      )}
      {snapshot && (
        <View style={blockStyles.inset}>
          <Text style={blockStyles.muted}>提交时编制</Text>
          <View>
            <KV k="编制人数" v={snapshot.capacity === null ? '未配置' : formatNumber(snapshot.capacity)} />
            <KV k="在职 / 招聘占用" v={`${snapshot.occupied} / ${snapshot.reserved}`} />
          </View>
        </View>
      )}
      {!!overCapacityReason && <Text style={blockStyles.muted}>超编原因：{overCapacityReason}</Text>}
    </HrPanel>
  );
}

/**
 * The referral code decides for the whole referral line: without it the referrer's number is not
 * shown either. An empty resume gets a placeholder.
 */
export function CandidateLines({ row }: { row: HrCandidate }) {
  return (
    <View style={blockStyles.inset}>
      {!!row.referralCode && (
        <Text style={blockStyles.muted}>
          推荐码：{row.referralCode} · 推荐人编号：{row.referrerId}
        </Text>
      )}
      <Text selectable style={blockStyles.body}>
        {joined([row.phone, row.position, row.source])}
      </Text>
      <Text selectable style={blockStyles.body}>
        {row.resume || '暂无简历摘要'}
      </Text>
    </View>
  );
}

/**
 * The badge at the top follows appliedAt and not the status, so a case shows as in effect once
 * that time is set. The status feeds the next-step line.
 */
export function CaseProgress({ row, nameOf }: { row: HrCase; nameOf: NameOf }) {
  // Read once for the whole list, so the tasks are judged against the same moment.
  const now = useNow();
  return (
    <HrPanel
      title="办理进度"
      subtitle={`计划生效：${row.effectiveDate}`}
      action={
        <HrBadge tone={row.appliedAt ? 'green' : 'orange'}>
          {row.appliedAt ? '业务已生效' : '业务尚未生效'}
        </HrBadge>
      }
    >
      <Text selectable style={blockStyles.body}>
        {row.reason}
      </Text>
      <Text style={blockStyles.muted}>{nextStepLine(row.status)}</Text>
      {row.tasks.map((task) => {
        // Needs the case as well as the task, and the time, so a badge can differ between renders
        // although the task is unchanged.
        const badge = taskBadge(row, task, now);
        return (
          <View key={task.key} role="group" aria-label={task.title} style={blockStyles.inset}>
            <View style={blockStyles.row}>
              <Text style={[textStyles.labelBold, sheetStyles.fill]}>{task.title}</Text>
              <HrBadge tone={badge.tone}>{badge.text}</HrBadge>
            </View>
            <Text selectable style={blockStyles.muted}>
              {nameOf(task.assigneeId)} · {humanDateTime(task.dueAt)}
            </Text>
            {!!task.evidence && <Text style={blockStyles.muted}>凭证：{task.evidence}</Text>}
          </View>
        );
      })}
    </HrPanel>
  );
}
