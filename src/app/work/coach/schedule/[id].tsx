export { ScheduleDetailScreen as default } from '@/components/work/plans/ScheduleDetailScreen';
