import { sendDecision } from '@/lib/work/finance/sendDecision';

import {
  applyCardOperation,
  getCardDetail,
  getCardOperations,
  switchCard,
  type CardOperationRequest,
} from './api';
import type { CardSwitch } from './operationForms';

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

/** Stops or resumes a card. That files no record, so after a lost reply the card's log tells. */
export async function sendCardSwitch(
  cardId: number,
  body: CardSwitch & { attachment: string[] },
): Promise<void> {
  const logged = async () => (await getCardDetail(cardId)).operationLogs;
  const before = await logged().catch(() => null);
  await sendDecision(
    () => switchCard(cardId, body),
    async () => {
      if (!before) throw new Error('The earlier log is not known');
      return (await logged()).some(
        ({ id, content }) => content.includes(body.remark) && !before.some((known) => known.id === id),
      );
    },
  );
}
