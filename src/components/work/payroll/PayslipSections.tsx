import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { blockStyles, Divider, humanDateTime, KV, Pill, Section, SectionCard } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { adjustmentYuan, payoutReceiptLine, payslipYuan, salaryPartValue } from '@/lib/work/payroll/figures';
import { SALARY_STATUS } from '@/lib/work/payroll/labels';
import { isAnswered } from '@/lib/work/payroll/rules';
import type { SalaryLegacyCalculation, SalaryParamDetail, SalaryRecord } from '@/lib/work/payroll/types';

/** A payslip as its owner reads it. */
export function PayslipSections({ record }: { record: SalaryRecord }) {
  const { payouts, legacyCalculation, dataDetails, adjustments, assessment } = record;
  return (
    <>
      <Head {...record} />
      {payouts.length > 0 && (
        <SectionCard title="发放记录" hint={payouts.length > 1 ? '分两笔发放' : ''}>
          {payouts.map((payout, index) => {
            const { label, value } = payoutReceiptLine(payout, humanDateTime);
            return <KV key={index} k={label} v={value} />;
          })}
        </SectionCard>
      )}
      <Income {...record} />
      {legacyCalculation ? (
        <LegacyCalculation {...legacyCalculation} />
      ) : (
        dataDetails.length > 0 && <Parameters details={dataDetails} />
      )}
      <Withheld {...record} />
      {adjustments.length > 0 && (
        <SectionCard title="跨期调整">
          {adjustments.map((one) => (
            <KV
              key={one.id}
              k={joined([`${one.sourcePeriod} → ${one.targetPeriod}`, one.reason])}
              v={adjustmentYuan(one)}
            />
          ))}
        </SectionCard>
      )}
      {assessment && (
        <SectionCard title="考核">
          <KV k="总分" v={assessment.totalScore} />
          <KV k="系数" v={assessment.coefficient} />
          <KV k="等级" v={assessment.grade} />
        </SectionCard>
      )}
      {!!record.feedback && <Feedback record={record} />}
      {!!record.remark && <Text style={blockStyles.muted}>备注：{record.remark}</Text>}
    </>
  );
}

const Note = ({ text }: { text: string }) => !!text && <Text style={blockStyles.muted}>{text}</Text>;

function Head({ net, gross, status, templateName, pushedAt }: SalaryRecord) {
  const pill = SALARY_STATUS[status];
  return (
    <Card padded>
      <View style={[blockStyles.row, styles.head]}>
        <Text style={textStyles.display}>{payslipYuan(net)}</Text>
        <View>{pill && <Pill {...pill} />}</View>
      </View>
      <Note text={joined([`实发 · 应发 ${payslipYuan(gross)}`, templateName])} />
      <Note text={pushedAt && `推送于 ${humanDateTime(pushedAt)}`} />
    </Card>
  );
}

function Income({
  confirmDeadline,
  baseSalary,
  commission,
  bonus,
  reward,
  rewardRemark,
  breakdown,
}: SalaryRecord) {
  return (
    <SectionCard title="构成">
      {!!confirmDeadline && <KV k="确认截止时间" v={humanDateTime(confirmDeadline)} />}
      <KV k="基本工资" v={payslipYuan(baseSalary)} />
      <KV k="提成" v={payslipYuan(commission)} />
      <KV k="奖金" v={payslipYuan(bonus)} />
      {!!reward && <KV k={rewardRemark ? `奖励（${rewardRemark}）` : '奖励'} v={payslipYuan(reward)} />}
      {breakdown.length > 0 && <Divider />}
      {breakdown.map(({ name, value, unit }, index) => (
        <KV key={index} k={name} v={salaryPartValue(value, unit)} />
      ))}
    </SectionCard>
  );
}

function Parameters({ details }: { details: SalaryParamDetail[] }) {
  return (
    <SectionCard title="核算参数" hint="上次核算快照">
      {details.map(({ key, paramName, paramData, unit, changeValue, remark }) => (
        <View key={key}>
          <KV k={paramName} v={salaryPartValue(paramData, unit)} />
          {changeValue !== 0 && <KV k="调整值" v={salaryPartValue(changeValue, unit)} />}
          <Note text={remark} />
        </View>
      ))}
    </SectionCard>
  );
}

function LegacyCalculation({ calculations, parameters }: SalaryLegacyCalculation) {
  return (
    <>
      <Section title="原核算明细" hint="按原工资条保存的计算过程和结果展示">
        {calculations.map(({ name, value, condition, expression }, index) => (
          <Card key={index} padded>
            <KV k={name} v={payslipYuan(value)} />
            <Note text={condition && `条件：${condition}`} />
            <Note text={expression && `${expression} = ${payslipYuan(value)}`} />
          </Card>
        ))}
      </Section>
      <SectionCard title="原核算参数">
        {parameters.map(({ key, name, value, adjustment, remark }) => (
          <View key={key}>
            <KV k={name} v={value ?? '未记录'} />
            {adjustment !== 0 && <KV k="调整值" v={adjustment} />}
            <Note text={remark} />
          </View>
        ))}
      </SectionCard>
    </>
  );
}

function Withheld({ deduction, deductionRemark, socialPersonal, housingFund, incomeTax }: SalaryRecord) {
  return (
    <SectionCard title="扣减">
      <KV k="扣款" v={payslipYuan(deduction)} />
      {!!deductionRemark && <KV k="扣款说明" v={deductionRemark} />}
      <KV k="五险（个人）" v={payslipYuan(socialPersonal)} />
      {housingFund !== null && <KV k="公积金" v={payslipYuan(housingFund)} />}
      {incomeTax !== null && <KV k="个税" v={payslipYuan(incomeTax)} />}
    </SectionCard>
  );
}

function Feedback({ record }: { record: SalaryRecord }) {
  const { feedback, feedbackAt, feedbackLate, feedbackReply } = record;
  return (
    <SectionCard title="我的反馈" hint={feedbackLate ? '逾期 · 薪资特殊通道' : ''}>
      <Text style={blockStyles.body}>{feedback}</Text>
      <Note text={joined([humanDateTime(feedbackAt), isAnswered(record) ? '已答复' : '待人事处理'])} />
      {!!feedbackReply && (
        <View style={[blockStyles.inset, styles.reply]}>
          <Note text="人事答复" />
          <Text style={blockStyles.body}>{feedbackReply}</Text>
        </View>
      )}
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  head: { flexWrap: 'wrap', marginBottom: spacing.xs },
  reply: { gap: 2, marginTop: spacing.sm },
});
