/*
 * Picks a report from the kind route parameter. Only the exact value 'customers' opens the
 * customer analysis, inside RightsScope; a missing or different kind gets the coach report.
 */
import { RightsScope } from '@/components/work/core/ScreenGate';
import { CustomerAnalysis } from '@/components/work/reports/CustomerAnalysis';
import { ReportCoachScreen } from '@/components/work/reports/ReportCoachScreen';
import { useScreenParams } from '@/lib/navigation/pane';

export default function StoreReportsScreen() {
  const { kind } = useScreenParams();
  if (kind !== 'customers') return <ReportCoachScreen />;
  return (
    <RightsScope title="客群分析">
      <CustomerAnalysis />
    </RightsScope>
  );
}
