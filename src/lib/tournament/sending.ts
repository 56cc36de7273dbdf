// What creates a record. Where only the reply was lost, calling it a failure would have it sent twice.

import { sendNew, sendOnce } from '@/lib/http/sendOnce';

import {
  createEntry,
  createPartnerPost,
  getMyEntries,
  getMyOrganized,
  getPartnerPosts,
  organizeTournament,
} from './api';
import { hasEnded } from './entries';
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
  return sendOnce(() => createEntry(id, input), find);
}

/** Answers the tournament's id. An edit can be sent again without harm. */
export function publishTournament(input: OrganizeInput) {
  if (input.tournamentId) return organizeTournament(input);
  return sendNew(
    async () => (await getMyOrganized()).map((own) => ({ ...own, id: own.tournamentId })),
    () => organizeTournament(input),
    (added) => added.find(({ title }) => title === input.title)?.tournamentId,
  );
}

export async function publishPartnerPost(id: number, input: PartnerPostInput): Promise<void> {
  await sendNew(
    async () => (await getPartnerPosts(id)).map((post) => ({ ...post, id: post.postId })),
    () => createPartnerPost(id, input),
    (added) => added.find(({ isMine, title }) => isMine && title === input.title),
  );
}
