import { LONG_WAIT } from '@/lib/http/timeLimit';
import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';

import type { InviteCopyRequest, InviteLinkRequest } from './invite';

export const inviteCopy = async (request: InviteCopyRequest) => ({
  text: text(record(await workHttp.ask('/api/workbench/invite-copy', request, LONG_WAIT)).text),
});

/** The link records the sender and the channel. */
export const inviteLink = async (request: InviteLinkRequest) => ({
  url: text(record(await workHttp.ask('/api/workbench/invite-link', request)).url),
});
