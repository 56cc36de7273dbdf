import { Text, View } from 'react-native';

import { textStyles } from '@/components/ui';
import { blockStyles, HrBadge, QueryState } from '@/components/work/kit';
import { salaryApi } from '@/lib/work/payroll/api';
import {
  sourceValueText,
  type SalarySourceGroup,
  type SalarySourceReport,
  type SalarySourceRow,
} from '@/lib/work/payroll/sources';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { LabeledAmount } from './LabeledAmount';
import { payrollStyles } from './payrollStyles';

/** One value of a calculation: what it was, what today's records give, and those records. */
export function SalarySources({ recordId, paramKey }: { recordId: number; paramKey: string }) {
  const query = useWorkQuery(salaryApi.sources, [recordId, paramKey], { cached: true });
  return (
    <View style={payrollStyles.stack}>
      <QueryState query={query} />
      {query.data && !query.error && <Report {...query.data} />}
    </View>
  );
}

function Report({ frozenValue, liveValue, unit, consistent, note, groups }: SalarySourceReport) {
  const differs = consistent === false;
  const { strong, warning } = payrollStyles;
  return (
    <>
      <View style={[blockStyles.inset, blockStyles.row]}>
        <LabeledAmount label="算薪时的值" value={sourceValueText(frozenValue, unit)} valueStyle={strong} />
        <LabeledAmount label="按现在数据重取" value={sourceValueText(liveValue, unit)} valueStyle={strong} />
        {consistent !== undefined && (
          <View>
            <HrBadge tone={differs ? 'red' : 'green'}>{differs ? '不一致' : '一致'}</HrBadge>
          </View>
        )}
      </View>
      <Text role={differs ? 'alert' : undefined} style={[blockStyles.muted, differs && warning]}>
        {note}
      </Text>
      {groups.map((group, index) => (
        <Group key={index} {...group} />
      ))}
    </>
  );
}

function Group({ title, summary, rows }: SalarySourceGroup) {
  return (
    <>
      <View>
        <Text style={blockStyles.title}>{title}</Text>
        <Text style={blockStyles.muted}>{summary}</Text>
      </View>
      {rows.map((row, index) => (
        <SourceRow key={index} {...row} />
      ))}
      {rows.length === 0 && <Text style={blockStyles.muted}>本月没有计入这个指标的记录</Text>}
    </>
  );
}

function SourceRow({ when, what, particulars, value }: SalarySourceRow) {
  return (
    <View style={[blockStyles.divider, blockStyles.row]}>
      <View style={payrollStyles.column}>
        <Text style={textStyles.label}>{when}</Text>
        <Text style={textStyles.caption}>{what}</Text>
        {!!particulars && <Text style={blockStyles.muted}>{particulars}</Text>}
      </View>
      <Text style={[textStyles.detail, payrollStyles.strong]}>{value}</Text>
    </View>
  );
}
