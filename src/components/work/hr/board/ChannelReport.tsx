/*
 * Lays out a recruitment report from top to bottom: totals by stage, acceptance rate and time to
 * hire, a section with conversions and hiring quality, and then one block for each channel. The
 * figures arrive ready in the report, and this code only formats them and adds labels.
 */
import { Text, View } from 'react-native';

import { blockStyles, HrDisclosure, HrEmpty, HrMetrics } from '@/components/work/kit';
import { channelLine, conversionLine, figureText, type RecruitmentReport } from '@/lib/work/hr/board';
import { formatCents } from '@/lib/work/kit/money';

/**
 * The source of a channel and the target stage of a conversion serve as React keys, so each must
 * occur once in its list. A channel with an empty source is still shown, under a text saying that
 * none was filled in. Costs are in cents and go through formatCents. An empty channel list adds a
 * notice at the end, and the totals above it stay.
 */
export function ChannelReport({ report }: { report: RecruitmentReport }) {
  const { counts, conversions, channels } = report;
  return (
    <>
      <HrMetrics
        items={[
          { label: '收到投递', value: counts.applied },
          { label: '进入初筛', value: counts.screening },
          { label: '进入面试', value: counts.interview },
          { label: '发出 Offer', value: counts.offer },
          { label: '接受 Offer', value: counts.accepted },
          { label: '确认到岗', value: counts.hired },
        ]}
      />
      <View style={blockStyles.inset}>
        <Text style={blockStyles.body}>
          {`Offer 接受率\u3000${figureText(report.offerAcceptanceRate, '%')}`}
        </Text>
        <Text style={blockStyles.body}>
          {`平均到岗周期\u3000${figureText(report.averageDaysToHire, ' 天')}`}
        </Text>
        <Text style={blockStyles.muted}>{report.basis}</Text>
      </View>
      <HrDisclosure title="转化与招聘质量" subtitle="同批投递的逐环节转化，员工统计去重">
        {conversions.map((conversion) => (
          <Text key={conversion.to} style={blockStyles.body}>
            {conversionLine(conversion)}
          </Text>
        ))}
        <HiringQuality quality={report.quality} />
      </HrDisclosure>
      {channels.map((channel) => (
        <View key={channel.source} style={blockStyles.inset}>
          <View style={blockStyles.row}>
            <Text style={blockStyles.title}>{channel.source || '未填写渠道'}</Text>
            <Text style={blockStyles.body}>{formatCents(channel.cost)}</Text>
          </View>
          <Text style={blockStyles.muted}>{channelLine(channel)}</Text>
        </View>
      ))}
      {channels.length === 0 && <HrEmpty title="本月暂无投递" detail="登记候选人后，这里会展示渠道表现。" />}
    </>
  );
}

/**
 * Quality is absent when the viewer may not see staff files. A sentence says so in place of the
 * figures, so that missing access is not taken for counts of zero.
 */
function HiringQuality({ quality }: Pick<RecruitmentReport, 'quality'>) {
  if (!quality) return <Text style={blockStyles.muted}>招聘质量需员工档案查看权限。</Text>;
  return (
    <>
      <HrMetrics
        items={[
          { label: '转正人数', value: quality.regular },
          { label: '试用中', value: quality.probation },
          { label: '离职人数', value: quality.left },
          { label: '资料待补', value: quality.unknown },
        ]}
      />
      <Text style={blockStyles.muted}>{quality.basis}</Text>
      <Text style={blockStyles.body}>{`当前编制：在职 ${quality.occupied} / 编制 ${quality.capacity}`}</Text>
    </>
  );
}
