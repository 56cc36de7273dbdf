/*
 * Shows the shared order-type report with its kind fixed to play.
 */
import { ReportOrderTypeScreen } from '@/components/work/reports/ReportOrderTypeScreen';

export default function ReportPlayScreen() {
  return <ReportOrderTypeScreen kind="play" />;
}
