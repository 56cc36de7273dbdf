import { appVersion } from '@/lib/device/appVersion';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { workHttp } from '@/lib/http/workClient';

import { parseComplaints, parseTicketDetail, parseTicketList, parseUnread } from './parse';
import {
  TICKET_STATUS,
  type ComplaintInput,
  type SupportTicketDetail,
  type SupportTicketInput,
  type SupportTicketList,
} from './types';

const PAGE_SIZE = 20;

export interface SupportApi {
  /** Status 0 asks for all. */
  list(status?: number, page?: number): Promise<SupportTicketList>;
  detail(id: number): Promise<SupportTicketDetail>;
  create(input: SupportTicketInput): Promise<unknown>;
  reply(id: number, content: string, attachments: string[]): Promise<unknown>;
  setStatus(id: number, status: number): Promise<unknown>;
  unread(): Promise<number>;
}

const SEEN_IN_LIST = { seenIn: '问题反馈', seenAt: '/support' } as const;

/** A screenshot that is uploaded again has a new address, and the ticket is still the same. */
const wordsOf = ({ title, description }: SupportTicketInput) => [title, description];

/** Whether a message has arrived can be seen above the field, so the member may just send it again. */
const SEEN_ABOVE = { repeatable: 'by hand' } as const;

export const clientEnv = () => ({ platform: 'android', appVersion });

export const memberSupport: SupportApi = {
  list: (status, page = 1) =>
    http
      .get(`/v1/platform/support/tickets${qs({ page, page_size: PAGE_SIZE, status: status || null })}`)
      .then(parseTicketList),
  detail: (id) => http.get(`/v1/platform/support/tickets/${id}`).then(parseTicketDetail),
  create(input) {
    const env = clientEnv();
    const body = {
      ...input,
      platform: env.platform,
      app_version: env.appVersion,
      page_path: input.pagePath,
    };
    return http.post('/v1/platform/support/tickets', body, { ...SEEN_IN_LIST, about: wordsOf(input) });
  },
  reply: (id, content, attachments) =>
    http.post(`/v1/platform/support/tickets/${id}/messages`, { content, attachments }, SEEN_ABOVE),
  setStatus: (id, status) =>
    http.post(
      `/v1/platform/support/tickets/${id}/${status === TICKET_STATUS.closed ? 'close' : 'reopen'}`,
      {},
      { repeatable: true, sets: `ticket ${id}` },
    ),
  unread: () => http.get('/v1/platform/support/unread').then(parseUnread),
};

export const staffSupport: SupportApi = {
  list: (status, page = 1) =>
    workHttp
      .get(`/api/support/tickets${qs({ page, pageSize: PAGE_SIZE, status: status || null })}`)
      .then(parseTicketList),
  detail: (id) => workHttp.get(`/api/support/tickets/${id}`).then(parseTicketDetail),
  create: (input) =>
    workHttp.post(
      '/api/support/tickets',
      { ...input, ...clientEnv() },
      { seenIn: '问题反馈', seenAt: '/support?scope=staff', about: wordsOf(input) },
    ),
  reply: (id, content, attachments) =>
    workHttp.post(`/api/support/tickets/${id}/messages`, { content, attachments }, SEEN_ABOVE),
  setStatus: (id, status) =>
    workHttp.post(`/api/support/tickets/${id}/status`, { status }, { repeatable: true }),
  unread: () => workHttp.get('/api/support/badge').then(parseUnread),
};

export const supportApiFor = (face?: string) => (face === 'staff' ? staffSupport : memberSupport);

export async function addComplaint(input: ComplaintInput): Promise<void> {
  const body = {
    stadium_id: input.stadiumId,
    complaint_type: input.complaintType,
    coach_id: input.coachId ?? 0,
    anonymous: input.anonymous ? 1 : 2,
    content: input.content.trim(),
    imgs: input.images ?? [],
  };
  const advice = '可以向门店确认，或再提交一次。';
  await http.post('/v1/platform/other/complaint/add', body, { advice, about: body });
}

/** The member's own complaints about a store, the latest first. */
export const listComplaints = (stadiumId: number, offset = 0, number = 20) =>
  http
    .ask('/v1/platform/other/complaint/list', { stadium_id: stadiumId, offset, number })
    .then(parseComplaints);
