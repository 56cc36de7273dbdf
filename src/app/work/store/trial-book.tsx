export { TrialBookScreen as default } from '@/components/work/trials/TrialBookScreen';
