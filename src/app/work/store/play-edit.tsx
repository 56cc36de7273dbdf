export { PlayFormScreen as default } from '@/components/work/plays/PlayFormScreen';
