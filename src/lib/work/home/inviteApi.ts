import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';

import type { InviteCopyRequest, InviteLinkRequest } from './invite';

export const inviteCopy = async (request: InviteCopyRequest) => ({
  text: text(record(await workHttp.ask('/api/workbench/invite-copy', request)).text),
});

/** The link records the sender and the channel. */
export const inviteLink = async (request: InviteLinkRequest) => ({
  url: text(record(await workHttp.ask('/api/workbench/invite-link', request)).url),
});
