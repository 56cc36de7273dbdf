import { RightGate } from '@/components/work/core/RightGate';
import { CustomerAnalysis } from '@/components/work/reports/CustomerAnalysis';
import { ReportCoachScreen } from '@/components/work/reports/ReportCoachScreen';
import { useScreenParams } from '@/lib/navigation/pane';

export default function StoreReportsScreen() {
  const { kind } = useScreenParams();
  if (kind !== 'customers') return <ReportCoachScreen />;
  return (
    <RightGate title="客群分析">
      <CustomerAnalysis />
    </RightGate>
  );
}
