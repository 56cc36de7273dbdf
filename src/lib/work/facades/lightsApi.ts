export { closeSpaceLight, openSpaceLight, spaceLights } from '@/lib/work/courts/api';
