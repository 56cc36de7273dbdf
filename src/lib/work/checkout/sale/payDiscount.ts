import { sendDecision } from '@/lib/work/finance/sendDecision';

import { getPayDiscount, setPayDiscount } from '../cardPayApi';

/** After a lost reply the discount is read again: once it is made, the customer's old signing links are dead. */
export async function changePayDiscount(cardId: number, amount: number, hasUnsigned: boolean) {
  let reply = { cashAmount: 0, regeneratedContracts: hasUnsigned };
  await sendDecision(
    async () => (reply = await setPayDiscount(cardId, amount)),
    async () => {
      const { baseAmount, manualDiscountAmount } = await getPayDiscount(cardId);
      reply.cashAmount = baseAmount - manualDiscountAmount;
      return manualDiscountAmount === amount;
    },
  );
  return reply;
}
