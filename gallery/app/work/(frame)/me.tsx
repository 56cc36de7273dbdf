export { default } from '@/app/work/me';
