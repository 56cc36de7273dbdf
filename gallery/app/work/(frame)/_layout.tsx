export { default } from '@/app/work/_layout';
