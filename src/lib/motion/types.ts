// Ids are texts here, as they are compared with a screen's parameters. Scores run from 0 to 100.

export interface KeyedLabel {
  key: string;
  label: string;
}

export interface MotionProfileForm {
  name: string;
  /** The key of one of the options' `relations`. */
  relation: string;
  /** 0 when not given. */
  birthYear: number;
  /** "right" or "left" */
  dominantHand: string;
  note: string;
}

/** A person whose motions are analysed: the member, a child, a student. */
export interface MotionProfile extends MotionProfileForm {
  id: string;
  relationLabel: string;
  isDefault: boolean;
}

export interface MotionCamera {
  /** 0 is from the front, 180 from behind, any other from the side. */
  angle: number | null;
  position: string;
  height: string;
  distance: string;
  orientation: string;
}

interface ShotType extends KeyedLabel {
  camera: MotionCamera | null;
}

export interface MotionOptions {
  sportLabel: string;
  sportGroups: { group: string; sports: KeyedLabel[] }[];
  shotTypes: ShotType[];
  maxClipSec: number;
  maxSourceSec: number;
  tips: string[];
  profiles: MotionProfile[];
  relations: KeyedLabel[];
}

export const DEFAULT_LIMITS = { maxClipSec: 60, maxSourceSec: 600 };

export interface MotionClip {
  videoUrl: string;
  durationMs: number;
  shotType: string;
  sport: string;
  profileId?: string;
  clipStartMs?: number;
  clipEndMs?: number;
}

interface MotionDimension extends KeyedLabel {
  score: number;
  note: string;
}

interface MotionIssue {
  title: string;
  detail: string;
  impact: string;
  tip: string;
}

export interface MotionInsight {
  title: string;
  level: { label: string; range: string } | null;
  /** Per cent. */
  confidence: number | null;
  stage: string;
  risks: { title: string; detail: string; advice: string }[];
}

/** The verdict on one shot of a clip, or on the clip as a whole. */
export interface MotionSegment {
  shotLabel: string;
  overall: number;
  summary: string;
  dimensions: MotionDimension[];
  issues: MotionIssue[];
  /** Paired with the issues by position. */
  drills: { title: string; detail: string }[];
  insight: MotionInsight | null;
}

export const MOTION_STATUS = { pending: 1, done: 2, failed: 3 } as const;

export interface MotionAnalysis extends MotionSegment {
  id: string;
  status: number;
  errorMessage: string;
  profileId: string;
  profileName: string;
  sportLabel: string;
  strengths: string[];
  segments: MotionSegment[];
  cameraOk: boolean;
  cameraNote: string;
  cameraTip: string;
  /** Key frames, and by position the phase that each shows. */
  frames: string[];
  framePhases: string[];
  videoUrl: string;
  coverUrl: string;
  clipStartMs: number;
  clipEndMs: number;
  /** "useful", "useless" or empty */
  feedback: string;
  /** A date-time text, or milliseconds since the epoch. */
  createdAt: string | number;
  analyzedAt: string | number;
}

export interface AskMessage {
  role: 'user' | 'assistant';
  content: string;
}

export interface TrendPoint {
  date: string;
  overall: number;
}

export interface MotionProgress {
  count: number;
  last: number;
  delta: number;
  /** The oldest first. */
  trend: TrendPoint[];
}

export interface ShotProgress extends MotionProgress {
  shotType: string;
  shotLabel: string;
  first: number;
  best: number;
}

export interface MotionStats extends MotionProgress {
  /** The person whom the figures are about. The backend chooses one if none was asked for. */
  profile: { id: string; name: string } | null;
  profiles: MotionProfile[];
  monthCount: number;
  average: number;
  weakest: { label: string; score: number } | null;
  dimensions: (KeyedLabel & { score: number; delta: number })[];
  shots: ShotProgress[];
}

export interface MotionPoster {
  posterUrl: string;
  suggestedText: string;
}
