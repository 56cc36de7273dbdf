export { default } from '@/app/work/index';
