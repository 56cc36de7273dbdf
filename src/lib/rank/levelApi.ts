import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { leadingNumber, num, numberOrNull, record, records, text, texts, type Raw } from '@/lib/read/fields';

import type {
  LevelBoardKind,
  LevelBoardRow,
  LevelStats,
  LevelSurvey,
  LevelSurveyResult,
  PlayerRating,
} from './types';

/** A level is shown as it was sent, "3.0" as "3.0"; 0 is none. */
const levelOf = (value: unknown) => (numberOrNull(value) === 0 ? '' : text(value));

const parseBoardRow = (raw: Raw): LevelBoardRow => ({
  memberId: num(raw.memberId),
  rank: num(raw.rank),
  name: text(raw.name),
  isMe: Boolean(raw.is_me),
  level: levelOf(raw.level),
  points: num(raw.points),
  played: num(raw.played),
  winRate: num(raw.winRate),
  gain: num(raw.gain),
  matches: num(raw.matches),
  wins: num(raw.wins),
  lessons: num(raw.lessons),
  hours: num(raw.hours),
});

export async function getLevelSurvey(): Promise<LevelSurvey> {
  const reply = record(await http.get('/v1/platform/tournament/level/survey'));
  return {
    tip: text(reply.tip),
    questions: records(reply.questions).map((raw) => ({
      title: text(raw.title),
      options: texts(raw.options),
    })),
    notes: texts(reply.notes),
    confirmText: text(reply.confirmText),
  };
}

/** `answers` holds the index of the chosen option for each question in turn. */
export async function submitLevelSurvey(answers: readonly number[]): Promise<LevelSurveyResult> {
  const reply = record(
    await http.post('/v1/platform/tournament/level/survey', { answers }, { repeatable: 'by hand' }),
  );
  return { rawScore: num(reply.rawScore), score: num(reply.score), level: text(reply.level) };
}

export async function getMyLevelStats(): Promise<LevelStats> {
  const reply = record(await http.get('/v1/platform/tournament/level/me'));
  return {
    level: levelOf(reply.level),
    levelStage: num(reply.level_stage),
    points: num(reply.points),
    played: num(reply.played),
    winRate: num(reply.win_rate),
  };
}

export async function getLevelBoard(kind: LevelBoardKind, month?: string): Promise<LevelBoardRow[]> {
  const reply = record(await http.get(`/v1/platform/tournament/level/leaderboard${qs({ kind, month })}`));
  return records(reply.items).map(parseBoardRow);
}

export async function getMyPlayerRating(): Promise<PlayerRating> {
  const reply = record(await http.get('/v1/platform/tournament/my/rating'));
  return { rating: leadingNumber(reply.rating), matches: leadingNumber(reply.matches) };
}
