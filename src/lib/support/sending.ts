// A ticket, a reply or a complaint that arrived although its answer did not is not sent a second time.

import { sendNew, sendOnce } from '@/lib/http/sendOnce';

import { addComplaint, listComplaints, type SupportApi } from './api';
import {
  TICKET_STATUS,
  type ComplaintInput,
  type SupportTicketDetail,
  type SupportTicketInput,
} from './types';

export function createTicket(api: SupportApi, input: SupportTicketInput) {
  return sendNew(
    async () => (await api.list(TICKET_STATUS.pending)).list,
    () => api.create(input),
    (added) => added.find(({ title }) => title === input.title),
  );
}

export const replyToTicket = (
  api: SupportApi,
  { ticket, messages }: SupportTicketDetail,
  content: string,
  attachments: string[],
) =>
  sendOnce(
    () => api.reply(ticket.id, content, attachments),
    async (known) =>
      (await api.detail(ticket.id)).messages.some(
        (entry) => entry.content === content && !known.includes(entry.id),
      ),
    messages.map(({ id }) => id),
  );

export function fileComplaint(input: ComplaintInput) {
  return sendNew(
    () => listComplaints(input.stadiumId),
    () => addComplaint(input),
    (added) => added.find(({ content }) => content === input.content.trim()),
  );
}
