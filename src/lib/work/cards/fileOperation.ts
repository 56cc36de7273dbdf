import { sendNew } from '@/lib/http/sendOnce';
import * as membersApi from '@/lib/work/facades/membersApi';
import * as salesApi from '@/lib/work/facades/salesApi';

import type { CardOperationRequest } from './api';
import type { CardSwitch } from './operationForms';

const APPROVED = 2;

/**
 * Answers whether it took effect at once. Filed twice, a transfer would take its worth twice, so after a lost
 * reply the card's records tell whether there is a new one.
 */
export async function fileOperation(request: CardOperationRequest, about?: unknown): Promise<boolean> {
  const { cardId, type, remark } = request;
  const { autoPassed } = await sendNew(
    () => membersApi.cardOperations({ cardId, type }),
    () => salesApi.applyCardOperation(request, about),
    (added) => {
      const made = added.find((filed) => filed.remark === remark);
      return made && { autoPassed: made.status === APPROVED };
    },
  );
  return autoPassed;
}

/** Stops or resumes a card. That files no record, so after a lost reply the card's log tells. */
export async function sendCardSwitch(
  cardId: number,
  body: CardSwitch & { attachment: string[] },
): Promise<void> {
  await sendNew(
    async () => (await membersApi.cardDetail(cardId)).operationLogs,
    () => membersApi.switchCard(cardId, body),
    (added) => added.find(({ content }) => content.includes(body.remark)),
  );
}
