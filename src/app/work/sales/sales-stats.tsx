export { ReportCardScreen as default } from '@/components/work/reports/ReportCardScreen';
