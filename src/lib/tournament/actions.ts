import { createSignal } from '@/lib/load/signal';
import { shareTournament } from '@/lib/share/shares';

import { datesOf, placeOf } from './labels';
import type { TournamentDetail, TournamentListItem } from './types';

/** An entry, an entrant, a post or a tournament of the member's has changed, or may have. */
export const tournamentsChanged = createSignal();

export const share = (tournament: TournamentListItem | TournamentDetail) =>
  shareTournament({
    tournamentId: tournament.tournamentId,
    title: tournament.title,
    dateText: datesOf(tournament),
    address: placeOf(tournament),
    coverUrl: tournament.coverImage || ('banners' in tournament ? tournament.banners[0] : ''),
  });
