export { DailyReportScreen as default } from '@/components/work/reports/DailyReportScreen';
