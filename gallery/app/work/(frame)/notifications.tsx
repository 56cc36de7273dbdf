export { default } from '@/app/work/notifications';
