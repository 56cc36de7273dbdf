/*
 * Edits the extra details of a recruitment follow-up, either an interview's assessment or an
 * offer. The parent owns the whole RecruitmentDetails value; each input gets one property of it
 * through field and reports back a full copy with that property replaced. The score rows follow
 * the same pattern one level down.
 */
import { StyleSheet, Text, View } from 'react-native';

import { blockStyles, HrField, hrOptions, HrPanel, HrPick, HrTabs } from '@/components/work/kit';
import type { RecruitmentDetails } from '@/lib/work/hr/followUp';

import { sheetStyles } from '../sheetStyles';

interface HrRecruitmentFieldsProps {
  /**
   * 'note' shows nothing and 'interview' shows the assessment; any other kind gets the offer
   * fields.
   */
  kind: string;
  value: RecruitmentDetails;
  onChange: (value: RecruitmentDetails) => void;
}

/**
 * Object keys are strings, so the values are '', 'true' and 'false', not booleans. The empty one
 * keeps "not yet known" apart from "did not come".
 */
const ATTENDANCE = hrOptions({ '': '待确认', true: '已到场', false: '未到场' });
const SCORING = hrOptions({ false: '仅登记总分', true: '四维分项评价' });

export function HrRecruitmentFields({ kind, value, onChange }: HrRecruitmentFieldsProps) {
  if (kind === 'note') return null;

  // Pairs a property's value with its setter, so an input cannot read one property and write
  // another. field('cost') gives value.cost, and typing '50' calls onChange with a copy whose cost
  // is '50'.
  const field = <Name extends keyof RecruitmentDetails>(name: Name) => ({
    value: value[name],
    onChange: (typed: RecruitmentDetails[Name]) => onChange({ ...value, [name]: typed }),
  });

  return (
    <HrPanel title={kind === 'interview' ? '面试评价' : 'Offer 信息'}>
      <HrField label="本次招聘费用（元，选填）" keyboardType="decimal-pad" {...field('cost')} />
      {kind === 'interview' ? (
        <>
          <HrPick label="到场情况" options={ATTENDANCE} {...field('attended')} />
          <HrTabs options={SCORING} {...field('detailed')} />
          {value.detailed === 'true' && <Dimensions {...field('dimensions')} />}
        </>
      ) : (
        <>
          <HrField label="Offer 岗位" {...field('position')} />
          <HrField label="税前月薪（元）" keyboardType="decimal-pad" {...field('monthlySalary')} />
          <HrField label="预计入职 YYYY-MM-DD" {...field('expectedStart')} />
          <HrField label="实际发送时间 YYYY-MM-DD HH:mm" {...field('sentAt')} />
          <HrField label="补充条款" {...field('terms')} />
          <Text style={blockStyles.muted}>登记已发送的 Offer，用于后续跟进和核对。</Text>
        </>
      )}
    </HrPanel>
  );
}

type Scores = RecruitmentDetails['dimensions'];

function Dimensions({ value, onChange }: { value: Scores; onChange: (scores: Scores) => void }) {
  // Builds a new array and replaces one row, leaving the parent's value unmutated. With index 1
  // and { score: '80' }, the second row keeps its dimension and the other rows stay the same
  // objects.
  const change = (index: number, changes: Partial<Scores[number]>) =>
    onChange(value.map((row, place) => (place === index ? { ...row, ...changes } : row)));

  // The index can serve as the key because rows are not added, removed or reordered here. Labels
  // count from 1.
  return value.map((row, index) => (
    <View key={index} style={sheetStyles.pair}>
      <View style={sheetStyles.fill}>
        <HrField
          label={`维度 ${index + 1}`}
          value={row.dimension}
          onChange={(dimension) => change(index, { dimension })}
        />
      </View>
      <View style={styles.score}>
        <HrField
          label="分数 0–100"
          keyboardType="number-pad"
          value={row.score}
          onChange={(score) => change(index, { score })}
        />
      </View>
    </View>
  ));
}

const styles = StyleSheet.create({
  score: { width: 88 },
});
