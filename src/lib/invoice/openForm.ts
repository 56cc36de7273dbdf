import { router } from 'expo-router';

import { setHandoff } from '@/lib/navigation/handoff';

/** The name goes by the handoff, since a link could put any words on the form. */
export function openInvoiceForm(stadiumId: number, payments: number[], amount: number, name: string): void {
  setHandoff(`payment:${payments[0]}`, { name });
  router.push({
    pathname: '/invoice/apply',
    params: {
      sid: stadiumId,
      [payments.length > 1 ? 'paymentIds' : 'paymentId']: payments.join(','),
      amount,
    },
  });
}
