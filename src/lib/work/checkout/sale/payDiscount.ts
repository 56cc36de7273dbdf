import { sendOnce } from '@/lib/http/sendOnce';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';

/** After a lost reply the discount is read again: once it is made, the customer's old signing links are dead. */
export function changePayDiscount(cardId: number, amount: number, hasUnsigned: boolean) {
  return sendOnce(
    () => cardPayApi.setPayDiscount(cardId, amount),
    async () => {
      const { baseAmount, manualDiscountAmount } = await cardPayApi.payDiscount(cardId);
      const isMade = manualDiscountAmount === amount;
      return isMade && { cashAmount: baseAmount - amount, regeneratedContracts: hasUnsigned };
    },
  );
}
