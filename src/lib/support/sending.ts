// A ticket, a reply or a complaint that arrived although its answer did not is not sent a second time.

import { sendOnce, watchList } from '@/lib/http/sendOnce';

import { addComplaint, listComplaints, type SupportApi } from './api';
import {
  TICKET_STATUS,
  type ComplaintInput,
  type SupportTicketDetail,
  type SupportTicketInput,
} from './types';

export async function createTicket(api: SupportApi, input: SupportTicketInput) {
  const findNew = await watchList(async () => (await api.list(TICKET_STATUS.pending)).list);
  return sendOnce(api.create(input), () => findNew(({ title }) => title === input.title));
}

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

export async function fileComplaint(input: ComplaintInput) {
  const findNew = await watchList(() => listComplaints(input.stadiumId));
  return sendOnce(addComplaint(input), () => findNew(({ content }) => content === input.content.trim()));
}
