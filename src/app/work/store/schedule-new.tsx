export { ScheduleNewScreen as default } from '@/components/work/plans/form/ScheduleNewScreen';
