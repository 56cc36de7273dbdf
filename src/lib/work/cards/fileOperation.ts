import { sendDecision } from '@/lib/work/finance/sendDecision';

import { applyCardOperation, getCardOperations, type CardOperationRequest } from './api';

const APPROVED = 2;

/**
 * Answers whether it took effect at once. Filed twice, a transfer would take its worth twice, so after a lost
 * reply the card's records tell whether there is a new one.
 */
export async function fileOperation(request: CardOperationRequest): Promise<boolean> {
  const filed = () => getCardOperations({ cardId: request.cardId, type: request.type });
  const before = await filed().catch(() => null);
  let passed = false;
  await sendDecision(
    async () => {
      passed = (await applyCardOperation(request)).autoPassed;
    },
    async () => {
      if (!before) throw new Error('The earlier records are not known');
      const made = (await filed()).find(
        ({ id, remark }) => remark === request.remark && !before.some((known) => known.id === id),
      );
      passed = made?.status === APPROVED;
      return !!made;
    },
  );
  return passed;
}
