import { watchList } from '@/lib/http/sendOnce';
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
  const { cardId, type, remark } = request;
  const findNew = await watchList(() => getCardOperations({ cardId, type }));
  let passed = false;
  await sendDecision(
    async () => {
      passed = (await applyCardOperation(request)).autoPassed;
    },
    async () => {
      const made = await findNew((filed) => filed.remark === remark);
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
  const findNew = await watchList(async () => (await getCardDetail(cardId)).operationLogs);
  await sendDecision(
    () => switchCard(cardId, body),
    async () => !!(await findNew(({ content }) => content.includes(body.remark))),
  );
}
