import { Text, View } from 'react-native';

import { blockStyles } from '@/components/work/kit';
import { formatCents } from '@/lib/work/kit/money';
import { payrollTotals } from '@/lib/work/payroll/figures';
import type { SalaryRecord } from '@/lib/work/payroll/types';

import { LabeledAmount } from './LabeledAmount';
import { payrollStyles } from './payrollStyles';

export function PayrollSummary({ record }: { record: SalaryRecord }) {
  const { gross, net, withheld } = payrollTotals(record);
  return (
    <View style={blockStyles.inset}>
      <View>
        <Text style={blockStyles.muted}>实发工资</Text>
        <Text style={payrollStyles.net}>{formatCents(net)}</Text>
      </View>
      <View style={blockStyles.row}>
        <LabeledAmount label="应发" value={formatCents(gross)} />
        <LabeledAmount label="扣缴合计" value={formatCents(withheld)} />
      </View>
    </View>
  );
}
