export { SchedulesScreen as default } from '@/components/work/plans/SchedulesScreen';
