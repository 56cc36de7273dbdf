// What creates a record. Where only the reply was lost, calling it a failure would have it sent twice.

import { sendOnce } from '@/lib/http/sendOnce';

import {
  createEntry,
  createPartnerPost,
  getMyEntries,
  getMyOrganized,
  getPartnerPosts,
  organizeTournament,
} from './api';
import { hasEnded } from './entries';
import { isCancelled } from './rules';
import type { EntryInput, OrganizeInput, PartnerPostInput } from './types';

export function fileEntry(id: number, input: EntryInput) {
  const find = async () =>
    (await getMyEntries(id)).find(
      (entry) =>
        !hasEnded(entry) &&
        entry.eventId === input.eventId &&
        entry.name === input.name &&
        entry.phone === input.phone,
    );
  return sendOnce(createEntry(id, input), find);
}

/** Answers the tournament's id. An edit can be sent again without harm. */
export function publishTournament(input: OrganizeInput) {
  if (input.tournamentId) return organizeTournament(input);
  const find = async () =>
    (await getMyOrganized()).find(
      (own) =>
        !isCancelled(own) &&
        own.title === input.title &&
        own.address === input.address &&
        own.matchDates.join() === input.matchDates.join(),
    )?.tournamentId;
  return sendOnce(organizeTournament(input), find);
}

export async function publishPartnerPost(id: number, input: PartnerPostInput): Promise<void> {
  const find = async () =>
    (await getPartnerPosts(id, '')).find(
      ({ isMine, title, content }) => isMine && title === input.title && content === input.content,
    );
  await sendOnce(createPartnerPost(id, input), find);
}
