import { useState } from 'react';
import { Text, View } from 'react-native';

import {
  blockStyles,
  FilterRow,
  HrBadge,
  HrDisclosure,
  HrEmpty,
  HrFeedback,
  HrMetrics,
  HrMonth,
  HrPanel,
  HrTabs,
} from '@/components/work/kit';

import { Section, Specimen } from '../../Section';

const TABS = [
  { value: 'attendance', label: '考勤' },
  { value: 'leave', label: '请假' },
  { value: 'payslip', label: '工资条' },
];

const METRICS = [
  { label: '应出勤', value: 22 },
  { label: '迟到', value: 1 },
  { label: '应发（元）', value: '128,460.00' },
];

export default function Panels() {
  const [tab, setTab] = useState('attendance');
  const [month, setMonth] = useState('2025-01');
  return (
    <Section title="人事面板">
      <Specimen name="HrTabs">
        <HrTabs value={tab} options={TABS} onChange={setTab} />
      </Specimen>
      <Specimen name="HrPanel, HrMonth, HrMetrics, HrBadge">
        <HrPanel title="马骁" subtitle="朝阳店 · 教练" action={<HrBadge tone="green">已发放</HrBadge>}>
          <HrMonth value={month} onChange={setMonth} />
          <HrMetrics items={METRICS} />
          <View style={blockStyles.inset}>
            <Text style={blockStyles.body}>1 月 14 日迟到 12 分钟</Text>
            <Text style={blockStyles.muted}>已提交补卡申请</Text>
          </View>
          <FilterRow style={blockStyles.divider}>
            <HrBadge>已撤回</HrBadge>
            <HrBadge tone="blue">审批中</HrBadge>
            <HrBadge tone="orange">已逾期</HrBadge>
            <HrBadge tone="red">已驳回</HrBadge>
          </FilterRow>
        </HrPanel>
      </Specimen>
      <Specimen name="HrDisclosure">
        <HrDisclosure title="计薪规则" subtitle="底薪、课时费与提成">
          <Text style={blockStyles.body}>底薪 6,000 元，课时费每节 120 元。</Text>
        </HrDisclosure>
      </Specimen>
      <Specimen name="HrFeedback, HrEmpty" onCard>
        <HrFeedback loading error="本月工资已锁定，不能再修改考勤" />
        <HrEmpty title="暂无请假记录" detail="提交后会显示在这里。" />
      </Specimen>
    </Section>
  );
}
