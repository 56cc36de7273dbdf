import { Text, View } from 'react-native';

import { HrDisclosure, HrEmpty, HrMetrics, hrStyles } from '@/components/work/kit';
import { formatCents } from '@/lib/format/money';
import { channelLine, conversionLine, figureText, type RecruitmentReport } from '@/lib/work/hr/board';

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
      <View style={hrStyles.inset}>
        <Text style={hrStyles.body}>
          {`Offer 接受率\u3000${figureText(report.offerAcceptanceRate, '%')}`}
        </Text>
        <Text style={hrStyles.body}>
          {`平均到岗周期\u3000${figureText(report.averageDaysToHire, ' 天')}`}
        </Text>
        <Text style={hrStyles.muted}>{report.basis}</Text>
      </View>
      <HrDisclosure title="转化与招聘质量" subtitle="同批投递的逐环节转化，员工统计去重">
        {conversions.map((conversion) => (
          <Text key={conversion.to} style={hrStyles.body}>
            {conversionLine(conversion)}
          </Text>
        ))}
        <HiringQuality quality={report.quality} />
      </HrDisclosure>
      {channels.map((channel) => (
        <View key={channel.source} style={hrStyles.inset}>
          <View style={hrStyles.row}>
            <Text style={hrStyles.title}>{channel.source || '未填写渠道'}</Text>
            <Text style={hrStyles.body}>{formatCents(channel.cost)}</Text>
          </View>
          <Text style={hrStyles.muted}>{channelLine(channel)}</Text>
        </View>
      ))}
      {channels.length === 0 && <HrEmpty title="本月暂无投递" detail="登记候选人后，这里会展示渠道表现。" />}
    </>
  );
}

function HiringQuality({ quality }: Pick<RecruitmentReport, 'quality'>) {
  if (!quality) return <Text style={hrStyles.muted}>招聘质量需员工档案查看权限。</Text>;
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
      <Text style={hrStyles.muted}>{quality.basis}</Text>
      <Text style={hrStyles.body}>{`当前编制：在职 ${quality.occupied} / 编制 ${quality.capacity}`}</Text>
    </>
  );
}
