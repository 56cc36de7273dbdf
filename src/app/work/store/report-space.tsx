/*
 * Shows the shared order-type report with its kind fixed to space.
 */
import { ReportOrderTypeScreen } from '@/components/work/reports/ReportOrderTypeScreen';

export default function ReportSpaceScreen() {
  return <ReportOrderTypeScreen kind="space" />;
}
