// A ticket or a reply that arrived although its answer did not is not sent a second time.

import { sendOnce } from '@/lib/http/sendOnce';

import type { SupportApi } from './api';
import { TICKET_STATUS, type SupportTicketDetail, type SupportTicketInput } from './types';

export const createTicket = (api: SupportApi, input: SupportTicketInput) =>
  sendOnce(api.create(input), async () => {
    const namesake = (await api.list(TICKET_STATUS.pending)).list.find(({ title }) => title === input.title);
    return namesake && (await api.detail(namesake.id)).ticket.description === input.description;
  });

export const replyToTicket = (
  api: SupportApi,
  { ticket, messages }: SupportTicketDetail,
  content: string,
  attachments: string[],
) =>
  sendOnce(api.reply(ticket.id, content, attachments), async () =>
    (await api.detail(ticket.id)).messages.some(
      (entry) => entry.content === content && !messages.some(({ id }) => id === entry.id),
    ),
  );
