/*
 * Requests for tournaments, their entries and player levels, all sent through workHttp. List
 * replies pass through the parsers of the types module, while the player requests near the end
 * hand back what workHttp gives them. Requests that change a tournament do not send
 * tournamentsChanged themselves, so the caller does that once a change has succeeded.
 */
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { record, text } from '@/lib/read/fields';
import { parseEntryCancelResult } from '@/lib/tournament/parse';
import { seenOn } from '@/lib/work/core/seenOn';

import type { PublishBody, TournamentPatch } from './form';
import {
  parseLeaderboardEntry,
  parseWorkTournament,
  parseWorkTournamentEntry,
  type BoardKind,
} from './types';

/** Sent when a tournament was changed in the pane beside its list, since the list does not lose focus then. */
export const tournamentsChanged = createSignal();

/**
 * Called for each request, so seenOn runs at that moment and not once at import. Cancelling an
 * entry and publishing pass seenOn alone, without the repeatable mark.
 */
const decided = () => ({ repeatable: true, ...seenOn('tournaments') });

export const tournaments = () => workHttp.getAll('/api/tournaments', parseWorkTournament);

/**
 * The id may be a text, so it is encoded: a slash in it would otherwise change the path.
 */
export const tournamentEntries = (id: number | string) =>
  workHttp.getAll(`/api/tournaments/${encodeURIComponent(id)}/entries`, parseWorkTournamentEntry);

export const cancelTournament = (id: number) => workHttp.post(`/api/tournaments/${id}/cancel`, {}, decided());

export const cancelTournamentEntry = async (entryId: number) =>
  parseEntryCancelResult(
    await workHttp.post(`/api/tournaments/entries/${entryId}/cancel`, {}, seenOn('tournaments')),
  );

/**
 * A field that is absent from the patch stays as stored, and a null clears it.
 */
export async function updateTournament(id: number, patch: TournamentPatch) {
  const reply = await workHttp.patch(`/api/tournaments/${id}`, patch);
  // A missing or null flag counts as false.
  return { hasLiveEntries: !!record(reply).hasLiveEntries };
}

export const publishTournament = (body: PublishBody) =>
  workHttp.post('/api/tournaments/publish', body, seenOn('tournaments'));

export const tournamentRules = (drawSize: number, category: number) =>
  workHttp.getOne('/api/tournaments/rules-template', (raw) => ({ rulesText: text(raw.rulesText) }), {
    drawSize,
    category,
  });

/**
 * The month is optional, since BOARD_KIND_OPTIONS marks the overall board as not monthly.
 */
export const tournamentLeaderboard = (kind: BoardKind, month?: string) =>
  workHttp.getAll('/api/tournaments/leaderboard', parseLeaderboardEntry, { kind, month });

export const playerStats = (profileId: number) =>
  workHttp.get(`/api/tournaments/profiles/${profileId}/stats`);

export const submitLevelSurvey = (profileId: number, answers: unknown) =>
  workHttp.post(`/api/tournaments/profiles/${profileId}/level-survey`, { answers });

export const judgeLevel = (profileId: number, level: number | string, detail: unknown) =>
  workHttp.post(`/api/tournaments/profiles/${profileId}/level-judge`, { level, detail });
