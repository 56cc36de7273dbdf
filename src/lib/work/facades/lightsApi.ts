export { closeLight as close, getLights as list, openLight as open } from '@/lib/work/courts/api';
