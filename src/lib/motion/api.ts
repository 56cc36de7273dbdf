/*
 * Talks to the backend's motion endpoints and hands typed values to the app. A form or clip is
 * turned into a snake_case body, sent through the shared `http` client, and the reply is read by
 * `record` or `records` before a parser from `./parse` builds the result. Ids in a path pass
 * through `segment`, and optional filters go through `qs`. Nothing is kept between calls, so
 * paging and the history of a conversation belong to the caller.
 */
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { isRecord, num, record, records, text } from '@/lib/read/fields';

import {
  parseMotionAnalysis,
  parseMotionOptions,
  parseMotionPoster,
  parseMotionProfile,
  parseMotionStats,
} from './parse';
import type {
  MotionAnalysis,
  MotionClip,
  AskMessage,
  MotionOptions,
  MotionPoster,
  MotionProfile,
  MotionProfileForm,
  MotionStats,
} from './types';

/**
 * Goes out with every page that getMotionList asks for. The caller gets the entries alone, with
 * neither this size nor a total.
 */
const MOTION_PAGE_SIZE = 20;

// An id may come from a link, so it is kept to one segment of the path.
const segment = encodeURIComponent;

export async function getMotionOptions(sport?: string): Promise<MotionOptions> {
  return parseMotionOptions(record(await http.get(`/v1/platform/motion/options${qs({ sport })}`)));
}

export async function getMotionProfiles(): Promise<MotionProfile[]> {
  return records(record(await http.get('/v1/platform/motion/profiles')).list).map(parseMotionProfile);
}

/**
 * Shared by create and update, so both send the same five fields. A birth year that is NaN becomes
 * 0, which the form defines as not given.
 */
const profileBody = (form: MotionProfileForm) => ({
  name: form.name.trim(),
  relation: form.relation,
  birth_year: form.birthYear || 0,
  dominant_hand: form.dominantHand,
  note: form.note.trim(),
});

export async function createMotionProfile(form: MotionProfileForm): Promise<MotionProfile> {
  const seen = { seenIn: '分析档案', seenAt: '/motion/profiles' } as const;
  const body = profileBody(form);
  // The same object is sent as the body and passed as `about`, so the two cannot differ.
  const reply = await http.post('/v1/platform/motion/profiles', body, { ...seen, about: body });
  return parseMotionProfile(record(reply));
}

export async function updateMotionProfile(
  profileId: string,
  form: MotionProfileForm,
): Promise<MotionProfile> {
  // All five fields are sent, not just the changed ones, so the caller has to pass a complete
  // form.
  const reply = await http.put(`/v1/platform/motion/profiles/${segment(profileId)}`, profileBody(form));
  return parseMotionProfile(record(reply));
}

export async function deleteMotionProfile(profileId: string): Promise<void> {
  await http.del(`/v1/platform/motion/profiles/${segment(profileId)}`);
}

/** Queues the analysis. Answers the person it is for: the default one, when the clip names nobody. */
export async function analyzeMotion(clip: MotionClip): Promise<{ profileId: string }> {
  // Times are rounded because a length worked out from seconds can have a fraction: 12.3456 s is
  // 12345.6 ms and goes out as 12346. An empty profile id becomes undefined, which JSON leaves
  // out, and a missing clip bound is sent as 0.
  const body = {
    video_url: clip.videoUrl,
    duration_ms: Math.round(clip.durationMs),
    shot_type: clip.shotType,
    sport: clip.sport,
    profile_id: clip.profileId || undefined,
    clip_start_ms: Math.round(clip.clipStartMs ?? 0),
    clip_end_ms: Math.round(clip.clipEndMs ?? 0),
  };
  const seen = { seenIn: '动作分析 → 分析记录', seenAt: '/motion' } as const;
  const reply = await http.post('/v1/platform/motion/analyze', body, seen);
  return { profileId: text(record(reply).profile_id) };
}

/**
 * Uses the same parser as getMotionList, so a list entry and a full report have one shape.
 */
export async function getMotionAnalysis(id: string): Promise<MotionAnalysis> {
  return parseMotionAnalysis(record(await http.get(`/v1/platform/motion/${segment(id)}`)));
}

export async function deleteMotionAnalysis(id: string): Promise<void> {
  await http.del(`/v1/platform/motion/${segment(id)}`);
}

/** The status is pending when the job was queued again. */
export async function retryMotionAnalysis(id: string): Promise<{ status: number }> {
  // Marked repeatable, as the rating below is. The posts that create a profile or queue an
  // analysis do not carry the mark.
  const reply = await http.post(`/v1/platform/motion/${segment(id)}/retry`, {}, { repeatable: true });
  return { status: num(record(reply).status) };
}

export async function rateMotionAnalysis(id: string, useful: boolean): Promise<void> {
  await http.post(`/v1/platform/motion/${segment(id)}/feedback`, { useful }, { repeatable: true });
}

export async function askMotionAnalysis(
  id: string,
  question: string,
  history: readonly AskMessage[],
): Promise<{ answer: string }> {
  // The earlier messages travel with each question, so the caller must collect them and pass them
  // in again.
  const reply = await http.ask(`/v1/platform/motion/${segment(id)}/ask`, { question, history }, LONG_WAIT);
  return { answer: text(record(reply).answer) };
}

export async function getMotionList(page = 1, profileId?: string): Promise<MotionAnalysis[]> {
  const query = qs({ page, page_size: MOTION_PAGE_SIZE, profile_id: profileId });
  return records(record(await http.get(`/v1/platform/motion/list${query}`)).list).map(parseMotionAnalysis);
}

export async function getMotionStats(profileId?: string): Promise<MotionStats> {
  return parseMotionStats(
    record(await http.get(`/v1/platform/motion/stats${qs({ profile_id: profileId })}`)),
  );
}

export async function buildMotionPoster(id: string): Promise<MotionPoster> {
  // Rejects when the reply has no poster address, because parseMotionPoster throws then.
  return parseMotionPoster(record(await http.ask(`/v1/platform/motion/${segment(id)}/poster`)));
}

/** Null while there are not yet two analyses to compare. */
export async function buildMotionProgressPoster(profileId: string): Promise<MotionPoster | null> {
  const reply = await http.ask(`/v1/platform/motion/profiles/${segment(profileId)}/progress-poster`);
  // Only a reply that is no record gives null. A record without a poster address still throws in
  // the parser.
  return isRecord(reply) ? parseMotionPoster(reply) : null;
}
