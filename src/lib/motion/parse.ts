/*
 * Turns raw backend records into the types of `./types`, renaming snake_case fields and passing
 * values through the readers of `fields`. Small parsers are composed into larger ones: a segment
 * holds an insight, and an analysis is a segment with more fields, as the stats are a progress
 * with more fields. The parsers are pure and can be used in any order. Only the poster parser
 * throws by itself.
 */
import { list, num, numberOrNull, recordOrNull, records, text, texts, type Raw } from '@/lib/read/fields';

import {
  DEFAULT_LIMITS,
  type MotionCamera,
  type KeyedLabel,
  type MotionAnalysis,
  type MotionInsight,
  type MotionOptions,
  type MotionPoster,
  type MotionProfile,
  type MotionProgress,
  type MotionSegment,
  type MotionStats,
} from './types';

/**
 * A number stays a number, so milliseconds reach `new Date` in localDateTime as such; as a digit
 * text they would not be read as a time.
 */
const moment = (value: unknown) => (typeof value === 'number' ? value : text(value));

/** Empty entries are kept, since two such lists are matched by position. */
const placedTexts = (value: unknown) => list(value).map((entry) => text(entry));

/**
 * Spread into larger objects wherever an entry has a key and a label, as shot types and dimensions
 * do.
 */
const keyedLabel = (raw: Raw): KeyedLabel => ({ key: text(raw.key), label: text(raw.label) });

const titled = (raw: Raw) => ({ title: text(raw.title), detail: text(raw.detail) });

/**
 * Used for the profile endpoints and for the profiles embedded in options and stats, so a new
 * field has to be added only here.
 */
export const parseMotionProfile = (raw: Raw): MotionProfile => ({
  id: text(raw.id),
  name: text(raw.name),
  relation: text(raw.relation),
  relationLabel: text(raw.relation_label),
  birthYear: num(raw.birth_year),
  dominantHand: text(raw.dominant_hand),
  note: text(raw.note),
  isDefault: Boolean(raw.is_default),
});

/**
 * The angle may be null, which keeps an unknown angle apart from 0, the view from the front.
 */
const parseCamera = (raw: Raw): MotionCamera => ({
  angle: numberOrNull(raw.angle),
  position: text(raw.position),
  height: text(raw.height),
  distance: text(raw.distance),
  orientation: text(raw.orientation),
});

/**
 * The two limits fall back to DEFAULT_LIMITS, 60 s for a clip and 600 s for a source. A limit of 0
 * would leave nothing to select.
 */
export const parseMotionOptions = (raw: Raw): MotionOptions => ({
  sportLabel: text(raw.sport_label),
  sportGroups: records(raw.sport_groups).map(({ group, sports }) => ({
    group: text(group),
    sports: records(sports).map(keyedLabel),
  })),
  shotTypes: records(raw.shot_types).map((shot) => ({
    ...keyedLabel(shot),
    camera: recordOrNull(shot.camera, parseCamera),
  })),
  maxClipSec: num(raw.max_clip_sec, DEFAULT_LIMITS.maxClipSec),
  maxSourceSec: num(raw.max_source_sec, DEFAULT_LIMITS.maxSourceSec),
  tips: texts(raw.tips),
  profiles: records(raw.profiles).map(parseMotionProfile),
  relations: records(raw.relations).map(keyedLabel),
});

/**
 * Level and confidence are nullable, so a screen has to check both before showing them.
 */
const parseInsight = (raw: Raw): MotionInsight => ({
  title: text(raw.title),
  level: recordOrNull(raw.level, ({ label, range }) => ({ label: text(label), range: text(range) })),
  confidence: numberOrNull(raw.confidence),
  stage: text(raw.stage),
  risks: records(raw.risks).map((risk) => ({ ...titled(risk), advice: text(risk.advice) })),
});

/**
 * Reads both the report as a whole and each entry of its `segments`. Issues and drills are paired
 * by position, so neither list may be sorted or filtered alone.
 */
const parseSegment = (raw: Raw): MotionSegment => ({
  shotLabel: text(raw.shot_label),
  overall: num(raw.overall),
  summary: text(raw.summary),
  dimensions: records(raw.dimensions).map((each) => ({
    ...keyedLabel(each),
    score: num(each.score),
    note: text(each.note),
  })),
  issues: records(raw.issues).map((issue) => ({
    ...titled(issue),
    impact: text(issue.impact),
    tip: text(issue.tip),
  })),
  drills: records(raw.drills).map(titled),
  insight: recordOrNull(raw.insight, parseInsight),
});

/**
 * The spread puts the verdict on the whole clip at the top level, which lets segmentsOf return the
 * report itself when `segments` is empty. Frames and phases go through placedTexts because
 * momentsOf joins them by index.
 */
export const parseMotionAnalysis = (raw: Raw): MotionAnalysis => ({
  ...parseSegment(raw),
  id: text(raw.id),
  status: num(raw.status),
  errorMessage: text(raw.error_message),
  profileId: text(raw.profile_id),
  profileName: text(raw.profile_name),
  sportLabel: text(raw.sport_label),
  strengths: texts(raw.strengths),
  segments: records(raw.segments).map(parseSegment),
  cameraOk: Boolean(raw.camera_ok),
  cameraNote: text(raw.camera_note),
  cameraTip: text(raw.camera_tip),
  frames: placedTexts(raw.frames),
  framePhases: placedTexts(raw.frame_phases),
  videoUrl: text(raw.video_url),
  coverUrl: text(raw.cover_url),
  clipStartMs: num(raw.clip_start_ms),
  clipEndMs: num(raw.clip_end_ms),
  feedback: text(raw.feedback),
  createdAt: moment(raw.created_at),
  analyzedAt: moment(raw.analyzed_at),
});

/**
 * Serves the overall figures and those of each shot. The trend keeps the order in which it
 * arrives.
 */
const parseProgress = (raw: Raw): MotionProgress => ({
  count: num(raw.count),
  last: num(raw.last),
  delta: num(raw.delta),
  trend: records(raw.trend).map(({ date, overall }) => ({ date: text(date), overall: num(overall) })),
});

/**
 * The fields of parseProgress sit at the top level for the person as a whole, and again inside
 * each shot for that shot alone.
 */
export const parseMotionStats = (raw: Raw): MotionStats => ({
  ...parseProgress(raw),
  profile: recordOrNull(raw.profile, ({ id, name }) => ({ id: text(id), name: text(name) })),
  profiles: records(raw.profiles).map(parseMotionProfile),
  monthCount: num(raw.month_count),
  average: num(raw.average),
  weakest: recordOrNull(raw.weakest, ({ label, score }) => ({ label: text(label), score: num(score) })),
  dimensions: records(raw.dimensions).map((each) => ({
    ...keyedLabel(each),
    score: num(each.score),
    delta: num(each.delta),
  })),
  shots: records(raw.shots).map((shot) => ({
    ...parseProgress(shot),
    shotType: text(shot.shot_type),
    shotLabel: text(shot.shot_label),
    first: num(shot.first),
    best: num(shot.best),
  })),
});

export function parseMotionPoster(raw: Raw): MotionPoster {
  const posterUrl = text(raw.poster_url);
  // A poster without an address cannot be shown or published, so this fails instead of returning
  // an empty one. The message asks the member to try again later.
  if (!posterUrl) throw new Error('请稍后重试');
  return { posterUrl, suggestedText: text(raw.suggested_text) };
}
