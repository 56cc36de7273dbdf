export { ReportCoachScreen as default } from '@/components/work/reports/ReportCoachScreen';
