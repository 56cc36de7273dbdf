import { sendOnce } from '@/lib/http/sendOnce';

import { getPayDiscount, setPayDiscount } from '../cardPayApi';

/** After a lost reply the discount is read again: once it is made, the customer's old signing links are dead. */
export function changePayDiscount(cardId: number, amount: number, hasUnsigned: boolean) {
  return sendOnce(setPayDiscount(cardId, amount), async () => {
    const { baseAmount, manualDiscountAmount } = await getPayDiscount(cardId);
    const isMade = manualDiscountAmount === amount;
    return isMade && { cashAmount: baseAmount - amount, regeneratedContracts: hasUnsigned };
  });
}
