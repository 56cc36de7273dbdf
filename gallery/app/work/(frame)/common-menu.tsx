export { default } from '@/app/work/common-menu';
