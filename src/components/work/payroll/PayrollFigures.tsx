/*
 * Lays out a salary record for reading, from the summary through the amounts and calculation
 * inputs to the remark and the staff member's objection. The amount sections keep the order
 * `payrollSections` gives them, and optional parts without content are left out. Nothing is held
 * or changed here; pressing a parameter's chip hands that parameter to `onSources`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing } from '@/components/ui';
import { blockStyles, KV, LinkChip } from '@/components/work/kit';
import { formatCents } from '@/lib/work/kit/money';
import { payrollSections, salaryPartValue } from '@/lib/work/payroll/figures';
import type { SalaryParamDetail, SalaryRecord } from '@/lib/work/payroll/types';

import { PayrollSummary } from './PayrollSummary';
import { payrollStyles } from './payrollStyles';

interface PayrollFiguresProps {
  record: SalaryRecord;
  onSources(param: SalaryParamDetail): void;
}

/** All that HR reads of a record before deciding on it. */
export function PayrollFigures({ record, onSources }: PayrollFiguresProps) {
  // A record marked `legacyCalculation` shows no parameters, even if `dataDetails` has entries.
  const { breakdown, dataDetails, legacyCalculation, remark, feedback, feedbackLate, feedbackReply } = record;
  // Amounts of the sections are in cents and go through `formatCents`, while template values and
  // parameters are formatted with their own unit. Breakdown rows use their index as key, which is
  // enough for rows that are only displayed. The late mark appears only together with an
  // objection.
  return (
    <>
      <PayrollSummary record={record} />
      {payrollSections(record).map(({ title, hint, rows }) => (
        <Section key={title} title={title} hint={hint}>
          {rows.map(({ key, label, cents }) => (
            <KV key={key} k={label} v={formatCents(cents)} />
          ))}
        </Section>
      ))}
      {breakdown.length > 0 && (
        <Section title="计算依据" hint="工资模板里的各项数值">
          {breakdown.map(({ name, value, unit }, index) => (
            <KV key={index} k={name} v={salaryPartValue(value, unit)} />
          ))}
        </Section>
      )}
      {!legacyCalculation && dataDetails.length > 0 && (
        <Section title="算薪参数" hint="算薪时取到的数，点明细看来源">
          {dataDetails.map((param) => (
            <View key={param.key} style={blockStyles.row}>
              <View style={payrollStyles.column}>
                <KV k={param.paramName} v={salaryPartValue(param.paramData, param.unit)} />
              </View>
              <LinkChip label="明细" onPress={() => onSources(param)} />
            </View>
          ))}
        </Section>
      )}
      {!!remark && <Text style={blockStyles.body}>备注：{remark}</Text>}
      {!!feedback && (
        <Text style={blockStyles.body}>
          员工异议{feedbackLate && '（逾期 · 薪资特殊通道）'}：{feedback}
        </Text>
      )}
      {!!feedbackReply && <Text style={blockStyles.body}>处理回复：{feedbackReply}</Text>}
    </>
  );
}

/**
 * `!!` turns an empty hint into false, which draws nothing; the bare string would end up in a
 * View, outside a Text.
 */
function Section({ title, hint, children }: { title: string; hint: string; children: ReactNode }) {
  return (
    <View style={blockStyles.divider}>
      <View style={styles.head}>
        <Text style={blockStyles.title}>{title}</Text>
        {!!hint && <Text style={blockStyles.muted}>{hint}</Text>}
      </View>
      <View>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.sm },
});
