export { PaymentsScreen as default } from '@/components/work/finance/PaymentsScreen';
