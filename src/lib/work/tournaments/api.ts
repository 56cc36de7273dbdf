import { sendNew, sendOnce } from '@/lib/http/sendOnce';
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
  STATUS,
  type BoardKind,
} from './types';

/** A tournament was changed in the pane beside its list, which keeps its focus. */
export const tournamentsChanged = createSignal();

export const tournaments = () => workHttp.getAll('/api/tournaments', parseWorkTournament);

export const tournamentEntries = (id: number | string) =>
  workHttp.getAll(`/api/tournaments/${encodeURIComponent(id)}/entries`, parseWorkTournamentEntry);

export const cancelTournament = (id: number) =>
  sendOnce(
    () => workHttp.post(`/api/tournaments/${id}/cancel`, {}),
    async () => (await tournaments()).some((each) => each.id === id && each.status === STATUS.cancelled),
  );

export const cancelTournamentEntry = async (entryId: number) =>
  parseEntryCancelResult(await workHttp.post(`/api/tournaments/entries/${entryId}/cancel`, {}));

export async function updateTournament(id: number, patch: TournamentPatch) {
  const reply = await workHttp.patch(`/api/tournaments/${id}`, patch);
  return { hasLiveEntries: !!record(reply).hasLiveEntries };
}

export function publishTournament(body: PublishBody) {
  return sendNew(
    tournaments,
    () => workHttp.post('/api/tournaments/publish', body, seenOn('tournaments')),
    (added) => added.find(({ name, matchDate }) => name === body.name && matchDate === body.matchDate),
  );
}

export const tournamentRules = (drawSize: number, category: number) =>
  workHttp.getOne('/api/tournaments/rules-template', (raw) => ({ rulesText: text(raw.rulesText) }), {
    drawSize,
    category,
  });

export const tournamentLeaderboard = (kind: BoardKind, month?: string) =>
  workHttp.getAll('/api/tournaments/leaderboard', parseLeaderboardEntry, { kind, month });

export const playerStats = (profileId: number) =>
  workHttp.get(`/api/tournaments/profiles/${profileId}/stats`);

export const submitLevelSurvey = (profileId: number, answers: unknown) =>
  workHttp.post(`/api/tournaments/profiles/${profileId}/level-survey`, { answers });

export const judgeLevel = (profileId: number, level: number | string, detail: unknown) =>
  workHttp.post(`/api/tournaments/profiles/${profileId}/level-judge`, { level, detail });
