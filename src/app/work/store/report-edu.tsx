/*
 * Renders the shared order-type report with its kind fixed to 'edu'.
 */
import { ReportOrderTypeScreen } from '@/components/work/reports/ReportOrderTypeScreen';

export default function ReportEduScreen() {
  return <ReportOrderTypeScreen kind="edu" />;
}
